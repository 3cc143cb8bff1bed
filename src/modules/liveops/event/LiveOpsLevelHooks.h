#pragma once

#include "modules/liveops/event/LiveOpsCurrentEvent.h"

namespace modules::liveops
{

/// The levels of the current event, between its screen and the game. Without an event nothing happens.
class LiveOpsLevelHooks
{
public:
    LiveOpsLevelHooks(
        LiveOpsCurrentEvent& event, ILiveOpsAppStateSender& app, persistence::IDataProvider& dataProvider)
        : m_event(event), m_app(app), m_dataProvider(dataProvider)
    {
    }

    /// The player wants this level. What is won already isn't played again. The game may ask at the tapped
    /// button how a begun level goes on.
    void RequestLevelStart(const LiveOpsLevel& level, engine::Object* playButton = nullptr);
    /// How many can still be won; -1 while no event runs.
    int GetCountOfLevelsToPlay() const;
    /// Those that the game knows.
    std::vector<LiveOpsRewardItem_v3> GetRewardsToShow(
        const std::vector<LiveOpsRewardItem_v3>& rewards) const;

    // Told by the game. Progress is a share of 1; times are seconds of play.

    /// A game may play a level in stages of its own; -1 without any.
    void OnLiveOpsLevelStarted(const std::string& levelId, int stage = -1);
    void OnLiveOpsLevelProgressChanged(const std::string& levelId, float progress);
    /// Won, unless its progress says that more of it is left.
    void OnLevelFinish(const std::string& levelId, int time1S,
        const LiveOpsAnalytics::Boosters& boosters = {}, int stage = -1, float progress = 1);
    void OnLevelFailed(const std::string& levelId, float progress, int time1S, int stage = -1);

private:
    LiveOpsAnalytics::LevelMeta MetaOf(
        const LiveOpsEvent& event, const std::string& levelId, int stage) const;

    LiveOpsCurrentEvent& m_event;
    ILiveOpsAppStateSender& m_app;
    persistence::IDataProvider& m_dataProvider;
};

} // namespace modules::liveops
