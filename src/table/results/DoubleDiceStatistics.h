#pragma once

#include "engine/canvas/Text.h"
#include "profile/UserProfileManager.h"
#include "ui/kit/AbstractWidgetController.h"

namespace table
{

/// How many doublets each side has thrown, up to the end of the last game.
struct DoubleDiceStatistics
{
    int LastMatchUser = 0;
    int LastMatchOpponent = 0;
    int AllTimeUser = 0;
    int AllTimeOpponent = 0;

    /// When a game has ended, before its match may be forgotten.
    static void Take(profile::UserProfileManager& profile);
};

/// Shows them below the players.
class DoubleDiceStatisticsWidgetController final : public ui::AbstractWidgetController
{
public:
    static void Describe(auto& type)
    {
        type("Counters", &DoubleDiceStatisticsWidgetController::m_counters);
        type("Group", &DoubleDiceStatisticsWidgetController::m_group);
    }

    engine::CanvasGroup& Group() const override { return *m_group; }
    engine::Object& ContentParent() const override { return Owner(); }
    void Show() override;
    void Hide() override { TellHidden(); }

private:
    /// In the order of the statistics.
    std::vector<engine::ObjectRef<engine::Text>> m_counters;
    engine::ObjectRef<engine::CanvasGroup> m_group;
};

} // namespace table
