#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "modules/tournaments/TournamentEvent.h"

namespace modules::tournaments
{

/// A row of a leaderboard: place or trophy, name and points.
class LeaderboardPlayerEntryView final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Trophy", &LeaderboardPlayerEntryView::m_trophy);
        type("RankOnTrophy", &LeaderboardPlayerEntryView::m_rankOnTrophy);
        type("Rank", &LeaderboardPlayerEntryView::m_rank);
        type("UserName", &LeaderboardPlayerEntryView::m_userName);
        type("Score", &LeaderboardPlayerEntryView::m_score);
        type("Highlighter", &LeaderboardPlayerEntryView::m_highlighter);
        type("Divider", &LeaderboardPlayerEntryView::m_divider);
    }

    /// The divider is below.
    void Configure(const LeaderboardUserData& user, TrophyType trophy, bool hasDivider);
    /// Another place, while the row moves; counted from 0.
    void SetRank(int rank, TrophyType trophy);
    void SetScore(int score);

private:
    void ShowName();

    engine::ObjectRef<engine::Image> m_trophy;
    engine::ObjectRef<engine::Text> m_rankOnTrophy;
    engine::ObjectRef<engine::Text> m_rank;
    engine::ObjectRef<engine::Text> m_userName;
    engine::ObjectRef<engine::Text> m_score;
    engine::ObjectRef<engine::Object> m_highlighter;
    engine::ObjectRef<engine::Object> m_divider;
    LeaderboardUserData m_user;
};

/// Cut so that it fits, with dots behind it.
std::string NameThatFits(const engine::Text& text, const std::string& name, float width);

} // namespace modules::tournaments
