#pragma once

#include <string_view>

namespace native_bridge
{

/// The remote configuration, as far as it has come.
class IConfigValues
{
public:
    virtual ~IConfigValues() = default;

    virtual bool IsConfigLoaded() const = 0;
    virtual int GetConfigNumber(std::string_view name, int defaultValue) const = 0;
};

} // namespace native_bridge
