#pragma once

#include "modules/daily_challenge/DailyChallengeCalendarDataController.h"
#include "modules/daily_challenge/DailyChallengeResourceManager.h"
#include "native_bridge/IVellUtils.h"
#include "persistence/providers/PreferencesDataProvider.h"

namespace modules::daily_challenge
{

/// The daily challenge with all its services.
class DailyChallengeController
{
public:
    DailyChallengeController(native_bridge::IVellAppController& app,
        const native_bridge::IVellAbController& groups, const native_bridge::IVellUtils& utils);
    ~DailyChallengeController() { m_dateCheck.Stop(); }
    DailyChallengeController(const DailyChallengeController&) = delete;
    DailyChallengeController& operator=(const DailyChallengeController&) = delete;

    /// Another day, later or earlier: the player may have set the clock.
    engine::Event<DailyChallengeController> OnDateChanged;

private:
    engine::Routine CheckDate();

    persistence::PreferencesDataProvider m_dataProvider;

public:
    DailyChallengeDataController Data;
    DailyChallengeCalendarDataController Calendar;
    DailyChallengeCacheManager Cache;
    DailyChallengeBackendApi Api;
    DailyChallengeResourceManager Resources;

private:
    engine::RoutineHandle m_dateCheck;
};

} // namespace modules::daily_challenge
