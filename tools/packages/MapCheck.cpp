#include "Checks.h"

#include "LevelsCheck.h"
#include "PackTexts.h"

namespace packages
{

void CheckMap(Package& package)
{
    PackTexts(package, "Languages");
    if (package.Files.contains("LiveOpsSequence.json")) CheckLevels(package.File("LiveOpsSequence.json"));
}

} // namespace packages
