#pragma once

#include "native_bridge/analytics/VellMontAnalytics.h"

namespace localization
{

/// A failure that the texts went on from.
inline void ReportException(std::string_view source, native_bridge::HandledExceptionReason reason,
    const std::optional<std::string>& object, const std::string& message)
{
    native_bridge::VellMontAnalytics::HandledException(
        "localization", source, reason, "2.6.5", object, message);
}

} // namespace localization
