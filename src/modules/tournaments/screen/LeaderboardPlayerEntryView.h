#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "modules/tournaments/TournamentEvent.h"
#include "modules/tournaments/screen/PlayerAvatarView.h"

namespace modules::tournaments
{

/// A row of a leaderboard: place or trophy, name and points. A game may add faces, and an icon beside the
/// points.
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
        type.Optional("SpecialIcon", &LeaderboardPlayerEntryView::m_specialIcon);
    }

    /// The divider is below.
    void Configure(const LeaderboardUserData& user, TrophyType trophy, bool hasDivider);
    /// Another place, while the row moves; counted from 0.
    void SetRank(int rank, TrophyType trophy);
    void SetScore(int score);

protected:
    void OnCreated() override;

private:
    void ShowAvatar();
    void ShowName();

    engine::ObjectRef<engine::Image> m_trophy;
    engine::ObjectRef<engine::Text> m_rankOnTrophy;
    engine::ObjectRef<engine::Text> m_rank;
    engine::ObjectRef<engine::Text> m_userName;
    engine::ObjectRef<engine::Text> m_score;
    engine::ObjectRef<engine::Object> m_highlighter;
    engine::ObjectRef<engine::Object> m_divider;
    engine::ObjectRef<engine::Object> m_specialIcon;
    engine::ObjectRef<PlayerAvatarView> m_avatar;
    float m_nameLeft = 0; ///< without a face
    LeaderboardUserData m_user;
};

/// Cut so that it fits, with dots behind it.
std::string NameThatFits(const engine::Text& text, const std::string& name, float width);

} // namespace modules::tournaments
