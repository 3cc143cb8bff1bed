#include "modules/liveops/event/LiveOpsEvent.h"

#include "core/VTime.h"
#include "core/extensions/DateTimeExt.h"
#include "core/pvr/PVRTextureLoader.h"
#include "engine/draw/Texture.h"
#include "modules/common/BannerType.h"
#include "modules/liveops/LiveOpsConstants.h"
#include "net/qpx/OptimizedSingleResourceQpxPackageParser.h"

namespace modules::liveops
{

namespace
{

using persistence::Outcome;
using Progress = LiveOpsEventProgress;
using PackageReader = net::OptimizedSingleResourceQpxPackageParser;

engine::DateTime DateOf(std::int64_t digits)
{
    const engine::DateTime now = core::VTime::Now();
    return digits == 0 ? now : core::FromSecondsPrecision(digits, now);
}

/// Empty where the pack has nothing for the segment.
std::string ReadSequenceText(const std::filesystem::path& levelPack, int segment)
{
    const std::string name = "LiveOpsSequence";
    const std::string segmentName = segment < 1 ? name : fmt::format("{}_{}", name, segment);
    std::string text;
    return PackageReader::TryGetString(levelPack, segmentName, text) ? text : std::string();
}

std::shared_ptr<engine::Texture> LoadTexture(const platform::Bytes& file)
{
    constexpr std::string_view PvrFile = "PVR\3";
    if (std::string_view(reinterpret_cast<const char*>(file.data()), file.size()).starts_with(PvrFile))
        return core::PVRTextureLoader::LoadIntoTexture(core::PVRImage(file));
    return engine::Texture::FromFile(std::make_shared<platform::Bytes>(file));
}

/// Stages are counted by their numbers, so these can't be just any.
bool IsUsable(const LiveOpsSequence& sequence)
{
    const int count = int(sequence.Levels.size());
    return !sequence.Levels.empty() && !sequence.Rewards.empty() &&
           std::ranges::all_of(sequence.Levels,
               [count](const LiveOpsSequenceLevel& level) { return level.S >= 0 && level.S < count; });
}

/// Those of the first segment, which `segment` is then, where it has none of its own.
Outcome ReadSequence(const std::filesystem::path& levelPack, int& segment, LiveOpsSequence& sequence)
{
    const int wanted = segment;
    std::string text = ReadSequenceText(levelPack, segment);
    if (text.empty() && segment != 0) text = ReadSequenceText(levelPack, segment = 0);
    if (text.empty()) return Outcome::Failed(fmt::format("no_segment_{}_and_0", wanted));
    if (!persistence::FromJson(text, sequence)) return Outcome::Failed("LiveOpsSequence_parsing");
    return IsUsable(sequence) ? Outcome() : Outcome::Failed("LiveOpsSequence");
}

} // namespace

LiveOpsEvent::LiveOpsEvent(LiveOpsEventConfig config, LiveOpsEventProgress progress,
    MakeConditions makeConditions, const LiveOpsEventInitializationData& shared)
    : m_config(std::move(config)), m_progress(std::move(progress)),
      m_makeConditions(std::move(makeConditions)), m_shared(shared),
      m_stages(m_config.seasonal_type, m_config.id, shared.Progress),
      m_packages(m_config, shared.Packages, std::string(common::BannerType),
          {[this] { return ValidateLevels(); },
              [this](LiveOpsResourceType type)
              {
                  const auto self = shared_from_this();
                  m_shared.Listener.OnPackageValidated(*this, type);
                  TryStartAndShowEvent();
              },
              [this](LiveOpsResourceType type) { m_shared.Listener.OnPackageDamaged(*this, type); }})
{
    for (const std::uint32_t award : GetAwards())
        m_shared.Awards.CacheAward(award);
}

std::optional<platform::Bytes> LiveOpsEvent::GetLevelBytes(std::string_view name) const
{
    const auto path = m_shared.Packages.GetPath(m_levelsFile);
    platform::Bytes bytes;
    return PackageReader::TryGetBytes(path, name, bytes) ? std::optional(std::move(bytes)) : std::nullopt;
}

std::optional<engine::Sprite> LiveOpsEvent::GetSpriteFromLevelsPack(const std::string& name) const
{
    constexpr float PixelsPerUnit = 2;
    const engine::Sprite::Description description{.Name = name, .PixelsPerUnit = PixelsPerUnit};
    std::weak_ptr<engine::Texture>& known = m_levelPictures[name];
    if (auto picture = known.lock(); picture && !picture->IsDestroyed())
        return engine::Sprite(std::move(picture), description);

    const auto file = GetLevelBytes(name);
    if (!file) return {};
    try
    {
        const auto picture = LoadTexture(*file);
        known = picture;
        return engine::Sprite(picture, description);
    }
    catch (const std::exception& error)
    {
        engine::LogWarning(fmt::format("[liveops] {}: {}", name, error.what()));
        return {};
    }
}

std::vector<std::uint32_t> LiveOpsEvent::GetAwards() const
{
    std::vector<std::uint32_t> awards;
    for (const LiveOpsCustomAwardItemMeta& award : *m_config.custom_awards->awards)
        awards.push_back(award.external_id);
    return awards;
}

engine::DateTime LiveOpsEvent::StartDate() const
{
    return DateOf(m_progress.StartTimeLong);
}

engine::DateTime LiveOpsEvent::FinishDate() const
{
    return DateOf(m_progress.FinishTimeLong);
}

engine::DateTime LiveOpsEvent::GetUiFinishTime(const LiveOpsEventProgress& progress, int duration)
{
    const engine::DateTime finish = progress.FinishTimeLong != 0
                                        ? DateOf(progress.FinishTimeLong)
                                        : DateOf(progress.StartTimeLong).AddSeconds(duration);
    return finish.AddSeconds(LiveOpsConstants::ShowFinishUiTime);
}

void LiveOpsEvent::InitializeEvent()
{
    if (std::exchange(m_isInitialized, true)) return;

    const auto self = shared_from_this();
    m_packages.AllowValidation();
    TryStartAndShowEvent();
}

void LiveOpsEvent::StartChecking()
{
    if (m_isReached || std::exchange(m_isChecking, true)) return;

    const auto self = shared_from_this();
    if (State() != LiveOpsEventState::Idle) return OnStartConditionsReached();
    m_progress.Current.sessions_since_install = m_shared.App.SessionNumber();
    m_progress.Current.levels_need = m_shared.App.LevelsComplete();
    m_progress.Current.after_completing_tutorial = m_shared.App.IsTutorialComplete();
    m_conditions.Start(m_makeConditions(), [this] { OnStartConditionsReached(); });
}

void LiveOpsEvent::StopChecking()
{
    m_isChecking = false;
    m_conditions.Abort();
}

void LiveOpsEvent::OnStartConditionsReached()
{
    const auto self = shared_from_this();
    m_isReached = true;
    TryStartAndShowEvent();
    m_shared.Listener.OnConditionsReached();
}

void LiveOpsEvent::TryStartAndShowEvent()
{
    if (m_isInitialized && m_isReached && m_packages.CanShowBanner())
    {
        if (State() < LiveOpsEventState::Started)
        {
            TrySelectSegment();
            SetState(LiveOpsEventState::Started);
        }
        if (!std::exchange(m_canShowBanner, true)) m_shared.Listener.OnCanShow(*this);
        if (m_packages.IsPackagesValidAll() && !m_canShowFullUi)
        {
            SetCustomValue(Progress::WasInitialized);
            m_shared.Statistics.LiveOpsState(AnalyticsMeta(), AnalyticsEventState::state_active);
            m_canShowFullUi = true;
            m_shared.Progress.SetProgress(Id(), LiveOpsPlayedConfig{m_config});
            return m_shared.Listener.OnCanShow(*this);
        }
    }
    m_shared.Statistics.LiveOpsState(AnalyticsMeta(), AnalyticsEventState::state_wait, DescribeReadiness());
}

std::string LiveOpsEvent::DescribeReadiness() const
{
    using enum LiveOpsResourceType;
    constexpr std::pair<LiveOpsResourceType, const char*> Names[] = {
        {Banner, "banner"}, {ResourcePack, "res"}, {Localization, "local"}, {LevelsPack, "levels"}};

    std::string text = m_isInitialized ? "selected" : "";
    const auto add = [&text](const std::string& word) { text += (text.empty() ? "" : ",") + word; };
    if (m_packages.IsPackagesDownloadedAll()) add("download_all");
    for (const auto& [type, name] : Names)
        if (!m_packages.IsPackagesDownloadedAll() && m_packages.IsPackageDownloaded(type))
            add(fmt::format("download_{}", name));
    if (m_packages.IsPackagesValidAll()) add("validate_all");
    for (const auto& [type, name] : Names)
        if (!m_packages.IsPackagesValidAll() && m_packages.IsPackageValid(type))
            add(fmt::format("validate_{}", name));
    if (m_isReached) add("pass_conditions");
    return text;
}

void LiveOpsEvent::SetState(LiveOpsEventState state)
{
    if (State() == state) return;

    using Analytics = LiveOpsAnalytics;
    m_progress.State = state;
    if (state == LiveOpsEventState::Started)
        SetTimes();
    else
        Analytics::LiveopsFinish(AnalyticsMeta(), m_config.seasonal_type,
            state == LiveOpsEventState::Won ? Analytics::FinishReason::win : Analytics::FinishReason::timeout,
            m_progress.EventStage);
    SaveProgress();
    m_shared.Listener.OnEventStateChanged(*this);
}

/// An event with a date ends for all players at the same time, another one after its duration.
void LiveOpsEvent::SetTimes()
{
    const engine::DateTime start = m_config.GetStartDate().value_or(core::VTime::Now());
    m_progress.StartTimeLong = core::ToSecondsPrecision(start);
    m_progress.FinishTimeLong = core::ToSecondsPrecision(start.AddSeconds(m_config.duration));
    LiveOpsAnalytics::LiveOpsStarted(AnalyticsMeta(), m_config.seasonal_type);
    m_shared.Statistics.OnEventStarted(AnalyticsMeta(), m_progress.FinishTimeLong);
}

bool LiveOpsEvent::IsLastChance() const
{
    return !IsCustomValue(Progress::LastLevel) && core::VTime::Now() <= UiFinishTime();
}

bool LiveOpsEvent::UpdateState(bool allowFinish)
{
    if (State() != LiveOpsEventState::Started) return false;

    const auto self = shared_from_this();
    const engine::DateTime now = core::VTime::Now();
    if (m_isInitialized && m_stages.CheckWinCondition())
    {
        m_progress.ActualFinishTimeLong = core::ToSecondsPrecision(now);
        SetState(LiveOpsEventState::Won);
        return true;
    }
    const bool mayStillCount = m_isInitialized && IsLastChance() && !allowFinish;
    if (now < FinishDate() || mayStillCount) return false;

    m_progress.ActualFinishTimeLong = m_progress.FinishTimeLong;
    const bool hasWonSomething = m_progress.EventStage != 0 || m_stages.CompletePercent() != 0;
    SetState(hasWonSomething ? LiveOpsEventState::Lost : LiveOpsEventState::Missed);
    return true;
}

void LiveOpsEvent::SetLevelProgress(std::string_view levelId, float progress)
{
    const auto self = shared_from_this();
    const auto result = m_stages.SetLevelProgress(levelId, progress);
    if (!result || !result->IsComplete) return;

    m_progress.SetCustomValue(Progress::HasDoneLevels);
    if (result->IsStageFinished) LiveOpsAnalytics::LiveOpsStageFinish(AnalyticsMeta(), m_progress.EventStage);
    m_progress.EventStage = m_stages.LevelsProgress().GetOpenStage();
    if (!ApplyReward(RewardsFor::WonLevel)) SaveProgress();
    UpdateState(false);
}

std::vector<LiveOpsRewardItem_v3> LiveOpsEvent::GetAvailableRewards(int completeLevels) const
{
    std::vector<LiveOpsRewardItem_v3> rewards;
    for (const LiveOpsSequenceReward& reward : m_stages.LevelsProgress().Rewards)
        if (reward.level == completeLevels)
            if (const auto item = RewardOf(reward)) rewards.push_back(*item);
    return rewards;
}

std::optional<LiveOpsRewardItem_v3> LiveOpsEvent::RewardOf(const LiveOpsSequenceReward& reward) const
{
    if (reward.type == LiveOpsSequenceReward::Award)
    {
        const auto& awards = *m_config.custom_awards->awards;
        const auto found = std::ranges::find(awards, reward.value, &LiveOpsCustomAwardItemMeta::value);
        if (found != awards.end())
            return LiveOpsRewardItem_v3{found->external_id, LiveOpsRewardType::Medal, reward.value};
        LiveOpsAnalytics::LiveOpsHandledException("config", "reward",
            fmt::format("reward is missing in the config. event id: {}, award value: {}", Id(), reward.value),
            native_bridge::HandledExceptionReason::no_data);
        return {};
    }
    using enum LiveOpsRewardType;
    for (const auto type : {Hint, Postcard, Medal, Custom, Custom1, Custom2, Custom3, Custom4})
        if (engine::EqualsIgnoringCase(engine::NameOf(type), reward.type))
            return LiveOpsRewardItem_v3{0, type, reward.value};
    engine::LogWarning(fmt::format("[liveops] Wrong reward type. Event: {} reward: {}", Id(), reward.type));
    return {};
}

/// Newer levels may bring a medal to a place that the player has passed, or take back levels that had led to
/// one. So each medal is remembered by its number, and comes once. All else belongs to the moment of a win.
std::vector<LiveOpsRewardItem_v3> LiveOpsEvent::TakeNewRewards(RewardsFor reason)
{
    const int complete = m_stages.LevelsProgress().GetCompleteCount();
    const bool isRemembered = m_progress.IsCustomValue(Progress::MedalsCounted);
    m_progress.SetCustomValue(Progress::MedalsCounted);
    std::vector<LiveOpsRewardItem_v3> rewards;
    for (const LiveOpsSequenceReward& reward : m_stages.LevelsProgress().Rewards)
    {
        const bool isMedal = reward.type == LiveOpsSequenceReward::Award, isHere = reward.level == complete;
        const bool isDue = isMedal ? reward.level <= complete : isHere && reason == RewardsFor::WonLevel;
        const auto item = isDue ? RewardOf(reward) : std::nullopt;
        const bool isNew =
            item && (!isMedal || m_progress.SetCustomValue(fmt::format("Medal{}", reward.value)));
        if (isNew && (isRemembered || isHere)) rewards.push_back(*item);
    }
    return rewards;
}

bool LiveOpsEvent::ApplyReward(RewardsFor reason)
{
    const auto rewards = TakeNewRewards(reason);
    if (rewards.empty()) return false;

    LiveOpsAnalytics::LiveOpsApplyRewards(AnalyticsMeta(), rewards);
    auto& unseen = m_progress.NotVisitedRewards;
    if (!unseen) unseen.emplace();
    unseen->insert(unseen->end(), rewards.begin(), rewards.end());
    SaveProgress();
    for (const LiveOpsRewardItem_v3& reward : rewards)
        if (reward.Type == LiveOpsRewardType::Medal && reward.Id != 0) m_shared.Awards.ClaimAward(reward.Id);
    m_shared.Listener.OnApplyEventRewards(Id(), rewards);
    return true;
}

bool LiveOpsEvent::VisitReward()
{
    if (!m_progress.NotVisitedRewards) return false;
    m_progress.NotVisitedRewards.reset();
    SaveProgress();
    return true;
}

bool LiveOpsEvent::SetCustomValue(const std::string& key, const std::optional<std::string>& value)
{
    if (!m_progress.SetCustomValue(key, value)) return false;
    SaveProgress();
    return true;
}

bool LiveOpsEvent::CompleteOnBoardingStep(const std::string& step)
{
    auto& steps = m_progress.CompletedOnBoardingSteps;
    if (std::ranges::find(steps, step) != steps.end()) return false;

    LiveOpsAnalytics::LiveOpsOnBoarding(AnalyticsMeta(), step);
    steps.push_back(step);
    SaveProgress();
    return true;
}

bool LiveOpsEvent::Merge(const LiveOpsEventProgress& other, const persistence::ProgressCollection& levels)
{
    const auto self = shared_from_this();
    bool isChanged = m_progress.Merge(other);
    if (m_stages.Merge(levels))
    {
        isChanged = true;
        const int stage = m_stages.LevelsProgress().GetOpenStage();
        if (std::exchange(m_progress.EventStage, stage) != stage) ApplyReward(RewardsFor::WonLevel);
    }
    if (!isChanged) return false;

    SaveProgress();
    if (State() != LiveOpsEventState::Idle && !m_isReached)
    {
        StopChecking();
        OnStartConditionsReached();
    }
    UpdateState(false);
    return true;
}

/// Once, before the player has seen anything of the event.
void LiveOpsEvent::TrySelectSegment()
{
    if (m_progress.IsCustomValue(Progress::SegmentChosen)) return;

    const bool isFresh = m_progress.Segment == 0 && !m_progress.IsCustomValue(Progress::HasDoneLevels) &&
                         !m_progress.IsCustomValue(Progress::GeScreen);
    if (isFresh) m_progress.Segment = std::max(0, m_shared.App.GetContentSegment());
    m_progress.SetCustomValue(Progress::SegmentChosen);
    SaveProgress();
}

bool LiveOpsEvent::CanUse(LiveOpsResourceType type, const std::filesystem::path& file) const
{
    if (type == LiveOpsResourceType::LevelsPack)
    {
        LiveOpsSequence levels;
        int segment = m_progress.Segment;
        return bool(ReadSequence(file, segment, levels));
    }
    const auto bundle = core::ContentBundle::Open(file);
    return bundle && LiveOpsEventResources().Take(type, m_config, bundle);
}

Outcome LiveOpsEvent::ValidateLevels()
{
    TrySelectSegment();
    const std::string pack = PackId{LiveOpsResourceType::LevelsPack, m_config.level_pack->id}.FileName();
    const auto path = m_shared.Packages.GetPath(m_levelsFile = pack);
    int segment = m_progress.Segment;
    LiveOpsSequence sequence;
    if (const Outcome read = ReadSequence(path, segment, sequence); !read) return read;

    if (segment != m_progress.Segment)
    {
        LiveOpsAnalytics::LiveopsSegmentChanged(
            AnalyticsMeta(), m_config.level_pack->url, std::exchange(m_progress.Segment, segment));
        SaveProgress();
    }
    const Outcome verdict = ValidateByGame();
    if (!verdict) return verdict;
    m_stages.Initialize(sequence, m_shared.Packages.GetVersion(pack));
    // Newer levels may have opened a stage again, brought a medal near, or left nothing to win.
    const int stage = m_stages.LevelsProgress().GetOpenStage();
    if (std::exchange(m_progress.EventStage, stage) != stage) SaveProgress();
    if (m_progress.IsCustomValue(Progress::MedalsCounted)) ApplyReward(RewardsFor::NewerLevels);
    if (m_stages.CheckWinCondition()) UpdateState(false);
    return verdict;
}

/// The game is asked once about each version.
Outcome LiveOpsEvent::ValidateByGame()
{
    const std::string key = fmt::format("{}{}", m_config.level_pack->id, m_config.level_pack->updated_at);
    auto error = m_progress.GetNonSyncableCustomValue(key);
    if (!error)
    {
        error = m_shared.App.ValidateLevelPack(m_config.level_pack->id).Error();
        m_progress.SetNonSyncableCustomValue(key, *error);
        SaveProgress();
    }
    return error->empty() ? Outcome() : Outcome::Failed(*error);
}

void LiveOpsEvent::SaveProgress()
{
    m_shared.Progress.SetProgress(Id(), m_progress);
}

} // namespace modules::liveops
