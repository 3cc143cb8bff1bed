#pragma once

#include "core/di/IVInitialize.h"

#include <optional>
#include <string>
#include <vector>

namespace native_bridge
{

class IVellAbProvider
{
public:
    virtual ~IVellAbProvider() = default;

    /// The player's group in a test; none when there is no such test. Throws before the groups are known.
    virtual std::optional<std::string> GetGroup(const std::string& testName) const = 0;
};

/// The groups that the player belongs to in the running A/B tests.
class IVellAbController : public IVellAbProvider, public virtual core::IVInitialize
{
public:
    /// Of all tests, in the order in which these became known.
    virtual std::vector<std::string> ActualGroups() const = 0;
    virtual engine::EventSource<const std::vector<std::string>&>& ActualGroupsUpdated() = 0;
};

} // namespace native_bridge
