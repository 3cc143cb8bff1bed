#pragma once

#include "net/kavs/CacheController.h"
#include "net/kavs/KAVSHeaders.h"
#include "net/kavs/KAVSServerLink.h"
#include "net/vnetwork/NetworkAnswer.h"

namespace net
{

/// Knows the hosts that remote resources are downloaded from: at once those of the last run, then those that
/// the service names, which it asks until it has got them.
class CoordController
{
public:
    /// A list has arrived.
    engine::Event<CoordController> OnCDNsUpdated;

    /// The host carries its routines.
    CoordController(VNetwork& network, const KAVSServerLink& serverLink, CacheController& cacheController,
        engine::Component& host, const IRequestsHeadersProvider& requestsHeadersProvider);

    const persistence::Array<std::string>& CDNs() const { return m_cdns; }
    bool HasCDNs() const { return !m_cdns.empty(); }

    /// At once, unless an answer is under way.
    void RequestCoordUntilGot();
    /// The same, and delays begin with the shortest again.
    void ResetRequestCoordCooldown();
    /// The same, and the hosts are forgotten.
    void RefreshCDNs();

private:
    engine::Routine AskUntilGot();
    bool TakeAnswer(const NetworkAnswer& answer);

    VNetwork& m_network;
    const KAVSServerLink& m_serverLink;
    CacheController& m_cacheController;
    engine::Component& m_host;
    const IRequestsHeadersProvider& m_requestsHeadersProvider;
    persistence::Array<std::string> m_cdns;
    bool m_isAnswerUnderWay = false;
    std::size_t m_delayIndex = 0;
    engine::RoutineHandle m_asking;
};

} // namespace net
