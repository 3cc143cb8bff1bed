#pragma once

#include "engine/Sequence.h"
#include "engine/canvas/CanvasGroup.h"
#include "localization/components/LocalizedSdfTextField.h"

namespace table
{

/// What the opponent says to a double, in a sign and in words.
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
        type("Text", &DoubleScoreWaitAnimation::m_text);
    }

    void SetState(WaitState state);

protected:
    void OnEnabled() override;
    void OnDisabled() override { m_running.Complete(); }

private:
    void ShowState();

    engine::ObjectRef<engine::CanvasGroup> m_group;
    /// Waiting, accepted, declined.
    std::vector<engine::ObjectRef<engine::Object>> m_signs;
    engine::ObjectRef<localization::LocalizedSdfTextField> m_text;
    WaitState m_currentState = WaitState::None;
    engine::Tween m_running;
};

} // namespace table
