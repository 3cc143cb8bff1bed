#include "modules/holidays/Holiday.h"

#include "core/VTime.h"
#include "core/extensions/DateTimeExt.h"
#include "modules/holidays/HolidayAnalytics.h"
#include "modules/holidays/HolidayController.h"

namespace modules::holidays
{

using events_core::EventPlayRequest, events_core::EventsCoreAnalytics;

namespace
{

/// After an event's end; then the player needn't hear of it any more.
constexpr double SecondsToAutoFinish = 2880 * 60;

} // namespace

Holiday::File Holiday::OpenFile(const HolidayController& controller, std::uint32_t eventId)
{
    return {controller.Files(), fmt::format("events/{}", eventId),
        "Vellmont.Event.Preparation.EventPersistantData", HolidayAnalytics::Module()};
}

Holiday::Holiday(HolidayController& controller, MasterConfigEvent config)
    : m_controller(controller), m_config(std::move(config)),
      m_analyticsMeta{
          m_config.Meta.AnalyticsId, m_config.Meta.EventId, Constants::EventTypeName, Constants::Version},
      m_data(OpenFile(controller, EventId())),
      Onboarding(m_analyticsMeta, Data().OnboardingValue,
          [this](std::uint32_t value) { m_data.Set<&EventPersistantData::OnboardingValue>(value); }),
      Packages(*this, controller, m_config.Packages)
{
}

events_core::EventKey Holiday::Key() const
{
    return {Constants::EventTypeId, EventId()};
}

void Holiday::InitState()
{
    const auto self = shared_from_this();
    if (Has(HolidayFlags::IsWin)) ClaimAwards(); // the program may have ended before they were stored
    UpdateState();
    if (State() != HolidayState::New) return;

    HolidayAnalytics::EventStateChanged(*this);
    SetState(HolidayState::Wait);
}

void Holiday::SetState(HolidayState state, bool isAutoFinishedByTime)
{
    if (state == State() || IsGone(State())) return;

    const auto self = shared_from_this();
    if (IsGone(state))
        m_data.Data.State = state; // the file goes: one that says so would be in the way of a second life
    else
        m_data.Set<&EventPersistantData::State>(state);
    HolidayAnalytics::EventStateChanged(*this, isAutoFinishedByTime);
    m_stateChanged.Raise(state);
    if (State() == state) UpdateState();
}

void Holiday::UpdateState()
{
    m_startConditions.Abort();
    m_finish.Stop();
    m_autoFinish.Stop();
    switch (State())
    {
        using enum HolidayState;
    case New:
        return m_controller.Banner.RequestHideBanner(*this);
    case Wait:
        m_controller.Banner.RequestHideBanner(*this);
        return WaitForStart();
    case Active:
        TrackFinish();
        return m_controller.Banner.RequestShowBanner(*this);
    case Completed:
        return TrackFinish();
    case Finished:
        return TrackAutoFinish();
    case Disappeared:
    case DisappearedFromConfig:
        return Remove();
    }
}

void Holiday::Remove()
{
    m_controller.Banner.RequestHideBanner(*this);
    m_data.Data.AdditionalFlags |= std::uint64_t(HolidayFlags::IsBannerHidden);
    for (const auto source : {EventPackageType::Banner, EventPackageType::Resources})
    {
        RemoveThemesAndSounds(source);
        RemoveLocalization(source);
    }
    // One wrong list costs nobody what was won: it is there until the holiday's own end.
    const bool hasBegun = Data().StartTime != Data().FinishTime;
    const bool mayComeBack =
        State() == HolidayState::DisappearedFromConfig && hasBegun && !IsFinishedByTime();
    Packages.Clear(mayComeBack);
    mayComeBack ? m_data.Close() : m_data.Remove();
}

void Holiday::OnSessionStateChanged(native_bridge::VellSessionState state)
{
    using native_bridge::VellSessionState;
    m_data.SaveAgain();
    Packages.SaveAgain();
    const bool isNewSession = state == VellSessionState::started || state == VellSessionState::merged;
    if (isNewSession && State() == HolidayState::Active) TrackFinish();
}

void Holiday::MergeFromEvent(const MasterConfigEvent& config)
{
    const auto earlier = std::exchange(m_config, config).Meta;
    if (earlier == config.Meta) return;

    if (State() == HolidayState::Wait) return WaitForStart();
    if (State() != HolidayState::Active) return;
    m_data.Set<&EventPersistantData::FinishTime>(
        Data().FinishTime + config.Meta.DurationSec - earlier.DurationSec);
    TrackFinish();
}

void Holiday::WaitForStart()
{
    m_startConditions.Start(m_controller.Core().StartConditions.GetConditions(m_config.Meta.StartConditions),
        [this] { OnReached(); });
}

void Holiday::OnReached()
{
    if (State() != HolidayState::Wait) return;

    const auto self = shared_from_this();
    const auto start = m_startConditions.TryGetStartDate().value_or(core::VTime::Now());
    EventPersistantData& data = m_data.Data;
    data.StartTime = core::ToUnixTimestamp(start);
    data.FinishTime = data.StartTime + m_config.Meta.DurationSec;
    data.ContentSegment = m_controller.Core().Client.GetSegment();
    m_data.Save();
    m_isSkipped = IsFinishedByTime();
    Packages.TrySetBalance();
    SetState(HolidayState::Active);
    for (const auto& award : m_config.Awards)
        m_controller.Core().Awards.CacheAward(award.AwardId);
}

void Holiday::TrackFinish()
{
    m_finish.Start(FinishDate(),
        [this]
        {
            const auto self = shared_from_this();
            if (IsAutoFinishedByTime()) return FinishEvent(true);

            SetState(HolidayState::Finished);
            m_controller.Core().PublicUi.RequestShowPopup();
        });
}

void Holiday::TrackAutoFinish()
{
    m_autoFinish.Start(FinishDate().AddSeconds(SecondsToAutoFinish), [this] { FinishEvent(false); });
}

engine::DateTime Holiday::FinishDate() const
{
    return core::FromUnixTimestamp(Data().FinishTime);
}

bool Holiday::IsFinishedByTime() const
{
    return Data().StartTime != Data().FinishTime && FinishDate() <= core::VTime::Now();
}

bool Holiday::IsAutoFinishedByTime() const
{
    return Data().StartTime != Data().FinishTime &&
           FinishDate().AddSeconds(SecondsToAutoFinish) < core::VTime::Now();
}

void Holiday::FinishEvent(bool isAutoFinishedByTime)
{
    if (IsGone(State())) return;

    const auto self = shared_from_this();
    const char* reason = IsSkipped() ? "skipped" : Has(HolidayFlags::IsWin) ? "win" : "time";
    const std::uint32_t stage = Stage();
    SetState(HolidayState::Disappeared, isAutoFinishedByTime);
    EventsCoreAnalytics::EventFinish(m_analyticsMeta, reason, Data().ContentSegment, stage);
}

void Holiday::SetFlag(HolidayFlags flag, bool isSet)
{
    const std::uint64_t others = Data().AdditionalFlags & ~std::uint64_t(flag);
    m_data.Set<&EventPersistantData::AdditionalFlags>(isSet ? others | std::uint64_t(flag) : others);
}

std::size_t Holiday::SegmentIndex() const
{
    return Data().ContentSegment < Packages.Balance().SegmentsBalance.size() ? Data().ContentSegment : 0;
}

const SegmentBalance* Holiday::Segment() const
{
    return Packages.HasBalance() ? &Packages.Balance().SegmentsBalance[SegmentIndex()] : nullptr;
}

int Holiday::CurrentLevelIndex()
{
    const SegmentBalance* segment = Segment();
    if (Data().CurrentLevelIndex >= 0 || !segment) return std::max(Data().CurrentLevelIndex, 0);

    // Records of earlier versions know a level by its id alone. One that has gone begins anew.
    const int found = segment->GetLevelIndexById(Data().CurrentLevelId);
    SetCurrentLevel(std::max(found, 0), found < 0 ? 0 : Data().CurrentLevelProgress);
    return Data().CurrentLevelIndex;
}

void Holiday::SetCurrentLevel(int index, float progress)
{
    const LevelBalance* level = Segment() ? Segment()->FindLevel(index) : nullptr;
    m_data.Data.CurrentLevelIndex = index;
    m_data.Data.CurrentLevelId = level ? level->LevelId : std::string();
    m_data.Data.CurrentLevelProgress = progress;
    m_data.Save();
}

int Holiday::LastAwardedLevelIndex()
{
    if (Data().LastAwardedLevelIndex < 0 && Segment())
        m_data.Set<&EventPersistantData::LastAwardedLevelIndex>(
            Segment()->GetLevelIndexById(Data().LastAwardedLevelId));
    return Data().LastAwardedLevelIndex;
}

void Holiday::SetLastAwardedLevel(int index)
{
    const LevelBalance* level = Segment() ? Segment()->FindLevel(index) : nullptr;
    m_data.Data.LastAwardedLevelIndex = index;
    m_data.Data.LastAwardedLevelId = level ? level->LevelId : std::string();
    m_data.Save();
}

std::uint32_t Holiday::Stage()
{
    const SegmentBalance* segment = Segment();
    const auto stage = segment ? segment->GetRewardInfoByLevelIndex(CurrentLevelIndex()) : std::nullopt;
    return stage ? std::uint32_t(stage->Index + 1) : 1;
}

void Holiday::RequestLevel(engine::Object& playButton)
{
    EventPlayRequest request;
    static_cast<events_core::EventKey&>(request) = Key();
    request.EventAnalyticsId = m_config.Meta.AnalyticsId;
    request.Segment = Data().ContentSegment;
    request.PlayButton = engine::ObjectRef(playButton);
    if (PlaysAnyLevel())
    {
        request.LevelMode = events_core::EventLevelMode::Any;
        return m_controller.Levels.RequestLevel(request);
    }

    const int index = CurrentLevelIndex();
    const LevelBalance* level = Segment() ? Segment()->FindLevel(index) : nullptr;
    if (!level) return;
    request.LevelId = level->LevelId;
    request.LevelNum = std::uint32_t(index + 1);
    request.Difficulty = level->Difficulty;
    request.Progress = Data().CurrentLevelProgress;
    m_controller.Levels.RequestLevel(request);
}

bool Holiday::IsCurrentLevel(const EventPlayRequest& request)
{
    return !PlaysAnyLevel() && !Has(HolidayFlags::IsWin) && CurrentLevelIndex() >= 0 &&
           request.LevelId == Data().CurrentLevelId;
}

void Holiday::EventLevelStarted(const EventPlayRequest& request)
{
    if (PlaysAnyLevel()) return;

    EventsCoreAnalytics::LevelStart(request, m_analyticsMeta, Data().ContentSegment, Stage());
    Onboarding.LevelStarted();
}

void Holiday::EventLevelProgressChanged(const EventPlayRequest& request, float progress)
{
    if (IsCurrentLevel(request)) SetCurrentLevel(CurrentLevelIndex(), progress);
}

void Holiday::EventLevelCompleted(const EventPlayRequest& request)
{
    if (IsCurrentLevel(request)) LevelCompleted();
}

void Holiday::AnyLevelStarted()
{
    if (PlaysAnyLevel()) Onboarding.LevelStarted();
}

void Holiday::AnyLevelCompleted()
{
    if (PlaysAnyLevel()) LevelCompleted();
}

void Holiday::LevelCompleted()
{
    const SegmentBalance* segment = Segment();
    const int index = CurrentLevelIndex();
    const LevelBalance* level = segment ? segment->FindLevel(index) : nullptr;
    if (!level || Has(HolidayFlags::IsWin)) return;

    const auto self = shared_from_this();
    Onboarding.LevelFinished();
    SetFlag(HolidayFlags::NeedWidgetAnimation, true);
    if (level->HasReward()) HolidayAnalytics::StageFinish(*this, Stage(), index + 1);
    if (index + 1 < segment->LevelCount()) return SetCurrentLevel(index + 1, 0);

    m_data.Data.AdditionalFlags |= std::uint64_t(HolidayFlags::IsWin);
    if (State() == HolidayState::Finished)
        m_data.Save();
    else
        SetState(HolidayState::Completed); // writes both, or neither
    ClaimAwards();
    for (const auto& award : m_config.Awards)
        EventsCoreAnalytics::RewardClaim(m_analyticsMeta, Data().ContentSegment,
            HolidayAnalytics::SecondsSinceStart(*this), {{"award", award.AwardId}});
}

void Holiday::ClaimAwards()
{
    for (const auto& award : m_config.Awards)
        m_controller.Core().Awards.ClaimAward(award.AwardId);
}

std::optional<FinishEventMode> Holiday::FinishMode() const
{
    return Packages.HasBalance() ? std::optional(Packages.Balance().FinishEventMode) : std::nullopt;
}

bool Holiday::TryShowWinPopup(OnClosed onClosed)
{
    const auto mode = FinishMode();
    if (!mode || !Has(HolidayFlags::IsWin)) return false;

    if (!Data().IsFinishScreenShown) return m_controller.Ui.OpenFinishPopup(*this, true, std::move(onClosed));
    if (mode == FinishEventMode::Default) FinishEvent(false);
    return false;
}

bool Holiday::TryShowLosePopup(OnClosed onClosed)
{
    if (State() != HolidayState::Finished) return false;

    const bool isDue =
        !Data().IsFinishScreenShown && IsFinishedByTime() && !IsAutoFinishedByTime() && Data().IsBannerShown;
    if (isDue && m_controller.Ui.OpenFinishPopup(*this, false, std::move(onClosed))) return true;
    FinishEvent(false);
    return false;
}

void Holiday::FinishPopupOpened(bool isWinPopup)
{
    SetFinishScreenShown();
    if (!isWinPopup || FinishMode() != FinishEventMode::ByTime) SetFlag(HolidayFlags::IsBannerHidden, true);
}

void Holiday::FinishPopupClosed(bool isWinPopup)
{
    if (!isWinPopup || FinishMode() != FinishEventMode::ByTime) FinishEvent(false);
}

bool Holiday::CanShowBanner() const
{
    if (IsAutoFinishedByTime() || Has(HolidayFlags::IsBannerHidden)) return false;

    using enum HolidayState;
    if (State() == Finished)
        return Data().IsBannerShown && Packages.IsPackageDownloaded(EventPackageType::Resources);
    return State() == Active || State() == Completed;
}

void Holiday::SetBannerShown(const std::string& bannerType)
{
    if (Data().IsBannerShown) return;

    m_data.Set<&EventPersistantData::IsBannerShown>(true);
    if (!IsSkipped()) EventsCoreAnalytics::EventStart(m_analyticsMeta, Data().ContentSegment);
    using enum events_core::EventShowState;
    EventsCoreAnalytics::ShowBanner(Packages.AreResourcesAndLevelsLoaded() ? ready : loading, m_analyticsMeta,
        Data().ContentSegment, bannerType);
}

void Holiday::AddThemes(EventPackageType source, const events_core::EventThemesProvider& themes)
{
    if (m_themes.insert(source).second)
        m_controller.Core().Themes.AddThemesProvider(Key(), std::uint32_t(source), themes);
}

void Holiday::AddLocalization(EventPackageType source, const localization::LocalizationFiles& files)
{
    if (m_localization.insert(source).second)
        m_controller.Core().Localization.TryAddLocalizationEvent(
            Key(), std::string(engine::NameOf(source)), files);
}

void Holiday::AddSettings(EventPackageType source, const PackageSettings& settings)
{
    if (settings.Themes) AddThemes(source, *settings.Themes);
    if (settings.Localization) AddLocalization(source, *settings.Localization);
    if (settings.Sounds && m_sounds.insert(source).second)
        m_controller.Sounds.AddSettings(EventId(), source, *settings.Sounds);
}

void Holiday::RemoveThemesAndSounds(EventPackageType source)
{
    if (m_themes.erase(source) > 0)
        m_controller.Core().Themes.RemoveThemesProvider(Key(), std::uint32_t(source));
    if (m_sounds.erase(source) > 0) m_controller.Sounds.RemoveSettings(EventId(), source);
}

void Holiday::RemoveLocalization(EventPackageType source)
{
    if (m_localization.erase(source) > 0)
        m_controller.Core().Localization.RemoveLocalizationEvent(Key(), std::string(engine::NameOf(source)));
}

} // namespace modules::holidays
