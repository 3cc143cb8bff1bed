#include "modules/tournaments/screen/LeaderboardView.h"

#include "engine/Template.h"
#include "engine/Type.h"
#include "modules/tournaments/TournamentsController.h"

namespace modules::tournaments
{

namespace
{

/// While a row moves from its old place to the new one, those between change their numbers.
void ShiftPlaces(std::vector<LeaderboardUserData>& users, int from, int to)
{
    users[std::size_t(from)].Pos = to;
    for (int i = std::min(from, to); i <= std::max(from, to); ++i)
        if (i != from) users[std::size_t(i)].Pos = to < from ? i + 1 : i - 1;
}

} // namespace

void LeaderboardView::OnCreated()
{
    m_list = Owner().Find<ui::RecycledListView>();
    const auto shade = [this](float opacity, double wait)
    {
        constexpr double Fading = 0.25;
        m_shading.Kill();
        m_shading = engine::Tween::Fade(*m_shade, opacity, Fading).After(wait);
    };
    m_drags.Listen(m_list->Scroll().DragBegan, [shade](const engine::Pointer&) { shade(1, 0); });
    m_drags.Listen(m_list->Scroll().DragEnded, [shade](const engine::Pointer&) { shade(0, 1); });
}

void LeaderboardView::ShowLeaderboard(const LeaderboardData& leaderboard,
    std::vector<TournamentEvent::Trophy> trophies, PlayerPlace seen, bool countsPoints)
{
    EndMovement();
    const bool isUpdate = !m_users.empty();
    m_users = leaderboard.Users;
    m_trophies = std::move(trophies);
    const int rank = leaderboard.PlayerRank();
    // There may be fewer players now.
    const int seenRank = std::min(seen.Rank, int(m_users.size()) - 1);
    if (rank < 0 || seenRank < 0)
    {
        m_list->UpdateScroll(*this, 0);
        if (rank >= 0) Begin(ScrollTo(rank, 0, {}));
        return;
    }
    MoveUser(rank, seenRank);
    m_list->UpdateScroll(*this);
    if (isUpdate && rank == seenRank) return; // the player may be looking elsewhere
    m_list->SetPosition(m_list->PositionOf(seenRank, ui::ListPlace::Middle));
    if (rank == seenRank) return;

    m_from = seenRank;
    m_to = rank;
    m_oldScore = countsPoints ? seen.Score : -1;
    if (!m_waitsToMove) Move();
}

void LeaderboardView::Move()
{
    if (m_from >= 0 && !m_isAnimating) Begin(MoveRow(m_from, m_to));
}

void LeaderboardView::HideLeaderboard()
{
    EndMovement();
    m_list->Release();
    m_users.clear();
}

void LeaderboardView::ShowPlayer(ui::Action onShown)
{
    const auto player = std::ranges::find_if(m_users, &LeaderboardUserData::IsPlayer);
    if (player == m_users.end()) return onShown();
    Begin(ScrollTo(int(player - m_users.begin()), 1, std::move(onShown)));
}

void LeaderboardView::FillItem(engine::Object& row, int index)
{
    const LeaderboardUserData& user = m_users[std::size_t(index)];
    const bool isAbovePlayer =
        std::size_t(index) + 1 < m_users.size() && m_users[std::size_t(index) + 1].IsPlayer;
    row.Find<LeaderboardPlayerEntryView>()->Configure(
        user, TrophyOf(user.Pos), !user.IsPlayer && !isAbovePlayer);
}

TrophyType LeaderboardView::TrophyOf(int rank) const
{
    for (const auto& [type, maxPlace] : m_trophies)
        if (rank < maxPlace) return type;
    return TrophyType::None;
}

void LeaderboardView::MoveUser(int from, int to)
{
    const LeaderboardUserData user = m_users[std::size_t(from)];
    m_users.erase(m_users.begin() + from);
    m_users.insert(m_users.begin() + to, user);
    for (int i = std::min(from, to); i <= std::max(from, to); ++i)
        m_users[std::size_t(i)].Pos = i;
}

void LeaderboardView::OnDestroyed()
{
    m_moving.Stop();
    if (m_heldOrientation) m_heldOrientation->UnlockOrientation(this);
}

void LeaderboardView::Begin(engine::Routine motion)
{
    m_isAnimating = true;
    if (const auto* tournaments = TournamentsController::Instance())
        m_heldOrientation = tournaments->Services.Orientation;
    if (m_heldOrientation) m_heldOrientation->LockOrientation(this);
    AnimatingChanged.Raise();
    m_moving = StartRoutine(std::move(motion));
}

engine::Routine LeaderboardView::ScrollTo(int rank, double restFor, ui::Action onDone)
{
    co_await m_list->MoveTo(rank, ui::ListPlace::Middle, 1, engine::Ease::InOutSine);
    if (restFor > 0) co_await engine::Seconds(restFor);
    EndMovement();
    if (onDone) onDone();
}

engine::Routine LeaderboardView::MoveRow(int from, int to)
{
    constexpr double Lifting = 0.5, Sliding = 1;
    constexpr float Lifted = 1.02f;

    // A row of its own floats above the list.
    const LeaderboardUserData user = m_users[std::size_t(from)];
    m_movingRow = engine::MakeFromTemplate(GetItemReference(from), m_list->Scroll().Viewport());
    auto& row = *m_movingRow->Find<LeaderboardPlayerEntryView>();
    const auto place = [this](float top)
    {
        engine::Placement& moving = m_movingRow->Place();
        moving.SetAnchors({0, 1}, {1, 1});
        moving.SetOffsets({0, -top - m_rowHeight}, {0, -top});
    };
    const float start = m_list->StartOf(from) - m_list->Position();
    const float end = m_list->StartOf(to) - m_list->PositionOf(to, ui::ListPlace::Middle);
    place(start);
    row.Configure(user, TrophyOf(user.Pos), false);
    m_list->HideRow(from);

    if (m_oldScore >= 0 && m_oldScore != user.Score)
    {
        constexpr double PerPoint = 0.25, Longest = 2;
        co_await engine::Tween::Value(m_oldScore, user.Score,
            std::min(std::abs(user.Score - m_oldScore) * PerPoint, Longest),
            std::function<void(int)>([&row](int score) { row.SetScore(score); }), engine::Ease::OutSine)
            .TiedTo(row);
    }
    co_await engine::Tween::Scale(*m_movingRow, Lifted, Lifting);

    m_list->AnimateEntryReplacement(from, to, Sliding);
    const auto sliding = m_list->MoveTo(to, ui::ListPlace::Middle, Sliding);
    engine::Tween::Value(start, end, Sliding, std::function<void(float)>(place)).TiedTo(*m_movingRow);
    co_await engine::Seconds(0.25);
    ShiftPlaces(m_users, from, to);
    m_list->Refresh();
    co_await engine::Seconds(0.65);
    row.SetRank(to, TrophyOf(to));
    co_await sliding;

    co_await engine::Tween::Scale(*m_movingRow, 1, Lifting);
    const engine::Vector3 world = m_movingRow->Place().Position();
    if (to < from) Climbed.Raise({world.X, world.Y});
    EndMovement();
}

void LeaderboardView::EndMovement()
{
    m_moving.Stop();
    if (m_movingRow) m_movingRow->Destroy();
    if (const int from = std::exchange(m_from, -1); from >= 0)
    {
        MoveUser(from, m_to);
        m_list->EndReplacement();
        m_list->HideRow(-1);
        m_list->Refresh();
    }
    if (const auto orientation = std::exchange(m_heldOrientation, {})) orientation->UnlockOrientation(this);
    if (std::exchange(m_isAnimating, false)) AnimatingChanged.Raise();
}

} // namespace modules::tournaments

template struct engine::Registered<modules::tournaments::LeaderboardView>;
