#pragma once

#include "engine/Sequence.h"
#include "engine/canvas/CanvasGroup.h"
#include "localization/components/LocalizedSdfTextField.h"

namespace table
{

/// What the opponent says to a double, and what follows, in a sign and in words.
class DoubleScoreWaitAnimation final : public engine::Component
{
public:
    enum class WaitState
    {
        None = 0,
        Wait = 1,
        Accepted = 2,
        Declined = 3,
    };

    static void Describe(auto& type)
    {
        type("Group", &DoubleScoreWaitAnimation::m_group);
        type("Signs", &DoubleScoreWaitAnimation::m_signs);
        type("Title", &DoubleScoreWaitAnimation::m_title);
        type("Description", &DoubleScoreWaitAnimation::m_description);
    }

    /// Before it is shown: how many points the game would be worth.
    void SetMultiplier(int multiplier) { m_multiplier = multiplier; }
    void SetState(WaitState state);

protected:
    void OnEnabled() override;
    void OnDisabled() override { m_running.Complete(); }

private:
    void ShowState();

    engine::ObjectRef<engine::CanvasGroup> m_group;
    /// Waiting, accepted, declined.
    std::vector<engine::ObjectRef<engine::Object>> m_signs;
    engine::ObjectRef<localization::LocalizedSdfTextField> m_title;
    engine::ObjectRef<engine::Text> m_description;
    int m_multiplier = 1;
    WaitState m_currentState = WaitState::None;
    engine::Tween m_running;
};

} // namespace table
