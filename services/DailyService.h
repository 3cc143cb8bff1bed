#pragma once

#include "services/IService.h"

#include <mutex>
#include <set>

namespace services
{

/// What the service has.
struct DailyMonths
{
    std::string Version = {};           ///< of all packages; a later one is a greater text
    std::set<std::string> Missing = {}; ///< by their keys
};

/// The content service of the daily challenge with its two mirrors: a package for every month that is asked
/// for.
class DailyService final : public IService
{
public:
    std::string Name() const override { return "daily"; }
    Reply Answer(const Request& request) override;

    void SetOffer(DailyMonths offer);

private:
    DailyMonths Offer();

    std::mutex m_mutex;
    DailyMonths m_offer;
};

} // namespace services
