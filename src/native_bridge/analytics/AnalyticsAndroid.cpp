/*
 * Hands a finished event to one of two native modules: the consent one gets the id and the JSON is
 * left out, the analytics one gets both.
 */
#include "native_bridge/analytics/AnalyticsAndroid.h"

#include "native_bridge/AndroidInvoker.h"

namespace native_bridge
{

void AnalyticsAndroid::SendEvent(std::string_view eventId, std::string_view json, bool withConsentParams)
{
    if (withConsentParams)
        AndroidInvoker::TellStatic(
            AndroidModule::Consent, "SendEventWithConsentParams", {std::string(eventId)});
    else
        AndroidInvoker::TellStatic(
            AndroidModule::Analytics, "AnalyticsSendEvent", {std::string(eventId), std::string(json)});
}

} // namespace native_bridge
