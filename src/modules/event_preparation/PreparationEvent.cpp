#include "modules/event_preparation/PreparationEvent.h"

#include "core/VTime.h"
#include "core/extensions/DateTimeExt.h"
#include "modules/event_preparation/EventPreparationAnalytics.h"
#include "modules/event_preparation/EventPreparationController.h"

namespace modules::event_preparation
{

using events_core::EventPlayRequest, events_core::EventsCoreAnalytics;

namespace
{

/// After an event's end; then the player needn't hear of it any more.
constexpr double SecondsToAutoFinish = 2880 * 60;

} // namespace

PreparationEvent::File PreparationEvent::OpenFile(
    const EventPreparationController& controller, std::uint32_t eventId)
{
    return {controller.Files(), fmt::format("events/{}", eventId), "EventPersistantData",
        EventPreparationAnalytics::Module()};
}

PreparationEvent::PreparationEvent(EventPreparationController& controller, MasterConfigEvent config)
    : m_controller(controller), m_config(std::move(config)),
      m_analyticsMeta{
          m_config.Meta.AnalyticsId, m_config.Meta.EventId, Constants::EventTypeName, Constants::Version},
      m_data(OpenFile(controller, EventId())),
      Onboarding(m_analyticsMeta, Data().OnboardingValue,
          [this](std::uint32_t value) { m_data.Set<&EventPersistantData::OnboardingValue>(value); }),
      Packages(*this, controller, m_config.Packages)
{
}

events_core::EventKey PreparationEvent::Key() const
{
    return {Constants::EventTypeId, EventId()};
}

void PreparationEvent::InitState()
{
    const auto self = shared_from_this();
    if (Has(PreparationEventFlags::IsWin))
        ClaimAwards(); // the program may have ended before they were stored
    UpdateState();
    if (State() != PreparationEventState::New) return;

    EventPreparationAnalytics::EventStateChanged(*this);
    SetState(PreparationEventState::Wait);
}

void PreparationEvent::SetState(PreparationEventState state, bool isAutoFinishedByTime)
{
    if (state == State() || IsGone(State())) return;

    const auto self = shared_from_this();
    if (IsGone(state))
        m_data.Data.State = state; // the file goes: one that says so would be in the way of a second life
    else
        m_data.Set<&EventPersistantData::State>(state);
    EventPreparationAnalytics::EventStateChanged(*this, isAutoFinishedByTime);
    m_stateChanged.Raise(state);
    if (State() == state) UpdateState();
}

void PreparationEvent::UpdateState()
{
    m_startConditions.Abort();
    m_finish.Stop();
    m_autoFinish.Stop();
    switch (State())
    {
        using enum PreparationEventState;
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

void PreparationEvent::Remove()
{
    m_controller.Banner.RequestHideBanner(*this);
    m_data.Data.AdditionalFlags |= std::uint64_t(PreparationEventFlags::IsBannerHidden);
    for (const auto source : {EventPackageType::Banner, EventPackageType::Resources})
    {
        RemoveThemesAndSounds(source);
        RemoveLocalization(source);
    }
    Packages.Clear();
    m_data.Remove();
}

void PreparationEvent::OnSessionStateChanged(native_bridge::VellSessionState state)
{
    using native_bridge::VellSessionState;
    const bool isNewSession = state == VellSessionState::started || state == VellSessionState::merged;
    if (isNewSession && State() == PreparationEventState::Active) TrackFinish();
}

void PreparationEvent::MergeFromEvent(const MasterConfigEvent& config)
{
    const auto earlier = std::exchange(m_config, config).Meta;
    if (earlier == config.Meta) return;

    if (State() == PreparationEventState::Wait) return WaitForStart();
    if (State() != PreparationEventState::Active) return;
    m_data.Set<&EventPersistantData::FinishTime>(
        Data().FinishTime + config.Meta.DurationSec - earlier.DurationSec);
    TrackFinish();
}

void PreparationEvent::WaitForStart()
{
    m_startConditions.Start(m_controller.Core().StartConditions.GetConditions(m_config.Meta.StartConditions),
        [this] { OnReached(); });
}

void PreparationEvent::OnReached()
{
    if (State() != PreparationEventState::Wait) return;

    const auto self = shared_from_this();
    const auto start = m_startConditions.TryGetStartDate().value_or(core::VTime::Now());
    EventPersistantData& data = m_data.Data;
    data.StartTime = core::ToUnixTimestamp(start);
    data.FinishTime = data.StartTime + m_config.Meta.DurationSec;
    data.ContentSegment = m_controller.Core().Client.GetSegment();
    m_data.Save();
    m_isSkipped = IsFinishedByTime();
    Packages.TrySetBalance();
    SetState(PreparationEventState::Active);
    for (const auto& award : m_config.Awards)
        m_controller.Core().Awards.CacheAward(award.AwardId);
}

void PreparationEvent::TrackFinish()
{
    m_finish.Start(FinishDate(),
        [this]
        {
            const auto self = shared_from_this();
            if (IsAutoFinishedByTime()) return FinishEvent(true);

            SetState(PreparationEventState::Finished);
            m_controller.Core().PublicUi.RequestShowPopup();
        });
}

void PreparationEvent::TrackAutoFinish()
{
    m_autoFinish.Start(FinishDate().AddSeconds(SecondsToAutoFinish), [this] { FinishEvent(false); });
}

engine::DateTime PreparationEvent::FinishDate() const
{
    return core::FromUnixTimestamp(Data().FinishTime);
}

bool PreparationEvent::IsFinishedByTime() const
{
    return Data().StartTime != Data().FinishTime && FinishDate() <= core::VTime::Now();
}

bool PreparationEvent::IsAutoFinishedByTime() const
{
    return Data().StartTime != Data().FinishTime &&
           FinishDate().AddSeconds(SecondsToAutoFinish) < core::VTime::Now();
}

void PreparationEvent::FinishEvent(bool isAutoFinishedByTime)
{
    if (IsGone(State())) return;

    const auto self = shared_from_this();
    const char* reason = IsSkipped() ? "skipped" : Has(PreparationEventFlags::IsWin) ? "win" : "time";
    const std::uint32_t stage = Stage();
    SetState(PreparationEventState::Disappeared, isAutoFinishedByTime);
    EventsCoreAnalytics::EventFinish(m_analyticsMeta, reason, Data().ContentSegment, stage);
}

void PreparationEvent::SetFlag(PreparationEventFlags flag, bool isSet)
{
    const std::uint64_t others = Data().AdditionalFlags & ~std::uint64_t(flag);
    m_data.Set<&EventPersistantData::AdditionalFlags>(isSet ? others | std::uint64_t(flag) : others);
}

std::size_t PreparationEvent::SegmentIndex() const
{
    return Data().ContentSegment < Packages.Balance().SegmentsBalance.size() ? Data().ContentSegment : 0;
}

const SegmentBalance* PreparationEvent::Segment() const
{
    return Packages.HasBalance() ? &Packages.Balance().SegmentsBalance[SegmentIndex()] : nullptr;
}

int PreparationEvent::CurrentLevelIndex()
{
    const SegmentBalance* segment = Segment();
    if (Data().CurrentLevelIndex >= 0 || !segment) return std::max(Data().CurrentLevelIndex, 0);

    // Records of earlier versions know a level by its id alone. One that has gone begins anew.
    const int found = segment->GetLevelIndexById(Data().CurrentLevelId);
    SetCurrentLevel(std::max(found, 0), found < 0 ? 0 : Data().CurrentLevelProgress);
    return Data().CurrentLevelIndex;
}

void PreparationEvent::SetCurrentLevel(int index, float progress)
{
    const LevelBalance* level = Segment() ? Segment()->FindLevel(index) : nullptr;
    m_data.Data.CurrentLevelIndex = index;
    m_data.Data.CurrentLevelId = level ? level->LevelId : std::string();
    m_data.Data.CurrentLevelProgress = progress;
    m_data.Save();
}

int PreparationEvent::LastAwardedLevelIndex()
{
    if (Data().LastAwardedLevelIndex < 0 && Segment())
        m_data.Set<&EventPersistantData::LastAwardedLevelIndex>(
            Segment()->GetLevelIndexById(Data().LastAwardedLevelId));
    return Data().LastAwardedLevelIndex;
}

void PreparationEvent::SetLastAwardedLevel(int index)
{
    const LevelBalance* level = Segment() ? Segment()->FindLevel(index) : nullptr;
    m_data.Data.LastAwardedLevelIndex = index;
    m_data.Data.LastAwardedLevelId = level ? level->LevelId : std::string();
    m_data.Save();
}

std::uint32_t PreparationEvent::Stage()
{
    const SegmentBalance* segment = Segment();
    const auto stage = segment ? segment->GetRewardInfoByLevelIndex(CurrentLevelIndex()) : std::nullopt;
    return stage ? std::uint32_t(stage->Index + 1) : 1;
}

void PreparationEvent::RequestLevel(engine::Object& playButton)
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

bool PreparationEvent::IsCurrentLevel(const EventPlayRequest& request)
{
    return !PlaysAnyLevel() && !Has(PreparationEventFlags::IsWin) && CurrentLevelIndex() >= 0 &&
           request.LevelId == Data().CurrentLevelId;
}

void PreparationEvent::EventLevelStarted(const EventPlayRequest& request)
{
    if (PlaysAnyLevel()) return;

    EventsCoreAnalytics::LevelStart(request, m_analyticsMeta, Data().ContentSegment, Stage());
    Onboarding.LevelStarted();
}

void PreparationEvent::EventLevelProgressChanged(const EventPlayRequest& request, float progress)
{
    if (IsCurrentLevel(request)) SetCurrentLevel(CurrentLevelIndex(), progress);
}

void PreparationEvent::EventLevelCompleted(const EventPlayRequest& request)
{
    if (IsCurrentLevel(request)) LevelCompleted();
}

void PreparationEvent::AnyLevelStarted()
{
    if (PlaysAnyLevel()) Onboarding.LevelStarted();
}

void PreparationEvent::AnyLevelCompleted()
{
    if (PlaysAnyLevel()) LevelCompleted();
}

void PreparationEvent::LevelCompleted()
{
    const SegmentBalance* segment = Segment();
    const int index = CurrentLevelIndex();
    const LevelBalance* level = segment ? segment->FindLevel(index) : nullptr;
    if (!level || Has(PreparationEventFlags::IsWin)) return;

    const auto self = shared_from_this();
    Onboarding.LevelFinished();
    SetFlag(PreparationEventFlags::NeedWidgetAnimation, true);
    if (level->HasReward()) EventPreparationAnalytics::StageFinish(*this, Stage(), index + 1);
    if (index + 1 < segment->LevelCount()) return SetCurrentLevel(index + 1, 0);

    m_data.Data.AdditionalFlags |= std::uint64_t(PreparationEventFlags::IsWin);
    if (State() == PreparationEventState::Finished)
        m_data.Save();
    else
        SetState(PreparationEventState::Completed); // writes both, or neither
    ClaimAwards();
    for (const auto& award : m_config.Awards)
        EventsCoreAnalytics::RewardClaim(m_analyticsMeta, Data().ContentSegment,
            EventPreparationAnalytics::SecondsSinceStart(*this), {{"award", award.AwardId}});
}

void PreparationEvent::ClaimAwards()
{
    if (Has(PreparationEventFlags::AreAwardsStored)) return;
    for (const auto& award : m_config.Awards)
        m_controller.Core().Awards.ClaimAward(award.AwardId, true);
    SetFlag(PreparationEventFlags::AreAwardsStored, true);
}

std::optional<FinishEventMode> PreparationEvent::FinishMode() const
{
    return Packages.HasBalance() ? std::optional(Packages.Balance().FinishEventMode) : std::nullopt;
}

bool PreparationEvent::TryShowWinPopup(OnClosed onClosed)
{
    const auto mode = FinishMode();
    if (!mode || !Has(PreparationEventFlags::IsWin)) return false;

    if (!Data().IsFinishScreenShown) return m_controller.Ui.OpenFinishPopup(*this, true, std::move(onClosed));
    if (mode == FinishEventMode::Default) FinishEvent(false);
    return false;
}

bool PreparationEvent::TryShowLosePopup(OnClosed onClosed)
{
    if (State() != PreparationEventState::Finished) return false;

    const bool isDue =
        !Data().IsFinishScreenShown && IsFinishedByTime() && !IsAutoFinishedByTime() && Data().IsBannerShown;
    if (isDue && m_controller.Ui.OpenFinishPopup(*this, false, std::move(onClosed))) return true;
    FinishEvent(false);
    return false;
}

void PreparationEvent::FinishPopupOpened(bool isWinPopup)
{
    SetFinishScreenShown();
    if (!isWinPopup || FinishMode() != FinishEventMode::ByTime)
        SetFlag(PreparationEventFlags::IsBannerHidden, true);
}

void PreparationEvent::FinishPopupClosed(bool isWinPopup)
{
    if (!isWinPopup || FinishMode() != FinishEventMode::ByTime) FinishEvent(false);
}

bool PreparationEvent::CanShowBanner() const
{
    if (IsAutoFinishedByTime() || Has(PreparationEventFlags::IsBannerHidden)) return false;

    using enum PreparationEventState;
    if (State() == Finished)
        return Data().IsBannerShown && Packages.IsPackageDownloaded(EventPackageType::Resources);
    return State() == Active || State() == Completed;
}

void PreparationEvent::SetBannerShown(const std::string& bannerType)
{
    if (Data().IsBannerShown) return;

    m_data.Set<&EventPersistantData::IsBannerShown>(true);
    if (!IsSkipped()) EventsCoreAnalytics::EventStart(m_analyticsMeta, Data().ContentSegment);
    using enum events_core::EventShowState;
    EventsCoreAnalytics::ShowBanner(Packages.AreResourcesAndLevelsLoaded() ? ready : loading, m_analyticsMeta,
        Data().ContentSegment, bannerType);
}

void PreparationEvent::AddThemes(EventPackageType source, const events_core::EventThemesProvider& themes)
{
    if (m_themes.insert(source).second)
        m_controller.Core().Themes.AddThemesProvider(Key(), std::uint32_t(source), themes);
}

void PreparationEvent::AddLocalization(EventPackageType source, const localization::LocalizationFiles& files)
{
    if (m_localization.insert(source).second)
        m_controller.Core().Localization.TryAddLocalizationEvent(
            Key(), std::string(engine::NameOf(source)), files);
}

void PreparationEvent::AddSettings(EventPackageType source, const PackageSettings& settings)
{
    if (settings.Themes) AddThemes(source, *settings.Themes);
    if (settings.Localization) AddLocalization(source, *settings.Localization);
    if (settings.Sounds && m_sounds.insert(source).second)
        m_controller.Sounds.AddSettings(EventId(), source, *settings.Sounds);
}

void PreparationEvent::RemoveThemesAndSounds(EventPackageType source)
{
    if (m_themes.erase(source) > 0)
        m_controller.Core().Themes.RemoveThemesProvider(Key(), std::uint32_t(source));
    if (m_sounds.erase(source) > 0) m_controller.Sounds.RemoveSettings(EventId(), source);
}

void PreparationEvent::RemoveLocalization(EventPackageType source)
{
    if (m_localization.erase(source) > 0)
        m_controller.Core().Localization.RemoveLocalizationEvent(Key(), std::string(engine::NameOf(source)));
}

} // namespace modules::event_preparation
