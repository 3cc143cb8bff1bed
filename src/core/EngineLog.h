#pragma once

#include "core/IVellLogger.h"
#include "engine/Host.h"

namespace core
{

/// Passes everything on to the program's log, except for asserts.
class EngineLog final : public IVellLogger
{
public:
    void Log(std::string_view text) override { engine::LogInfo(text); }
    void LogWarning(std::string_view text) override { engine::LogWarning(text); }
    void LogError(std::string_view text) override { engine::LogError(text); }
    void LogAssert(std::string_view) override {}
    void LogException(const std::exception& exception) override
    {
        engine::Host::Current().Logging().Write(engine::LogType::Exception, exception.what());
    }
};

} // namespace core
