#pragma once

#include "modules/holidays/EventBalance.h"

namespace modules::holidays
{

/// How far the player is on the way to a gift.
struct HolidayWidgetData
{
    int Won = 0;
    int Levels = 0; ///< that lead to it
    bool IsLastGift = false;
    bool IsGiftWon = false;  ///< with the level that is about to be counted
    int LevelsAfterGift = 0; ///< that lead to the next one

    bool AreAllWon() const { return Won == Levels; }
    bool operator==(const HolidayWidgetData&) const = default;

    static HolidayWidgetData Now(const SegmentBalance& segment, int currentLevel, bool isWin);
    /// As it was before the last level was won, which is still to be shown.
    static HolidayWidgetData BeforeLastWin(const SegmentBalance& segment, int currentLevel, bool isWin);
};

} // namespace modules::holidays
