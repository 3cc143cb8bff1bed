#pragma once

#include "core/IVellLogger.h"
#include "engine/Log.h"

#include <array>

namespace core
{

/// Gathers texts by their kind, one a line.
class StringBuilderLog final : public IVellLogger
{
public:
    void Log(std::string_view text) override { Log(text, engine::LogType::Log); }
    void LogWarning(std::string_view text) override { Log(text, engine::LogType::Warning); }
    void LogError(std::string_view text) override { Log(text, engine::LogType::Error); }
    void LogAssert(std::string_view text) override { Log(text, engine::LogType::Assert); }
    void LogException(const std::exception& exception) override
    {
        Log(exception.what(), engine::LogType::Exception);
    }
    void Log(std::string_view text, engine::LogType type)
    {
        m_texts.at(std::size_t(type)).append(text).append("\n");
    }

    /// The gravest first.
    std::string GetLog() const
    {
        using enum engine::LogType;
        return GetLog(Exception) + GetLog(Error) + GetLog(Assert) + GetLog(Warning) +
               GetLog(engine::LogType::Log);
    }
    const std::string& GetLog(engine::LogType type) const { return m_texts.at(std::size_t(type)); }

private:
    std::array<std::string, 5> m_texts;
};

} // namespace core
