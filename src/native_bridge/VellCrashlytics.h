#pragma once

#include "engine/Event.h"

#include <map>
#include <string>

namespace native_bridge
{

/// Reports to the phone's crash reports what the log has as an exception. The same failure is reported once
/// more, marked, and then no more.
class VellCrashlytics
{
public:
    struct Settings
    {
        /// Which repetition is the marked one.
        int SpamCount = 2;
        /// Errors are reported, too.
        bool ErrorAsNonFatal = false;
    };

    VellCrashlytics() : VellCrashlytics(Settings()) {}
    explicit VellCrashlytics(Settings settings);

    /// The stack trace has a line for each frame.
    void LogException(const std::string& message, const std::string& stackTrace);

private:
    Settings m_settings;
    std::map<std::string, int> m_exceptions; ///< how often each has happened, by how it begins
    engine::Subscription m_written;
};

} // namespace native_bridge
