#pragma once

#include <exception>
#include <string_view>

namespace core
{

/// Where a module writes when its caller chooses what becomes of the log.
class IVellLogger
{
public:
    virtual ~IVellLogger() = default;
    virtual void Log(std::string_view text) = 0;
    virtual void LogWarning(std::string_view text) = 0;
    virtual void LogError(std::string_view text) = 0;
    virtual void LogAssert(std::string_view text) = 0;
    virtual void LogException(const std::exception& exception) = 0;
};

} // namespace core
