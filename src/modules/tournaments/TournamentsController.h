#pragma once

#include "core/StaticInstance.h"
#include "modules/tournaments/TournamentsEventController.h"

namespace modules::tournaments
{

/// The tournaments without their screens.
class TournamentsController : public core::StaticInstance<TournamentsController>
{
public:
    explicit TournamentsController(TournamentsServices services)
        : Services(std::move(services)), Backend(Services, Time), Events(Services, Time, Backend)
    {
        BecomeInstance();
    }

    /// From now on it speaks with the service.
    void Initialize() { Backend.Initialize(); }

    const TournamentsServices Services;
    TimeStampController Time;
    TournamentsBackendController Backend;
    TournamentsEventController Events;
};

} // namespace modules::tournaments
