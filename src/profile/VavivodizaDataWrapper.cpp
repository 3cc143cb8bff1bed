/*
 * Turns a record's failed read or write into a game exception, reported as a parse error in both
 * cases.
 */
#include "profile/VavivodizaDataWrapper.h"

#include <fmt/format.h>

namespace profile
{

void ReportRecord(std::string_view recordType, const std::string& source, const std::string& message)
{
    // NotificationData gives "Vavivodiza.Notifications.NotificationData"; other types get no
    // folder part.
    const std::string_view folder = recordType == "NotificationData" ? "Notifications." : "";
    SendGameException({GameExceptionModuleType::user_profile, source, GameExceptionReasonType::parse_error,
        fmt::format("{}.{}{}", ProductName, folder, recordType), message});
}

} // namespace profile
