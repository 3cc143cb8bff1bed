#include "net/vnetwork/NetworkAnswer.h"

namespace net
{

namespace
{

std::shared_ptr<const NetworkAnswer> AskNetwork(
    VNetwork& network, std::uint64_t (VNetwork::*send)(VNetworkRequestModel), VNetworkRequestModel model)
{
    const auto answer = std::make_shared<NetworkAnswer>();
    model.DisposeDownloadHandlerAfterSuccess = false;
    model.OnSuccess = [answer](const VNetworkRequestSucceedResult& result)
    {
        answer->Content = result.DownloadHandler;
        answer->IsDone = true;
    };
    model.OnFailed = [answer](const VNetworkRequestFailedResult& result)
    {
        answer->Failure = result;
        answer->IsDone = true;
    };
    answer->RequestId = (network.*send)(std::move(model));
    if (answer->RequestId == 0) answer->IsDone = true;
    return answer;
}

} // namespace

std::shared_ptr<const NetworkAnswer> NetworkAnswer::Get(VNetwork& network, VNetworkRequestModel model)
{
    return AskNetwork(network, &VNetwork::Get, std::move(model));
}

std::shared_ptr<const NetworkAnswer> NetworkAnswer::Post(VNetwork& network, VNetworkRequestModel model)
{
    return AskNetwork(network, &VNetwork::Post, std::move(model));
}

engine::Wait WaitFor(const std::shared_ptr<const NetworkAnswer>& answer)
{
    return engine::Until([answer] { return answer->IsDone; });
}

} // namespace net
