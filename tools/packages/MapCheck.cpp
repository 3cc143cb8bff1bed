#include "MapCheck.h"

#include "LevelsCheck.h"

namespace packages
{

void CheckMap(Package& package)
{
    if (package.Files.contains("LiveOpsSequence.json")) CheckLevels(package.File("LiveOpsSequence.json"));
}

} // namespace packages
