#pragma once

#include "modules/liveops/screens/LiveOpsEventScreenBase.h"
#include "modules/liveops/screens/map/MapController.h"

namespace modules::liveops
{

/// An event on a map: a way of levels from stage to stage, up to the top.
///
/// As long as there is something new to be seen, the map looks as it did before the last level was won.
class LiveOpsMapScreen final : public LiveOpsEventScreenBase
{
public:
    static void Describe(auto& type)
    {
        LiveOpsEventScreenBase::Describe(type);
        type("Map", &LiveOpsMapScreen::m_mapController);
    }

protected:
    void OnCreated() override;
    void OnOrientationChanged(ui::VellScreenOrientation orientation) override;
    void ShowContent() override;
    void OnRewardsClaimed() override;

private:
    const LiveOpsStageBasedProgress& Progress() const { return Event().Stages().LevelsProgress(); }
    const std::vector<LiveOpsLevel>& Levels() const { return Progress().Levels; }
    /// The first level that is still to be won; their number when all are.
    int NextLevel() const;
    /// That which the map shows as the next one.
    int ShownLevel() const;
    int StageOf(int level) const { return Levels()[std::size_t(level)].Stage; }

    void FillProgress();
    void MoveToLast();
    engine::Routine PlayWonLevel();
    void OnCellClick(int index);

    engine::ObjectRef<MapController> m_mapController;
    bool m_isReward = false;
    engine::Subscription m_levelTapped;
};

} // namespace modules::liveops
