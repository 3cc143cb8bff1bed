/*
 * Brings each text to the sink that is set, or to standard error when there is none. The free
 * functions look up the current host and write through its log; without a host they print
 * directly. Write serves the sink on any thread, then raises the event only on the thread that
 * made the log.
 */
#include "engine/Log.h"

#include "engine/Host.h"

#include <fmt/format.h>

namespace engine
{

namespace
{

void LogToCurrent(LogType type, std::string_view text)
{
    if (Host* host = Host::TryCurrent())
        host->Logging().Write(type, text);
    else
        fmt::print(stderr, "{}\n", text);
}

} // namespace

void Log::SetSink(Sink sink)
{
    std::lock_guard lock(m_mutex);
    m_sink = std::move(sink);
}

void Log::Write(LogType type, std::string_view text)
{
    WriteToSink(type, text);
    if (std::this_thread::get_id() != m_mainThread) return;

    try
    {
        Written.RaiseOrThrow(type, std::string(text));
    }
    catch (...) // told as usual, it would only fail again
    {
        WriteToSink(LogType::Exception, "A listener of the log failed");
    }
}

void Log::WriteToSink(LogType type, std::string_view text)
{
    // Held while the sink runs, so a sink must not write to this log or replace itself: the mutex
    // is not recursive.
    std::lock_guard lock(m_mutex);
    if (m_sink)
        m_sink(type, text);
    else
        fmt::print(stderr, "{}\n", text);
}

void LogInfo(std::string_view text)
{
    LogToCurrent(LogType::Log, text);
}

void LogWarning(std::string_view text)
{
    LogToCurrent(LogType::Warning, text);
}

void LogError(std::string_view text)
{
    LogToCurrent(LogType::Error, text);
}

void LogCurrentException(std::string_view text)
{
    std::string reason = "unknown error";
    try
    {
        // Throws the exception being handled once more to learn its type. With none being handled,
        // this ends the program.
        throw;
    }
    catch (const std::exception& error)
    {
        reason = error.what();
    }
    catch (...)
    {
    }
    LogToCurrent(LogType::Exception, fmt::format("{}: {}", text, reason));
}

void detail::LogFailedListener(std::string_view owner)
{
    LogCurrentException(fmt::format("A listener of {} failed", owner));
}

} // namespace engine
