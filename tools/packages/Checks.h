#pragma once

#include "Package.h"

namespace packages
{

/// What the game's modules need of a package beyond its form. Throws with the fault, which breaks the build.
void Check(Package& package);

// Each module's own.

/// Each style that `fonts.json` describes has its font.
void CheckFonts(Package& package);
/// The packages of a holiday: what its banner needs, what its screen shows, and its levels.
void CheckHoliday(Package& package);
/// Each stage ends with a medal: a gate opens when the player has seen one.
void CheckMap(Package& package);
/// The levels of a month: one for each day, in a leap year, too.
void CheckMonth(Package& package);
/// The stamps of each postcard fill a square, and at its end there is a medal. Draws the boards of the
/// levels.
void CheckPostcards(Package& package);
/// A tournament's screens and texts are there.
void CheckTournament(Package& package);

} // namespace packages
