#include "modules/liveops/event/LiveOpsLevelHooks.h"

#include "modules/liveops/LiveOpsConstants.h"

namespace modules::liveops
{

namespace
{

using Analytics = LiveOpsAnalytics;

/// On the map the levels stand in a row; the stamps of a postcard in a square, row by row.
std::pair<int, int> LocationOf(const LiveOpsEvent& event, const LiveOpsLevel& level)
{
    if (event.Config().seasonal_type == LiveOpsEventType::map) return {1, level.LevelNum};

    const std::vector<LiveOpsLevel> stage = event.Stages().LevelsProgress().GetLevels(level.Stage);
    const int columns = std::max(1, int(std::lround(std::sqrt(double(stage.size())))));
    const int index = int(std::ranges::find(stage, level.LevelId, &LiveOpsLevel::LevelId) - stage.begin());
    return {index % columns + 1, index / columns + 1};
}

} // namespace

void LiveOpsLevelHooks::RequestLevelStart(const LiveOpsLevel& level, engine::Object* playButton)
{
    const LiveOpsEvent* event = m_event.Current();
    const bool isPlayable =
        level.State == LiveOpsLevelState::Unlocked || level.State == LiveOpsLevelState::Played;
    if (!event || !isPlayable) return;

    m_app.RequestLevelStart({event->Config().level_pack->id, level.LevelId, level.LevelNum, level.Difficulty,
        level.Progress, engine::ObjectRef(playButton)});
}

int LiveOpsLevelHooks::GetCountOfLevelsToPlay() const
{
    const LiveOpsEvent* event = m_event.Current();
    const bool isRunning =
        event && event->State() == LiveOpsEventState::Started && event->Stages().IsInitialized();
    return isRunning ? event->Stages().LevelsProgress().GetIncompleteCount() : -1;
}

std::vector<LiveOpsRewardItem_v3> LiveOpsLevelHooks::GetRewardsToShow(
    const std::vector<LiveOpsRewardItem_v3>& rewards) const
{
    std::vector<LiveOpsRewardItem_v3> shown;
    std::ranges::copy_if(rewards, std::back_inserter(shown),
        [this](const LiveOpsRewardItem_v3& reward) { return m_app.CanShowReward(reward.Type); });
    return shown;
}

Analytics::LevelMeta LiveOpsLevelHooks::MetaOf(
    const LiveOpsEvent& event, const std::string& levelId, int stage) const
{
    const std::string id = stage == -1 ? levelId : fmt::format("{}_{}", levelId, stage);
    const LiveOpsLevel* level = event.Stages().LevelsProgress().GetLevel(levelId);
    if (!level) return {.Id = id};
    return {level->LevelNum, id, level->Difficulty, LocationOf(event, *level)};
}

void LiveOpsLevelHooks::OnLiveOpsLevelStarted(const std::string& levelId, int stage)
{
    LiveOpsEvent* event = m_event.Current();
    if (!event) return;

    event->CompleteOnBoardingStep(LiveOpsConstants::OnBoardingStep::GameStart);
    Analytics::LiveOpsLevelStart(event->AnalyticsMeta(), MetaOf(*event, levelId, stage));
}

void LiveOpsLevelHooks::OnLiveOpsLevelProgressChanged(const std::string& levelId, float progress)
{
    if (LiveOpsEvent* event = m_event.Current()) event->SetLevelProgress(levelId, progress);
}

void LiveOpsLevelHooks::OnLevelFinish(
    const std::string& levelId, int time1S, const Analytics::Boosters& boosters, int stage, float progress)
{
    if (!m_event.Current()) return;

    const LiveOpsEventPtr event = m_event.Current()->shared_from_this();
    event->CompleteOnBoardingStep(LiveOpsConstants::OnBoardingStep::GameFinish);
    event->SetLevelProgress(levelId, progress);
    Analytics::LiveOpsLevelFinish(event->AnalyticsMeta(), MetaOf(*event, levelId, stage), time1S, boosters);
    m_dataProvider.ForceSave(); // the game itself is on the disk already, and won't be played again
}

void LiveOpsLevelHooks::OnLevelFailed(const std::string& levelId, float progress, int time1S, int stage)
{
    if (!m_event.Current()) return;

    const LiveOpsEventPtr event = m_event.Current()->shared_from_this();
    event->SetLevelProgress(levelId, progress);
    Analytics::LiveOpsLevelLose(event->AnalyticsMeta(), MetaOf(*event, levelId, stage), time1S);
    event->UpdateState(false);
}

} // namespace modules::liveops
