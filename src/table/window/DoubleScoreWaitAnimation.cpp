#include "table/window/DoubleScoreWaitAnimation.h"

#include "engine/Type.h"
#include "localization/TextOf.h"

namespace table
{

namespace
{

constexpr float HalfChange = 0.25f; // seconds

struct WaitStateKeys
{
    const char* Title;
    const char* Description;
};
constexpr WaitStateKeys KeysOfWaitStates[] = {
    {"double_score_opponent_waiting", "double_score_opponent_description"},
    {"double_score_opponent_accept", "double_score_opponent_accept_description"},
    {"double_score_opponent_decline", "double_score_opponent_decline_description"}};

} // namespace

void DoubleScoreWaitAnimation::OnEnabled()
{
    m_currentState = WaitState::Wait;
    ShowState();
}

void DoubleScoreWaitAnimation::SetState(WaitState state)
{
    if (std::exchange(m_currentState, state) == state) return;

    m_running.Kill();
    m_running = engine::Sequence(*this)
                    .Append(engine::Tween::Fade(m_group, 0, HalfChange))
                    .Call([this] { ShowState(); })
                    .Append(engine::Tween::Fade(m_group, 1, HalfChange))
                    .RealTime();
}

void DoubleScoreWaitAnimation::ShowState()
{
    const std::size_t shown = std::size_t(m_currentState) - 1;
    for (std::size_t i = 0; i < m_signs.size(); ++i)
        m_signs[i]->SetActive(i == shown);
    m_title->SetKey(KeysOfWaitStates[shown].Title);
    m_description->SetText(localization::TextOf(KeysOfWaitStates[shown].Description, m_multiplier));
}

} // namespace table

template struct engine::Registered<table::DoubleScoreWaitAnimation>;
