#pragma once

#include "engine/Subscriptions.h"
#include "profile/UserProfileManager.h"
#include "table/buttons/BadgeView.h"
#include "table/buttons/UiBoardButton.h"

namespace table
{

/// Takes back a move. Where undos are counted a badge says how many are left, and the button looks different
/// when the next one costs a video.
class UiUndoButton final : public UiBoardButton
{
public:
    static void Describe(auto& type)
    {
        UiBoardButton::Describe(type);
        type("Badge", &UiUndoButton::m_badge);
        type("RewardedLook", &UiUndoButton::m_rewardedLook);
    }

    void Show(bool isShown) override;
    void Enable(bool isEnabled) override;

protected:
    void OnCreated() override;

private:
    bool IsCounted() const;
    void UpdateView();

    engine::ObjectRef<BadgeView> m_badge;
    /// Covers the ordinary one.
    engine::ObjectRef<engine::CanvasGroup> m_rewardedLook;
    profile::UserProfileManager* m_profile = nullptr;
    const profile::ExtendedParams* m_params = nullptr;
    engine::Subscriptions m_changes;
};

} // namespace table
