#pragma once

#include "modules/common/DateTimer.h"
#include "modules/events_core/CommonEventOnboardingController.h"
#include "modules/events_core/SubControllerStartConditions.h"
#include "modules/holidays/PackagesController.h"

#include <set>

namespace modules::holidays
{

/// One holiday, as this player lives it. It may be over after any call, also while it begins: whoever holds
/// it finds it in its last state then, and nothing is written of it any more.
class Holiday : public std::enable_shared_from_this<Holiday>
{
public:
    using OnClosed = std::function<void()>;

    using File = events_core::CommonEventDataProvider<EventPersistantData>;
    static File OpenFile(const HolidayController& controller, std::uint32_t eventId);

    Holiday(HolidayController& controller, MasterConfigEvent config);

    /// Once: it goes on where it was.
    void InitState();
    void MergeFromEvent(const MasterConfigEvent& config);
    void OnSessionStateChanged(native_bridge::VellSessionState state);

    const MasterConfigEvent& Config() const { return m_config; }
    std::uint32_t EventId() const { return m_config.Meta.EventId; }
    events_core::EventKey Key() const;
    const events_core::AnalyticsEventMeta& AnalyticsMeta() const { return m_analyticsMeta; }
    const EventPersistantData& Data() const { return m_data.Data; }

    HolidayState State() const { return Data().State; }
    void SetState(HolidayState state, bool isAutoFinishedByTime = false);
    engine::EventSource<HolidayState>& StateChanged() { return m_stateChanged; }
    bool Has(HolidayFlags flag) const { return Data().Has(flag); }
    void SetFlag(HolidayFlags flag, bool isSet);
    void SetFinishScreenShown() { m_data.Set<&EventPersistantData::IsFinishScreenShown>(true); }
    void SetEventScreenShown() { m_data.Set<&EventPersistantData::IsEventScreenShown>(true); }

    /// It was over when it began.
    bool IsSkipped() const { return m_isSkipped; }
    engine::DateTime FinishDate() const;
    bool IsFinishedByTime() const;
    /// So long ago that the player needn't hear of it.
    bool IsAutoFinishedByTime() const;
    /// For good.
    void FinishEvent(bool isAutoFinishedByTime);

    // Levels count from 0; one that is won leads to the next, but the last stays the current one.

    /// Of the levels; the first where the player's own is missing.
    std::size_t SegmentIndex() const;
    /// The player's levels. Null until they have come.
    const SegmentBalance* Segment() const;
    int CurrentLevelIndex();
    void SetCurrentLevel(int index, float progress);
    /// Whose reward the player has seen; -1 for none.
    int LastAwardedLevelIndex();
    void SetLastAwardedLevel(int index);
    /// For the statistics, from 1.
    std::uint32_t Stage();

    /// Asks the game to play the current level.
    void RequestLevel(engine::Object& playButton);
    void EventLevelStarted(const events_core::EventPlayRequest& request);
    void EventLevelProgressChanged(const events_core::EventPlayRequest& request, float progress);
    void EventLevelCompleted(const events_core::EventPlayRequest& request);
    bool PlaysAnyLevel() const { return Packages.Balance().LevelsMode == LevelsMode::AnyLevel; }
    // A game that is no level of an event.
    void AnyLevelStarted();
    void AnyLevelCompleted();
    /// The current one, in any way.
    void LevelCompleted();

    // How it ended. True when a pop-up tells it.

    bool TryShowWinPopup(OnClosed onClosed);
    bool TryShowLosePopup(OnClosed onClosed);
    void FinishPopupOpened(bool isWinPopup);
    void FinishPopupClosed(bool isWinPopup);

    bool CanShowBanner() const;
    void SetBannerShown(const std::string& bannerType);

    // What a package brings along. Adding it again changes nothing.

    void AddThemes(EventPackageType source, const events_core::EventThemesProvider& themes);
    void AddLocalization(EventPackageType source, const localization::LocalizationFiles& files);
    void AddSettings(EventPackageType source, const PackageSettings& settings);
    void RemoveThemesAndSounds(EventPackageType source);
    void RemoveLocalization(EventPackageType source);
    bool HasThemes(EventPackageType source) const { return m_themes.contains(source); }
    bool HasLocalization(EventPackageType source) const { return m_localization.contains(source); }

private:
    /// None as long as there are no levels.
    std::optional<FinishEventMode> FinishMode() const;
    /// Not one that was won before, and is played again.
    bool IsCurrentLevel(const events_core::EventPlayRequest& request);

    /// Each counts once, however often it is claimed.
    void ClaimAwards();
    void UpdateState();
    void WaitForStart();
    void OnReached();
    void TrackFinish();
    void TrackAutoFinish();
    void Remove();

    HolidayController& m_controller;
    MasterConfigEvent m_config;
    events_core::AnalyticsEventMeta m_analyticsMeta;
    File m_data;
    common::StartConditions m_startConditions;
    common::DateTimer m_finish;
    common::DateTimer m_autoFinish;
    std::set<EventPackageType> m_themes, m_localization, m_sounds;
    bool m_isSkipped = false;
    engine::Event<Holiday, HolidayState> m_stateChanged;

public:
    events_core::CommonEventOnboardingController Onboarding;
    PackagesController Packages;
};

} // namespace modules::holidays
