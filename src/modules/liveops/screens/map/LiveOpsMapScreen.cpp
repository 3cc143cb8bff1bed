#include "modules/liveops/screens/map/LiveOpsMapScreen.h"

#include "engine/Type.h"

namespace modules::liveops
{

void LiveOpsMapScreen::OnCreated()
{
    LiveOpsEventScreenBase::OnCreated();
    m_levelTapped = m_mapController->LevelTapped.Subscribe([this](int index) { OnCellClick(index); });
}

void LiveOpsMapScreen::ShowContent()
{
    const auto rewards = GetNewRewards();
    m_isReward = !rewards.empty();
    m_mapController->CreateMap(Event().Resources(), MapBuildSettings::Of(Progress()));
    FillProgress();
    OnOrientationChanged(Manager().Orientation());
    if (m_isReward)
        DoInNextFrame([this, rewards] { OpenRewards(rewards); });
    else
        TryShowTutorial();
}

int LiveOpsMapScreen::NextLevel() const
{
    const LiveOpsLevel* next = Progress().GetFirstIncompleteLevel();
    return next ? int(next - Levels().data()) : int(Levels().size());
}

int LiveOpsMapScreen::ShownLevel() const
{
    return std::clamp(NextLevel() - int(m_isReward), 0, int(Levels().size()) - 1);
}

void LiveOpsMapScreen::FillProgress()
{
    for (int i = 0; i < int(Levels().size()); ++i)
    {
        const LiveOpsLevel& level = Levels()[std::size_t(i)];
        m_mapController->Level(i).SetState(ToMapType(level.State));
        if (level.State == LiveOpsLevelState::Played) m_mapController->Level(i).SetProgress(level.Progress);
    }
    const int shown = ShownLevel();
    if (m_isReward)
    {
        m_mapController->Level(shown).SetState(MapLevelStateType::Current);
        if (shown + 1 < int(Levels().size()))
            m_mapController->Level(shown + 1).SetState(MapLevelStateType::Locked);
    }
    m_mapController->UnlockBridgesBelow(StageOf(shown));
}

/// At the end of a stage the gate is in sight, too.
void LiveOpsMapScreen::MoveToLast()
{
    const int shown = ShownLevel(), stage = StageOf(shown);
    const int nextStage = shown + 1 < int(Levels().size()) ? StageOf(shown + 1) : stage;
    if (nextStage != stage)
        m_mapController->GoToBridge(nextStage);
    else
        m_mapController->GoToLevel(shown, stage);
}

void LiveOpsMapScreen::OnOrientationChanged(ui::VellScreenOrientation orientation)
{
    LiveOpsEventScreenBase::OnOrientationChanged(orientation);
    if (m_mapController->LevelsCount() == 0) return;
    const bool isTurned = orientation == ui::VellScreenOrientation::Landscape;
    m_mapController->OnRotate(!Manager().IsTablet() ? MapScreen::Phone
                              : isTurned            ? MapScreen::TurnedTablet
                                                    : MapScreen::Tablet);
    MoveToLast();
}

void LiveOpsMapScreen::OnRewardsClaimed()
{
    StartRoutine(PlayWonLevel());
}

/// What the map has kept back until now: the won level is done, its gate opens, and the next one is there.
engine::Routine LiveOpsMapScreen::PlayWonLevel()
{
    Unsubscribe();
    if (!CheckEventLost(LostCheck::WhenShown)) co_return;

    m_isReward = false;
    const int next = NextLevel();
    if (next > 0) co_await m_mapController->Level(next - 1).PlayDone();
    if (next < m_mapController->LevelsCount())
    {
        const int gate = StageOf(next) - 1;
        const bool isNewStage = next > 0 && StageOf(next - 1) != StageOf(next);
        if (isNewStage && m_mapController->HasBridge(gate))
            co_await m_mapController->PlayUnlock(gate);
        else
            co_await m_mapController->PlayGoToLevel(next, StageOf(next));
        m_mapController->Level(next).SetState(MapLevelStateType::Current);
    }
    Subscribe();
}

void LiveOpsMapScreen::OnCellClick(int index)
{
    if (Event().State() == LiveOpsEventState::Started)
        Controller().Levels.RequestLevelStart(
            Levels()[std::size_t(index)], &m_mapController->Level(index).Owner());
}

} // namespace modules::liveops

template struct engine::Registered<modules::liveops::LiveOpsMapScreen>;
