#include "native_bridge/VellCrashlytics.h"

#include "engine/Host.h"
#include "engine/Strings.h"
#include "platform/JavaBridge.h"

#include <fmt/format.h>

#include <optional>
#include <sstream>

namespace native_bridge
{

namespace
{

using platform::JavaBridge, platform::JavaObject, platform::JavaValue;

constexpr std::size_t TellingLength = 100;

struct StackFrame
{
    std::string Class;
    std::string Method;
    std::string File;
    std::int32_t Line = 0;
};

/// As "Game.Player.Jump (int h) (at Scripts/Player.src:42)". The file stays empty where none is named.
std::optional<StackFrame> ParseFrame(const std::string& text)
{
    const auto arguments = text.find('(');
    const auto argumentsEnd = text.find(')', std::min(arguments, text.size()));
    if (argumentsEnd == text.npos) return {};

    const std::string_view before = engine::Trim(std::string_view(text).substr(0, arguments));
    const std::string name(before.substr(before.find_last_of(" \t") + 1));
    const auto point = name.rfind('.');
    if (point == 0 || point == name.npos || point + 1 == name.size()) return {};

    StackFrame frame{name.substr(0, point), name.substr(point + 1)};
    const auto folderEnd = text.find_last_of("/\\"), fileEnd = text.rfind(':');
    if (folderEnd != text.npos && folderEnd > argumentsEnd && fileEnd != text.npos && fileEnd > folderEnd + 1)
    {
        frame.File = text.substr(folderEnd + 1, fileEnd - folderEnd - 1);
        frame.Line = std::atoi(text.c_str() + fileEnd + 1);
    }
    return frame;
}

/// The first line tells whether frames have files; lines that are unlike it are left out.
std::vector<JavaValue> ToJavaFrames(const std::string& stackTrace)
{
    std::vector<JavaValue> frames;
    std::istringstream lines(stackTrace);
    bool haveFiles = false;
    for (std::string line; std::getline(lines, line);)
    {
        const auto frame = ParseFrame(line);
        if (frames.empty())
        {
            if (!frame) return {};
            haveFiles = !frame->File.empty();
        }
        if (!frame || (haveFiles && frame->File.empty())) continue;

        const bool isFileKnown = haveFiles && frame->File != "<filename unknown>";
        frames.emplace_back(JavaBridge::FindClass("java.lang.StackTraceElement")
                                ->Make({frame->Class, frame->Method, isFileKnown ? frame->File : frame->Class,
                                    haveFiles ? frame->Line : 0}));
    }
    return frames;
}

void ReportToPhone(const std::string& message, const std::string& stackTrace)
{
    const auto colon = message.find(':');
    const std::string name = colon == message.npos
                                 ? "Exception"
                                 : std::string(engine::Trim(std::string_view(message).substr(0, colon)));
    const std::string reason = colon == message.npos
                                   ? message
                                   : std::string(engine::Trim(std::string_view(message).substr(colon + 1)));
    const JavaObject exception = JavaBridge::FindClass("java.lang.Exception")
                                     ->Make({fmt::format("{} : {}. {}", name, reason, stackTrace)});
    exception->Call("setStackTrace", {ToJavaFrames(stackTrace)});
    JavaBridge::FindClass("com.vellmont.wrappers.Crashlytics")->Call("LogEngineException", {exception});
}

} // namespace

VellCrashlytics::VellCrashlytics(Settings settings) : m_settings(settings)
{
    m_written = engine::Host::Current().Logging().Written.Subscribe(
        [this](engine::LogType type, const std::string& text)
        {
            const bool isReported = type == engine::LogType::Exception ||
                                    (type == engine::LogType::Error && m_settings.ErrorAsNonFatal);
            if (!isReported) return;
            try
            {
                const auto end = std::min(text.find('\n'), text.size());
                LogException(text.substr(0, end), text.substr(std::min(end + 1, text.size())));
            }
            catch (const std::exception& error)
            {
                // As a warning, or it would be reported again.
                engine::LogWarning(fmt::format("The crash report failed: {}", error.what()));
            }
        });
}

void VellCrashlytics::LogException(const std::string& message, const std::string& stackTrace)
{
    // Most of our failures come without a trace.
    const std::string& telling = stackTrace.empty() ? message : stackTrace;
    const int count = ++m_exceptions[telling.substr(0, TellingLength)];
    if (count == 1)
        ReportToPhone(message, stackTrace);
    else if (count == m_settings.SpamCount)
        ReportToPhone("[spam] " + message, stackTrace);
}

} // namespace native_bridge
