#include "modules/tournaments/screen/LeaderboardPlayerEntryView.h"

#include "engine/Template.h"
#include "engine/Type.h"
#include "engine/draw/SpriteLibrary.h"
#include "localization/LocalizationController.h"
#include "localization/TextOf.h"
#include "modules/tournaments/TournamentsController.h"
#include "themes/ThemeManager.h"

#include <numeric>

namespace modules::tournaments
{

namespace
{

/// These are in bold, and so is the player.
constexpr int HighlightedRanks = 3;

engine::Colour NumberColourOn(TrophyType trophy)
{
    constexpr std::uint32_t OnMetal[] = {0, 0x6B3F10, 0x3F4660, 0x5E2F12, 0xFFF3DF};
    return engine::Colour::FromHex(OnMetal[std::size_t(trophy)]);
}

std::string FormatScore(int score)
{
    const auto* texts = localization::LocalizationControllerBase::Instance();
    return texts ? texts->NumberFormatter().FormatNumber(std::int64_t(score)) : std::to_string(score);
}

} // namespace

std::string NameThatFits(const engine::Text& text, const std::string& name, float width)
{
    constexpr std::string_view Dots = "...";
    const auto sum = [&](const std::vector<int>& advances)
    { return std::accumulate(advances.begin(), advances.end(), 0); };
    const std::vector<int> advances = text.AdvancesOf(name);
    if (float(sum(advances)) <= width) return name;

    float taken = float(sum(text.AdvancesOf(Dots)));
    std::size_t end = 0;
    for (const int advance : advances) // one for each character
    {
        taken += float(advance);
        if (taken >= width) break;
        do
            ++end;
        while (end < name.size() && (std::uint8_t(name[end]) & 0xC0) == 0x80);
    }
    return name.substr(0, end) + std::string(Dots);
}

void LeaderboardPlayerEntryView::OnCreated()
{
    m_nameLeft = m_userName->Place().OffsetMin().X;
    const auto* tournaments = TournamentsController::Instance();
    const bool hasIcon = tournaments && tournaments->Services.Settings.UseSpecialIconOnPlayers;
    if (m_specialIcon) m_specialIcon->SetActive(hasIcon);
}

void LeaderboardPlayerEntryView::Configure(
    const LeaderboardUserData& user, TrophyType trophy, bool hasDivider)
{
    m_user = user;
    ShowAvatar();
    const bool isHighlighted = user.IsPlayer || user.Pos < HighlightedRanks;
    const auto colour =
        themes::ThemeManager::GetColorStatic(isHighlighted ? "tn_player_highlighted" : "tn_player");
    for (engine::Text* text : {m_userName.Get(), m_score.Get(), m_rank.Get()})
    {
        text->SetFont(isHighlighted ? "Black" : "Bold");
        if (colour) text->SetColour(*colour);
    }
    m_highlighter->SetActive(user.IsPlayer);
    m_divider->SetActive(hasDivider);
    SetRank(user.Pos, trophy);
    SetScore(user.Score);
}

void LeaderboardPlayerEntryView::SetRank(int rank, TrophyType trophy)
{
    const bool hasTrophy = trophy != TrophyType::None;
    m_trophy->Owner().SetActive(hasTrophy);
    m_rank->Owner().SetActive(!hasTrophy);
    (hasTrophy ? m_rankOnTrophy : m_rank)->SetText(std::to_string(rank + 1));
    if (!hasTrophy) return;

    m_trophy->SetSprite(engine::FindSprite("rank_" + std::string(NameOf(trophy))));
    m_rankOnTrophy->SetColour(NumberColourOn(trophy));
}

void LeaderboardPlayerEntryView::SetScore(int score)
{
    m_score->SetText(FormatScore(score));
    ShowName();
}

void LeaderboardPlayerEntryView::ShowAvatar()
{
    const auto* tournaments = TournamentsController::Instance();
    IPlayerAvatarController* avatars = tournaments ? tournaments->Services.Avatars : nullptr;
    const std::string view = avatars ? avatars->ViewTemplate() : std::string();
    if (view.empty()) return;

    if (!m_avatar)
    {
        m_avatar = engine::MakeFromTemplate(view, Owner()).Find<PlayerAvatarView>();
        engine::Placement& place = m_avatar->Place();
        place.SetAnchors({0, 0.5f});
        place.SetPivot({0, 0.5f});
        place.SetAnchoredPosition({m_nameLeft, 0});
    }
    m_avatar->Init(avatars->GetUserStage(m_user.Name, m_user.IsPlayer));
    m_avatar->SetAvatar(nullptr);
    avatars->LoadUserAvatar(m_user.Name, m_user.IsPlayer,
        [row = engine::ObjectRef(*this), name = m_user.Name](const IPlayerAvatarController::Picture& picture)
        {
            // The row may show another player by now.
            if (row && row->m_avatar && row->m_user.Name == name) row->m_avatar->SetAvatar(picture);
        });
}

/// The points have as much room as they need.
void LeaderboardPlayerEntryView::ShowName()
{
    constexpr float Gap = 12;
    const auto* tournaments = TournamentsController::Instance();
    const bool hasName = !m_user.IsPlayer || !tournaments ||
                         !tournaments->Services.AppStateSender.GetAuthUserInfo().Name.empty();
    const float left = m_nameLeft + (m_avatar ? m_avatar->Place().Size().X + Gap : 0);
    float right = m_score->PreferredSize().X - m_score->Place().OffsetMax().X + Gap;
    if (m_specialIcon && m_specialIcon->IsActive())
    {
        const float size = m_specialIcon->Place().Size().X;
        m_specialIcon->Place().SetInsetAndSize(engine::Edge::Right, right - Gap / 2, size);
        right += size + Gap / 2;
    }
    const float width = Place().Size().X - left - right;
    m_userName->Place().SetInsetAndSize(engine::Edge::Left, left, width);
    m_userName->SetText(hasName ? NameThatFits(*m_userName, m_user.Name, width)
                                : localization::TextOf("tournaments_leaderboards_you_pointer"));
}

} // namespace modules::tournaments

template struct engine::Registered<modules::tournaments::LeaderboardPlayerEntryView>;
