#include "modules/liveops/screens/LiveOpsMenuBanner.h"

#include "engine/Type.h"

namespace modules::liveops
{

void LiveOpsMenuBanner::ShowEvent(const LiveOpsEvent& event)
{
    constexpr float Faded = 0.5f;
    const bool isRunning = event.State() == LiveOpsEventState::Started;
    const bool isWon = event.State() == LiveOpsEventState::Won;
    m_done->SetActive(isWon);
    m_playButton->Owner().SetActive(!isWon);
    m_playButton->SetOpacity(isRunning ? 1 : Faded);
    for (engine::Button* button : Buttons())
        button->SetIsInteractable(isRunning);
    m_timer->SetWords("liveops_active_timer", "liveops");
    if (isRunning)
        m_timer->Start(event.FinishDate());
    else
        m_timer->Hide();
}

} // namespace modules::liveops

template struct engine::Registered<modules::liveops::LiveOpsMenuBanner>;
