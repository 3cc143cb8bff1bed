#include "game/bot/BotScoreSystemNew.h"
#include "game/bot/SelfPlay.h"

#include <doctest/doctest.h>

namespace game
{

namespace
{

/// The search as it is meant: every order of the dice, every board scored, nothing left out.
class PlainBotSearch
{
public:
    PlainBotSearch(IBotScoreSystem& scoreSystem, HitsRule hitsRule)
        : m_scoreSystem(scoreSystem), m_hitsRule(hitsRule)
    {
    }

    std::vector<BotMove> Search(const Position& position, const std::vector<int>& dices)
    {
        m_best.reset();
        m_scoreSystem.BeginTurn(position);
        Expand(position, dices, 0);
        if (!m_best)
            for (const int dice : dices)
                Expand(position, {dice}, 0);
        return m_best.value_or(std::vector<BotMove>());
    }

private:
    void Expand(const Position& position, const std::vector<int>& dices, int hits)
    {
        if (dices.empty() || position.BorneOff == 15) return Offer(position, hits);

        for (std::size_t i = 0; i < dices.size(); ++i)
        {
            if (i > 0 && dices[i] == dices[i - 1]) break;

            std::vector<int> left = dices;
            left.erase(left.begin() + std::ptrdiff_t(i));
            for (int from = 24; from >= 0; --from)
            {
                if (!IsLegal(position, from, dices[i])) continue;

                Position next = position;
                const int to = next.Move(from, dices[i]);
                m_moves.push_back({from, to, dices[i]});
                Expand(next, left, hits + next.OpponentOnBar - position.OpponentOnBar);
                m_moves.pop_back();
            }
        }
    }

    static bool IsLegal(const Position& position, int from, int dice)
    {
        if (position.OnBar > 0 ? from != 24 : from == 24 || position.Points[from] <= 0) return false;
        if (from >= dice) return position.Points[from - dice] >= -1;

        for (int point = 23; point > 5; --point)
            if (position.Points[point] > 0) return false;
        for (int point = 5; point > from; --point)
            if (position.Points[point] > 0 && from + 1 != dice) return false;
        return true;
    }

    void Offer(const Position& position, int hits)
    {
        const bool isOver = position.BorneOff == 15;
        if (isOver || m_hitsRule == HitsRule::Any) hits = 0;
        const float score = isOver ? 1e9f : m_scoreSystem.GetScore(position);
        if (m_best && (hits > 1 || (score <= m_bestScore && m_bestHits <= 1))) return;

        m_best = m_moves;
        m_bestScore = score;
        m_bestHits = hits;
    }

    IBotScoreSystem& m_scoreSystem;
    HitsRule m_hitsRule;
    std::vector<BotMove> m_moves;
    std::optional<std::vector<BotMove>> m_best;
    float m_bestScore = 0;
    int m_bestHits = 0;
};

/// Few different scores, so that ties decide often and games go strange ways.
class BotTestCoarseScores final : public IBotScoreSystem
{
public:
    void BeginTurn(const Position&) override {}
    float GetScore(const Position& position) override
    {
        return float(
            (position.OnBar + position.OpponentOnBar * 2 + position.Points[4] + position.Points[19] + 30) %
            3);
    }
};

} // namespace

TEST_CASE("BotMovesSystem: finds what a search of everything finds")
{
    BotTestCoarseScores coarse;
    BotScoreSystemNew heuristic;
    engine::Random random(5);
    for (IBotScoreSystem* scores :
        {static_cast<IBotScoreSystem*>(&coarse), static_cast<IBotScoreSystem*>(&heuristic)})
        for (const HitsRule rule : {HitsRule::Any, HitsRule::AtMostOne})
        {
            BotMovesSystem quick(*scores);
            PlainBotSearch plain(*scores, rule);
            Position position = Position::Start();
            for (int turn = 0; turn < 3000; ++turn)
            {
                const RandomDices thrown = RandomDices::Throw(random);
                std::vector<int> dices(thrown.IsDoublet() ? 4 : 2, thrown.First);
                dices[1] = thrown.Second;
                const std::vector<int> playable = PlayableDices(position, dices);
                const auto found = quick.GetMovesSequence(position, playable, rule);
                REQUIRE(found.Moves == plain.Search(position, playable));

                for (const BotMove& move : found.Moves)
                    position.Move(move.From, move.Dice);
                REQUIRE(found.WasHomeFullAfterMoves == position.IsHomeFull());
                position = position.IsHomeFull() ? Position::Start() : position.Turned();
            }
        }
}

TEST_CASE("BotMovesSystem: a win comes first, and a new player is hit once at most")
{
    struct HitLover final : IBotScoreSystem
    {
        void BeginTurn(const Position&) override {}
        float GetScore(const Position& position) override { return float(position.OpponentOnBar); }
    };
    HitLover scores;
    BotMovesSystem player(scores);

    Position blots{.BorneOff = 13, .OpponentBorneOff = 12};
    blots.Points[23] = 2;
    blots.Points[20] = blots.Points[18] = blots.Points[2] = -1;
    const int dices[] = {3, 5};
    CHECK(player.GetMovesSequence(blots, dices, HitsRule::Any).Moves ==
          std::vector<BotMove>{{23, 20, 3}, {23, 18, 5}});
    CHECK(player.GetMovesSequence(blots, dices, HitsRule::AtMostOne).Moves ==
          std::vector<BotMove>{{23, 20, 3}, {20, 15, 5}});

    Position last{.BorneOff = 13, .OpponentBorneOff = 14};
    last.Points[4] = last.Points[2] = 1;
    last.Points[1] = -1;
    const auto win = player.GetMovesSequence(last, dices);
    CHECK(win.Moves == std::vector<BotMove>{{2, -1, 3}, {4, -1, 5}});
    CHECK(win.WasHomeFullAfterMoves);
}

} // namespace game
