#pragma once

#include "engine/Event.h"

#include <string>
#include <string_view>
#include <thread>

namespace engine
{

enum class LogType
{
    Error = 0,
    Assert = 1,
    Warning = 2,
    Log = 3,
    Exception = 4,
};

/// The program's log. Writing is safe from any thread.
class Log
{
public:
    using Sink = std::function<void(LogType, std::string_view)>;

    /// Raised for what is written on the thread that made the log.
    Event<Log, LogType, const std::string&> Written;

    /// Takes everything, from every thread, one text at a time; standard error when not set.
    void SetSink(Sink sink);
    void Write(LogType type, std::string_view text);

private:
    void WriteToSink(LogType type, std::string_view text);

    std::thread::id m_mainThread = std::this_thread::get_id();
    std::mutex m_mutex;
    Sink m_sink;
};

/// To the log of the running host, else to standard error.
void LogInfo(std::string_view text);
void LogWarning(std::string_view text);
void LogError(std::string_view text);
/// Inside a catch block: the text, then what the current exception says.
void LogCurrentException(std::string_view text);

} // namespace engine
