#pragma once

#include "services/AwardIds.h"

#include <string>
#include <vector>

namespace services
{

/// What the catalogue of awards says of one.
struct GivenAward
{
    std::uint32_t Id = 0;
    std::string Type; ///< "dc", "liveops" or "tournaments"
    /// In `assets/services/awards`.
    std::string Picture;
    int Month = 0, Year = 0; ///< of a cup

    /// What it is called is found under this in `assets/services/awards/titles.json`. Cups and the medals of
    /// tournaments are named by the program.
    std::string TitleKey() const;
};

// What is won with an id. The catalogue lists awards before they are won, so the place says which medal it
// is. `tell` starts further occasions in the same week, which take further places.
//
// Events            the holidays in their order, and so on
// Live ops          three of the map, three of the postcards, and so on
// Tournaments       gold, silver, bronze, copper, and so on
// Daily challenge   by the month; all places are its cup

/// Empty for an id that nobody gives.
GivenAward FindAward(std::uint32_t id);

/// All that may have been won so far, or can be won within a month.
std::vector<GivenAward> AwardsAround(engine::DateTime now);

} // namespace services
