#pragma once

#include "native_bridge/IVellAppController.h"
#include "net/vnetwork/VNetworkRequestModel.h"

namespace net
{

struct VNetworkHeaders
{
    /// The caller's headers, then those that every request has. False when it must not be sent.
    static bool AssignHeaders(platform::WebRequest& request, const RequestHeaders& headers,
        const native_bridge::IVellAppController& appController, const IVNetworkHeaderStrategy& strategy);
};

} // namespace net
