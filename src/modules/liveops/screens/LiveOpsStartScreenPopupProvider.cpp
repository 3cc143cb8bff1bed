#include "modules/liveops/screens/LiveOpsStartScreenPopupProvider.h"

#include "core/VTime.h"
#include "modules/liveops/screens/EventTexts.h"
#include "modules/liveops/screens/FinishPages.h"

namespace modules::liveops
{

namespace
{

using Analytics = LiveOpsAnalytics;
using Progress = LiveOpsEventProgress;

/// Its name is part of the window's id.
const char* StatusOf(LiveOpsEventState state)
{
    switch (state)
    {
    case LiveOpsEventState::Won:
        return "all";
    case LiveOpsEventState::Lost:
        return "partially";
    default:
        return "nothing";
    }
}

} // namespace

void LiveOpsStartScreenPopupProvider::Finish(int eventId)
{
    m_controller.Events.SetEventFinished(eventId);
    m_controller.Events.UpdateState(true);
}

bool LiveOpsStartScreenPopupProvider::IsNeedToShowPopup()
{
    const LiveOpsEvent* event = m_controller.CurrentEvent();
    if (m_isShown || !event) return false;
    if (!event->IsEventInitialized() || event->IsCustomValue(Progress::Finished))
    {
        m_controller.Events.UpdateState(true);
        return false;
    }
    if (event->State() <= LiveOpsEventState::Started) return false;

    const bool isMissed = event->State() == LiveOpsEventState::Missed;
    const bool isOld = event->UiFinishTime() < core::VTime::Now();
    const bool isUnknown = isMissed && !event->IsCustomValue(Progress::BannerShown);
    if (event->CanShowFullUi() ? isOld || isUnknown : isMissed)
    {
        Finish(event->Id());
        return false;
    }
    return event->CanShowFullUi();
}

bool LiveOpsStartScreenPopupProvider::ShowPopup()
{
    ui::IWindowsManager* windows = m_controller.Game().Ui.GetWindowsManager();
    if (!windows || !IsNeedToShowPopup()) return false;

    const LiveOpsEvent& event = *m_controller.CurrentEvent();
    const bool isWon = event.State() == LiveOpsEventState::Won;
    const Analytics::Meta meta = event.AnalyticsMeta();
    const auto type = isWon ? Analytics::PopupType::g_event_win : Analytics::PopupType::g_event_time_over;
    Analytics::LiveopsPopupOpen(meta, type, Analytics::OpenPlacement::g_startscreen);

    const auto text = [isWon](LiveOpsLKeys won, LiveOpsLKeys over)
    { return EventText(std::string(engine::NameOf(isWon ? won : over))); };
    using enum LiveOpsLKeys;
    common::PagesPopupSettings popup{
        .ScreenId = fmt::format("{}_finished_event_popup", StatusOf(event.State())),
        .Title = text(liveops_completed_title, liveops_end_nexttime_title),
        .ButtonDone = text(liveops_completed_button_ok, liveops_end_nexttime_button),
        .Pages = {FinishPageOf(m_controller, text(liveops_completed_text, liveops_end_nexttime_text2))}};
    popup.OnButtonPressed = [meta, type](bool)
    { Analytics::LiveopsPopupClose(meta, type, Analytics::CloseAction::ok); };
    popup.OnClosed = [this, id = event.Id()]
    {
        m_isShown = false;
        Finish(id);
    };
    m_isShown = true;
    windows->OpenWith<common::FinishPopup>(popup, true);
    return true;
}

} // namespace modules::liveops
