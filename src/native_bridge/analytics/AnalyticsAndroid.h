#pragma once

#include "native_bridge/analytics/IAnalytics.h"

namespace native_bridge
{

/// To the native module. With consent parameters it gets the event's name alone, and adds its own.
class AnalyticsAndroid final : public IAnalytics
{
public:
    void SendEvent(std::string_view eventId, std::string_view json, bool withConsentParams) override;
};

} // namespace native_bridge
