#include "Checks.h"

#include "FontsCheck.h"
#include "HolidayCheck.h"
#include "MapCheck.h"
#include "MonthCheck.h"
#include "PackTexts.h"
#include "PostcardsCheck.h"
#include "TournamentCheck.h"

#include <stdexcept>
#include <string_view>

namespace packages
{

namespace
{

/// For all packages whose names begin and end like this. It may also add files that it computes of others.
struct PackageCheck
{
    std::string_view Beginning;
    void (*Check)(Package& package);
    std::string_view Ending = "";
};

/// Each module adds a row, and a file beside this one. A package that none is for breaks the build.
constexpr std::initializer_list<PackageCheck> PackageChecks = {
    {"lantern_night_", CheckHoliday},
    {"kite_day_", CheckHoliday},
    {"map_", CheckMap},
    {"postcards_", CheckPostcards},
    {"tournament", CheckTournament},
    {"rate_us_loc", PackTexts},
    {"map_", PackTexts},
    {"u6_", CheckFonts},
    {"", CheckMonth, "_2022"},
};

} // namespace

void Check(Package& package)
{
    bool isChecked = false;
    for (const PackageCheck& check : PackageChecks)
    {
        if (!package.Name.starts_with(check.Beginning) || !package.Name.ends_with(check.Ending)) continue;
        check.Check(package);
        isChecked = true;
    }
    if (!isChecked)
        throw std::runtime_error("tools/packages/Checks.cpp has no row for packages of this name");
}

} // namespace packages
