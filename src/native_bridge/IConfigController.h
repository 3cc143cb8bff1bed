#pragma once

#include "core/di/IVInitialize.h"
#include "persistence/records/Json.h"

#include <optional>
#include <string>
#include <string_view>

namespace native_bridge
{

/// The remote configuration: named values, read as the type that the caller needs. A read before it is
/// initialised throws.
class IConfigController : public virtual core::IVInitialize
{
public:
    /// A document has come into force.
    virtual engine::EventSource<>& ConfigUpdated() = 0;
    virtual bool IsConfigLoaded() const = 0;

    /// None when there is no such value, or when it is of another type, which is reported.
    template <class T>
    std::optional<T> TryGetValue(std::string_view key) const
    {
        const auto json = FindValue(key);
        std::optional<T> value;
        if (!json) return value;

        const persistence::Outcome outcome = persistence::FromJson(*json, value.emplace());
        if (outcome) return value;
        ReportUnreadable(key, outcome.Error());
        return {};
    }
    template <class T>
    T GetConfigValue(std::string_view key, T defaultValue) const
    {
        return TryGetValue<T>(key).value_or(std::move(defaultValue));
    }

protected:
    /// As JSON text.
    virtual std::optional<std::string> FindValue(std::string_view key) const = 0;
    virtual void ReportUnreadable(std::string_view key, const std::string& error) const = 0;
};

} // namespace native_bridge
