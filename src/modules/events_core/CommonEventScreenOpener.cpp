/*
 * Answers a wish to open an event with its screen, with a pop-up that says why not, or with a
 * loading screen. While the loading screen is up, m_waiting holds the subscriptions to the event's
 * success and failure. It is also the sign that somebody waits, so each way out of waiting empties
 * it.
 */
#include "modules/events_core/CommonEventScreenOpener.h"

#include "core/ApplicationUtils.h"

namespace modules::events_core
{

bool CommonEventScreenOpener::TryOpen(const EventWindowReport& report)
{
    using enum EventsAlertPopupType;
    if (!m_waiting.empty()) return false;
    if (m_event.IsCanShowFullUi()) return m_event.OpenEventScreen();
    if (m_event.HasValidationError()) return m_ui.ShowAlertPopup(SomethingWrong, report);

    const auto downloads = m_event.GetDownloadInfo();
    // This comes before the error flags: once all requests have ended, old errors lead to a new
    // try instead of a pop-up.
    if (downloads.IsAllRequestsFinished)
    {
        if (!core::ApplicationUtils::IsInternetConnection()) return m_ui.ShowAlertPopup(NoInternet, report);
        // Subscribed before the restart, so that a failure raised during it is heard.
        if (!Wait(report)) return false;
        m_event.ResetFailsAndRestartDownload();
        return true;
    }
    if (downloads.HasSpaceError) return m_ui.ShowAlertPopup(NoDiskSpace, report);
    if (downloads.HasOfflineError) return m_ui.ShowAlertPopup(NoInternet, report);
    if (downloads.HasOtherError) return m_ui.ShowAlertPopup(SomethingWrong, report);
    return Wait(report);
}

bool CommonEventScreenOpener::Wait(const EventWindowReport& report)
{
    if (!m_ui.ShowLoadingScreen([this] { m_waiting.clear(); }, report.Meta)) return false;

    m_waiting.push_back(m_event.CanShowFullUi().Subscribe(
        [this]
        {
            m_waiting.clear();
            m_event.OpenEventScreen();
        }));
    m_waiting.push_back(
        m_event.Failed().Subscribe([this, report](EventsAlertPopupType type) { OnFailed(type, report); }));
    return true;
}

void CommonEventScreenOpener::OnFailed(EventsAlertPopupType type, const EventWindowReport& report)
{
    m_waiting.clear();
    const auto leave = [this] { m_ui.OpenStartScreen(); };
    // When the pop-up can't be shown, nobody could press its buttons, so the way to the menu is
    // taken directly.
    if (!m_ui.ShowAlertPopup(type, report, {leave, leave, false})) leave();
}

void CommonEventScreenOpener::OnTerminated()
{
    if (m_waiting.empty()) return;

    m_waiting.clear();
    m_ui.OpenStartScreen();
}

} // namespace modules::events_core
