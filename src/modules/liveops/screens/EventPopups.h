#pragma once

#include "modules/liveops/LiveOpsController.h"

namespace modules::liveops
{

// Pop-ups over the screen of the current event. Its package brings their pages; without any there is nothing
// to be seen, and the player goes on at once.

enum class TutorialReason
{
    Asked,
    FirstVisit,
};
/// What the event is about, from one of its pages on.
void OpenEventTutorial(
    LiveOpsController& controller, TutorialReason reason, ui::Action onDone, int firstPage = 0);

/// What the player has just won: a page each. They count as seen from then on.
void OpenEventRewards(LiveOpsController& controller, const std::vector<LiveOpsRewardItem_v3>& rewards,
    ui::Action onClaimed, int firstPage = 0);

} // namespace modules::liveops
