#pragma once

#include "modules/events_core/EventFiles.h"
#include "modules/events_core/MasterConfig.h"
#include "modules/events_core/SubControllerNetwork.h"

namespace modules::events_core
{

/// The current list of all events: from the disk at first, then from the server in every session.
class SubControllerMasterConfig
{
public:
    explicit SubControllerMasterConfig(SubControllerNetwork& network);

    /// Also when a new answer brings nothing new.
    engine::Event<SubControllerMasterConfig, const MasterConfig&> MasterConfigReceived;

    const MasterConfig& CurrentMasterConfig() const { return m_current; }

    void RemoveCachedMasterConfig();
    /// Hands out what is on the disk, if anything is.
    void RequestCachedMasterConfig();
    void RequestMasterConfig();

private:
    void OnMasterConfigReceived(const EventsAnswer& answer);

    SubControllerNetwork& m_network;
    EventFiles m_files;
    MasterConfig m_current;
};

} // namespace modules::events_core
