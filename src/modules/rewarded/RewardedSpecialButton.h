#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"
#include "modules/rewarded/RewardedManager.h"

namespace modules::rewarded
{

/// The offer's third button, which gives the reward without a video. A game may bring its own.
class RewardedSpecialButtonBase : public engine::Component
{
public:
    /// What may not be used meanwhile.
    struct StateRequest
    {
        bool NeedLockAdsButton = false;
        bool NeedLockCancelButton = false;
    };

    /// It begins or ends some work of its own.
    engine::Event<RewardedSpecialButtonBase, const StateRequest&> RequestFromButton;
    /// The reward is to be given.
    engine::Event<RewardedSpecialButtonBase> RewardedAccepted;

    virtual void Show(RewardedManager& manager) = 0;
    virtual void Subscribe() = 0;
    virtual void Unsubscribe() = 0;
    virtual void SetLockState(bool isLocked) = 0;
    /// The offer was called off.
    virtual void Cancel() {}

protected:
    void Request(const StateRequest& request) { RequestFromButton.Raise(request); }
    void AcceptReward() { RewardedAccepted.Raise(); }
};

/// Says a price, and takes no payment.
class RewardedSpecialButton final : public RewardedSpecialButtonBase
{
public:
    static void Describe(auto& type)
    {
        type("Button", &RewardedSpecialButton::m_button);
        type("Label", &RewardedSpecialButton::m_label);
    }

    void Show(RewardedManager& manager) override;
    void Subscribe() override;
    void Unsubscribe() override { m_clicked = {}; }
    void SetLockState(bool isLocked) override { m_button->SetIsInteractable(!isLocked); }

private:
    engine::ObjectRef<engine::Button> m_button;
    engine::ObjectRef<engine::Text> m_label;
    RewardedManager* m_manager = nullptr;
    engine::Subscription m_clicked;
};

} // namespace modules::rewarded
