#pragma once

#include "platform/WebRequest.h"

namespace net
{

struct VNetworkAnalytics
{
    /// The answer came, but could not be stored.
    static void RequestError(const platform::WebRequest& request);

    // A header that can't be sent. What it holds may be private, and is never reported.
    static void InvalidHeaderClient(const platform::WebRequest& request, const std::string& key);
    static void InvalidHeaderAuto(const platform::WebRequest& request, const std::string& key);
};

} // namespace net
