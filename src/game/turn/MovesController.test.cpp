#include "game/HeadlessMatch.h"
#include "profile/TutorialSettings.h"

#include <set>

namespace game
{

namespace
{

using PositionBytes = std::array<std::int8_t, sizeof(Position)>;

struct TurnMoment
{
    Position Board;
    DroppedDices Dices;
};
using WaysOn = std::function<std::vector<TurnMoment>(const TurnMoment&)>;

/// The boards on which a turn can end.
std::set<PositionBytes> FindEnds(const TurnMoment& begin, const WaysOn& findWaysOn)
{
    std::set<PositionBytes> ends;
    std::set<std::pair<PositionBytes, std::vector<int>>> seen;
    std::vector<TurnMoment> open = {begin};
    while (!open.empty())
    {
        const TurnMoment moment = open.back();
        open.pop_back();
        const auto board = std::bit_cast<PositionBytes>(moment.Board);
        if (!seen.insert({board, moment.Dices.Dices}).second) continue;

        const auto next = moment.Board.IsHomeFull() ? std::vector<TurnMoment>() : findWaysOn(moment);
        if (next.empty()) ends.insert(board);
        open.insert(open.end(), next.begin(), next.end());
    }
    return ends;
}

/// One checker with one die, as the computer's search plays.
std::vector<TurnMoment> FindSingleMoves(const TurnMoment& moment)
{
    std::vector<TurnMoment> next;
    for (const int dice : moment.Dices.Dices)
        for (std::uint32_t sources = moment.Board.Sources(dice); sources != 0; sources &= sources - 1)
        {
            next.push_back(moment);
            next.back().Board.Move(std::countr_zero(sources), dice);
            next.back().Dices.RemoveValue(dice);
        }
    return next;
}

profile::BoardData ToData(const Position& position, OwnerTypes side)
{
    std::vector<std::int32_t> own(position.OnBar, BarOf(side)), others(position.OpponentOnBar, HomeOf(side));
    own.resize(own.size() + position.BorneOff, HomeOf(side));
    others.resize(others.size() + position.OpponentBorneOff, BarOf(side));
    for (int point = 0; point < Position::PointsCount; ++point)
    {
        const int checkers = position.Points[point];
        auto& ids = checkers > 0 ? own : others;
        ids.resize(ids.size() + std::abs(checkers), PointSeenBy(side, point));
    }
    if (side == OwnerTypes::Black) std::swap(own, others);
    return {{own.begin(), own.end()}, {others.begin(), others.end()}};
}

/// What the player is offered, with several dice at once, too.
std::vector<TurnMoment> FindOfferedMoves(Game& game, PlayerBase& player, const TurnMoment& moment)
{
    const OwnerTypes side = player.OwnerType();
    game.Board().Init(ToData(moment.Board, side));
    player.DroppedDices = moment.Dices;
    game.MovesController.SetMoves(player);
    std::vector<TurnMoment> next;
    for (const Move& move : player.Moves)
        for (const Step& step : move.To)
        {
            next.push_back(moment);
            const bool isFromBar = move.From->Location() == CheckerLocation::Bar;
            int place = isFromBar ? Position::Bar : PointSeenBy(side, move.From->Id());
            for (const int dice : step.Dices)
            {
                REQUIRE((next.back().Board.Sources(dice) >> place & 1) == 1);
                place = next.back().Board.Move(place, dice);
                next.back().Dices.RemoveValue(dice);
            }
            REQUIRE(&game.Board().HolderOf(side, place) == step.Holder);
        }
    return next;
}

} // namespace

TEST_CASE("MovesController: what is offered leads to every end of a turn that the rules allow, and no other")
{
    profile::ProfileRun run;
    run.Profile.TutorialSettings.SetUserExperienceLevel(profile::UserExperienceLevel::Experienced);
    HeadlessMatch match(run, GameplayType::PvP);
    match.StartGame();
    Game& game = match.Game();
    engine::Random random(5);
    Position position = Position::Start();
    int finished = 0;
    for (int turn = 0; turn < 600; ++turn)
    {
        CAPTURE(turn);
        PlayerBase& player =
            game.PlayersContainer.GetPlayer(turn % 2 == 0 ? OwnerTypes::White : OwnerTypes::Black);
        const DroppedDices thrown(random.Range(1, 7), random.Range(1, 7));
        const auto allowed = FindEnds({position, thrown}, FindSingleMoves);

        game.Board().Init(ToData(position, player.OwnerType()));
        player.DroppedDices = thrown;
        game.MovesController.SetPlayableDices(player);
        const auto offered = FindEnds({position, player.DroppedDices},
            [&](const TurnMoment& moment) { return FindOfferedMoves(game, player, moment); });
        REQUIRE(offered == allowed);

        const auto end = std::next(allowed.begin(), random.Range(0, int(allowed.size())));
        position = std::bit_cast<Position>(*end).Turned();
        if (position.OpponentBorneOff < Position::CheckersCount) continue;
        position = Position::Start();
        ++finished;
    }
    CHECK(finished > 2);
}

} // namespace game
