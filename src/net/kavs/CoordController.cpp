#include "net/kavs/CoordController.h"

#include "persistence/records/Container.h"
#include "platform/Application.h"

namespace net
{

CoordController::CoordController(VNetwork& network, const KAVSServerLink& serverLink,
    CacheController& cacheController, engine::Component& host,
    const IRequestsHeadersProvider& requestsHeadersProvider)
    : m_network(network), m_serverLink(serverLink), m_cacheController(cacheController), m_host(host),
      m_requestsHeadersProvider(requestsHeadersProvider), m_cdns(cacheController.CachedCoord().Cdns)
{
    RequestCoordUntilGot();
}

void CoordController::RequestCoordUntilGot()
{
    if (m_isAnswerUnderWay) return;

    m_asking.Stop();
    m_asking = m_host.StartRoutine(AskUntilGot());
}

void CoordController::ResetRequestCoordCooldown()
{
    m_delayIndex = 0;
    RequestCoordUntilGot();
}

void CoordController::RefreshCDNs()
{
    m_cdns.clear();
    ResetRequestCoordCooldown();
}

engine::Routine CoordController::AskUntilGot()
{
    for (;;)
    {
        const bool hasNetwork = platform::Application::Current().HasNetwork();
        const auto headers =
            hasNetwork ? KAVSHeaders::CreateForCoord(m_requestsHeadersProvider) : std::nullopt;
        if (headers)
        {
            m_isAnswerUnderWay = true;
            const auto answer =
                NetworkAnswer::Get(m_network, {.Url = m_serverLink.Link + "coord",
                                                  .Priority = std::numeric_limits<int>::max(),
                                                  .Headers = *headers,
                                                  .TimeOutSeconds = float(m_serverLink.TimeOut),
                                                  .InternetCheck = false});
            co_await answer;
            m_isAnswerUnderWay = false;
            if (TakeAnswer(*answer)) co_return;
        }
        const auto& delays = m_serverLink.RequestDelays;
        const int delay = delays[std::min(m_delayIndex++, delays.size() - 1)];
        co_await engine::RealSeconds(delay);
    }
}

bool CoordController::TakeAnswer(const NetworkAnswer& answer)
{
    CoordResponseModelV2 response;
    if (!answer.Content || !persistence::DeserializeContainer(answer.Content->Data, response)) return false;

    m_cdns = response.Content.Cdns;
    if (m_cdns.empty()) return false;
    m_cacheController.CacheCoord(response.Content);
    OnCDNsUpdated.Raise();
    return true;
}

} // namespace net
