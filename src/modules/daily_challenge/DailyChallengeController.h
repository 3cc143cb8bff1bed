#pragma once

#include "engine/Math.h"
#include "engine/Subscriptions.h"
#include "modules/daily_challenge/DailyChallengeAnalytics.h"
#include "modules/daily_challenge/DailyChallengeAwardsManager.h"
#include "modules/daily_challenge/DailyChallengeCalendarDataController.h"
#include "modules/daily_challenge/DailyChallengeCupsProvider.h"
#include "modules/daily_challenge/DailyChallengeInitializationData.h"
#include "persistence/providers/PreferencesDataProvider.h"
#include "sound/SoundEngineSettings.h"

namespace modules::daily_challenge
{

/// The daily challenge with all its services. Its windows find it through `DailyChallengeContext`.
class DailyChallengeController
{
public:
    explicit DailyChallengeController(const DailyChallengeInitializationData& data);
    ~DailyChallengeController();
    DailyChallengeController(const DailyChallengeController&) = delete;
    DailyChallengeController& operator=(const DailyChallengeController&) = delete;

    /// Another day, later or earlier: the player may have set the clock.
    engine::Event<DailyChallengeController> OnDateChanged;

    /// After a win: its star flies from this rectangle in the world to its day.
    void OpenCalendar(const engine::Rect& star, ShowCalendarPlacement placement);
    /// With `resetsSelectedMonth` it opens on the latest month with something to play.
    void OpenCalendar(ShowCalendarPlacement placement, bool resetsSelectedMonth);
    void OpenCalendar(ShowCalendarPlacement placement, engine::DateTime month);
    /// From where it was opened last.
    ShowCalendarPlacement ActualPlacement() const { return m_actualPlacement; }
    void CloseDailyUI() { Windows.CloseAll(); }

    /// Asks the game for the level of that day.
    void RequestLevelStart(engine::DateTime day, PlayClickSource source);
    engine::DateTime LastRequestedLevelDate() const { return m_lastRequestedLevelDate; }
    bool IsAvailableDaysInCurrentMonth();

    /// What a game may change while it runs.
    DailyChallengeSettings& Settings() { return m_settings; }
    /// Whether its levels can be played, by the month's key.
    bool IsMonthThere(const std::string& month) const
    {
        return LoadingStateOf(month) != LoadingState::loading;
    }
    using LoadingState = DailyChallengeAnalytics::LoadingState;
    LoadingState LoadingStateOf(const std::string& month) const;

    void DisableAutorotation();
    void EnableAutorotation();

private:
    engine::Routine CheckDate();
    void OnCalendarSubscribe(bool hasStar);
    engine::Routine OpenTutorial(double delay);
    void ShowCalendar(ShowCalendarPlacement placement, std::optional<engine::Rect> star = {});
    void OnLevelStarted(engine::DateTime day, float progress, PlayClickSource source);

    DailyChallengeSettings m_settings = LoadDailyChallengeSettings();
    persistence::PreferencesDataProvider m_dataProvider;

public:
    IDailyChallengeAppStateSender& AppStateSender;
    ui::IWindowsManager& Windows; ///< the module's own
    native_bridge::IVellAppController& App;
    DailyChallengeDataController Data;
    DailyChallengeCalendarDataController Calendar;
    DailyPackages Packages;
    DailyChallengeBackendApi Api;
    DailyChallengeResourceManager Resources;
    DailyChallengeCupsProvider Cups;
    DailyChallengePlayButtonContentSettings PlayButtonContent;
    IDailyChallengeLevelPreviewProvider* LevelPreviews;                ///< null for a game with stars
    engine::ObjectRef<core::CoreDeviceOrientationManager> Orientation; ///< empty where nobody minds

private:
    DailyChallengeAwardsManager m_awards;
    std::shared_ptr<const sound::SoundEngineSettings> m_sounds;
    ShowCalendarPlacement m_actualPlacement = ShowCalendarPlacement::banner;
    engine::DateTime m_lastRequestedLevelDate;
    engine::Subscriptions m_subscriptions;
    engine::RoutineHandle m_dateCheck;
};

} // namespace modules::daily_challenge
