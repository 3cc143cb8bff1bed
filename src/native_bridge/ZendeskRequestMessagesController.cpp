/*
 * Decides when to ask the phone for the number of unread messages and keeps the answer. A request
 * goes out only if none is pending, no unread messages are known, the interval is over and the
 * last visit is recent enough. Opening the desk saves the date and lifts the block; closing it
 * drops the wait and asks again.
 */
#include "native_bridge/ZendeskRequestMessagesController.h"

#include "core/VTime.h"
#include "native_bridge/AndroidInvoker.h"
#include "native_bridge/WrapperSaveHelper.h"

namespace native_bridge
{

namespace
{

constexpr const char* LastOpenedKey = "LastZendeskOpened";
const WrapperSaveHelper LastOpenedFile(1);

} // namespace

void ZendeskRequestMessagesController::RequestUnreadMessagesCount()
{
    if (m_isRequested || m_isRequestBlocked) return;

    const double now = engine::Host::Current().WorldClock().Seconds();
    // With 60, a request at second 100 holds back the next one up to and including second 160.
    if (m_lastRequest && now - *m_lastRequest <= Configured("zendesk_requests_interval_sec", 60)) return;

    // Without a saved date the days count from now.
    if (!m_lastZendeskOpened)
        m_lastZendeskOpened = LastOpenedFile.ReadDateTime(LastOpenedKey).value_or(core::VTime::UtcNow());
    const int days = Configured("zendesk_days_after_ticket", 10);
    if (m_lastZendeskOpened->AddDays(days) <= core::VTime::UtcNow()) return;

    m_lastRequest = now;
    m_isRequested = true;
    AndroidInvoker::TellStatic(AndroidModule::Zendesk, "CheckTickets");
}

void ZendeskRequestMessagesController::TakeAnswer(const std::string& count)
{
    // Comes before parsing, so that an unreadable answer doesn't hold up later requests.
    m_isRequested = false;
    const auto known = persistence::ParseValue<int>(count);
    if (!known || *known < 0) return;

    m_messagesCount = *known;
    m_isRequestBlocked = m_messagesCount > 0;
}

void ZendeskRequestMessagesController::OnZendeskOpened()
{
    m_lastZendeskOpened = core::VTime::UtcNow();
    m_isRequestBlocked = false;
    LastOpenedFile.Save(LastOpenedKey, *m_lastZendeskOpened);
}

void ZendeskRequestMessagesController::OnZendeskClosed()
{
    // Only the interval is waived; the other conditions still apply.
    m_lastRequest.reset();
    RequestUnreadMessagesCount();
}

int ZendeskRequestMessagesController::Configured(std::string_view key, int defaultValue) const
{
    return m_config.IsInitialized() ? m_config.GetConfigValue(key, defaultValue) : defaultValue;
}

} // namespace native_bridge
