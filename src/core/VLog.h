#pragma once

#include "engine/Log.h"

#include <fmt/format.h>

namespace core
{

/// The modules' own log texts, each under a tag such as "[liveops]". They are for developers: only a build
/// with DEV_LOG writes them. What matters in the player's hands is reported as an event or written by
/// `engine::Log*`.
class VLog
{
public:
    /// Asked before a text is made.
    static constexpr bool IsLog(std::string_view /*tag*/)
    {
#ifdef DEV_LOG
        return true;
#else
        return false;
#endif
    }

    static void Log(std::string_view tag, std::string_view text)
    {
        if (IsLog(tag)) engine::LogInfo(fmt::format("{} {}", tag, text));
    }
    static void LogWarning(std::string_view tag, std::string_view text)
    {
        if (IsLog(tag)) engine::LogWarning(fmt::format("{} {}", tag, text));
    }
    static void LogError(std::string_view tag, std::string_view text)
    {
        if (IsLog(tag)) engine::LogError(fmt::format("{} {}", tag, text));
    }
};

} // namespace core
