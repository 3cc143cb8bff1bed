#pragma once

#include <memory>
#include <string_view>

namespace native_bridge
{

/// Where finished events go. It is called from any thread.
class IAnalytics
{
public:
    virtual ~IAnalytics() = default;

    virtual void SendEvent(std::string_view eventId, std::string_view json, bool withConsentParams) = 0;
};

/// From now on the running host's events go there; until then they go to its log.
void SetAnalytics(std::shared_ptr<IAnalytics> analytics);

} // namespace native_bridge
