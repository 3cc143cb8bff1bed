#pragma once

#include "modules/events_core/SubControllerNetwork.h"

namespace modules::events_core
{

/// The list of mirrors. Once it has come, it holds until the program ends.
class CdnController
{
public:
    explicit CdnController(SubControllerNetwork& network) : m_network(network) {}

    engine::Event<CdnController> CdnReceived;
    engine::Event<CdnController> CdnFailed;

    /// Empty without a usable list.
    const std::vector<std::string>& Api() const { return m_api; }
    /// Unless it is there or on its way.
    void RequestCdn();
    /// At once, also when it waits for its next attempt.
    void RequestAnew()
    {
        m_network.Abort(m_requestId);
        m_isUnderWay = false;
        RequestCdn();
    }
    /// Somebody waits for it: one that is between two attempts tries again at once.
    void ForceRunLastAttempt()
    {
        if (m_isUnderWay) m_network.ForceRunLastAttempt(m_requestId);
    }

private:
    void OnCdnReceived(const EventsAnswer& answer);
    /// Empty, and reported, when the answer is of no use.
    static std::vector<std::string> ReadApi(const EventsAnswer& answer);

    SubControllerNetwork& m_network;
    std::vector<std::string> m_api;
    bool m_isUnderWay = false;
    std::uint64_t m_requestId = 0;
};

} // namespace modules::events_core
