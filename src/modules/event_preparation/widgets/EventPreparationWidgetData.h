#pragma once

#include "modules/event_preparation/EventBalance.h"

namespace modules::event_preparation
{

/// How far the player is on the way to a gift.
struct EventPreparationWidgetData
{
    int Won = 0;
    int Levels = 0; ///< that lead to it
    bool IsLastGift = false;
    bool IsGiftWon = false;  ///< with the level that is about to be counted
    int LevelsAfterGift = 0; ///< that lead to the next one

    bool AreAllWon() const { return Won == Levels; }
    bool operator==(const EventPreparationWidgetData&) const = default;

    static EventPreparationWidgetData Now(const SegmentBalance& segment, int currentLevel, bool isWin);
    /// As it was before the last level was won, which is still to be shown.
    static EventPreparationWidgetData BeforeLastWin(
        const SegmentBalance& segment, int currentLevel, bool isWin);
};

} // namespace modules::event_preparation
