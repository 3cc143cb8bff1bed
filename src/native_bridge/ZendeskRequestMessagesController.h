#pragma once

#include "engine/DateTime.h"
#include "native_bridge/IConfigController.h"

#include <optional>
#include <string>

namespace native_bridge
{

/// Asks the support desk for the number of unread messages: now and then, for some days after the player has
/// been there, and no more once there are any.
class ZendeskRequestMessagesController
{
public:
    explicit ZendeskRequestMessagesController(const IConfigController& config) : m_config(config) {}

    /// The last one known.
    int MessagesCount() const { return m_messagesCount; }

    /// The answer comes as a message.
    void RequestUnreadMessagesCount();
    void TakeAnswer(const std::string& count);

    void OnZendeskOpened();
    void OnZendeskClosed();

private:
    int Configured(std::string_view key, int defaultValue) const;

    const IConfigController& m_config;
    int m_messagesCount = 0;
    std::optional<engine::DateTime> m_lastZendeskOpened; ///< read at the first need
    std::optional<double> m_lastRequest;
    bool m_isRequested = false;
    bool m_isRequestBlocked = false;
};

} // namespace native_bridge
