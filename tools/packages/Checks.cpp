#include "Checks.h"

#include "HolidayCheck.h"
#include "MapCheck.h"
#include "PackTexts.h"
#include "PostcardsCheck.h"
#include "TournamentCheck.h"

#include <string_view>

namespace packages
{

namespace
{

/// For all packages whose names begin like this. It may also add files that it computes of others.
struct PackageCheck
{
    std::string_view Beginning;
    void (*Check)(Package& package);
};

/// Each module adds a row, and a file beside this one.
constexpr std::initializer_list<PackageCheck> PackageChecks = {
    {"lantern_night_", CheckHoliday},
    {"kite_day_", CheckHoliday},
    {"map_", CheckMap},
    {"postcards_", CheckPostcards},
    {"tournament", CheckTournament},
    {"rate_us_loc", PackTexts},
    {"map_", PackTexts},
};

} // namespace

void Check(Package& package)
{
    for (const PackageCheck& check : PackageChecks)
        if (package.Name.starts_with(check.Beginning)) check.Check(package);
}

} // namespace packages
