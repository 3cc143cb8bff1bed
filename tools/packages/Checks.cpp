#include "Checks.h"

#include "PackTexts.h"

#include <stdexcept>
#include <string>

namespace packages
{

namespace
{

struct PackageCheck
{
    /// A file that only such packages have, or how their names begin.
    std::string Mark;
    /// May also add files that it computes of others.
    void (*Check)(Package& package);
};

/// Each module adds a row, and a file beside this one. A package that none is for breaks the build.
const std::initializer_list<PackageCheck> PackageChecks = {
    {"EventPreparationBannerData.json", CheckHoliday},
    {"EventPreparationData.json", CheckHoliday},
    {"balance.json", CheckHoliday},
    {"Levels.csv", CheckMonth},
    {"TournamentsBundleData.json", CheckTournament},
    {"fonts.json", CheckFonts},
    {"map_", CheckMap},
    {"postcards_", CheckPostcards},
    {"rate_us_loc", [](Package& package) { PackTexts(package, "RateUsLocalizationConfig"); }},
};

} // namespace

void Check(Package& package)
{
    bool isChecked = false;
    for (const PackageCheck& check : PackageChecks)
    {
        if (!package.Files.contains(check.Mark) && !package.Name.starts_with(check.Mark)) continue;
        check.Check(package);
        isChecked = true;
    }
    if (!isChecked)
        throw std::runtime_error(
            "tools/packages/Checks.cpp has no row for a package of this name, or with such files");
}

} // namespace packages
