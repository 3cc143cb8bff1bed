#pragma once

#include "services/IService.h"

namespace services
{

/// The content service of the daily challenge with its two mirrors: a package for every month that is asked
/// for.
class DailyService final : public IService
{
public:
    std::string Name() const override { return "daily"; }
    Reply Answer(const Request& request) override;
};

} // namespace services
