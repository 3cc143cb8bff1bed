#pragma once

#include "engine/Routine.h"
#include "net/vnetwork/VNetwork.h"

namespace net
{

/// What a request brings, for a routine that waits for it: `co_await answer;`
struct NetworkAnswer
{
    std::uint64_t RequestId = 0;
    bool IsDone = false;
    /// With its data; none after a failure.
    std::shared_ptr<const DownloadHandler> Content;
    VNetworkRequestFailedResult Failure;

    /// The model's callbacks are taken.
    static std::shared_ptr<const NetworkAnswer> Get(VNetwork& network, VNetworkRequestModel model);
    static std::shared_ptr<const NetworkAnswer> Post(VNetwork& network, VNetworkRequestModel model);
};

engine::Wait WaitFor(const std::shared_ptr<const NetworkAnswer>& answer);

} // namespace net
