#include "game/BoardDataGenerator.h"

namespace game
{

namespace
{

constexpr int PointsCount = 24;
constexpr int CheckersCount = 30;

/// Knuth's subtractive generator, with all arithmetic wrapping around at 32 bits.
class LevelRandom
{
public:
    explicit LevelRandom(std::int32_t seed)
    {
        constexpr std::int32_t Start = 161803398;
        const std::int32_t distance = seed == std::numeric_limits<std::int32_t>::min() ? Max : std::abs(seed);
        std::int32_t last = Start - distance, next = 1;
        m_table[Size] = last;
        for (int i = 1; i < Size; ++i)
        {
            const int place = 21 * i % Size;
            m_table[place] = next;
            next = Difference(last, next);
            last = m_table[place];
        }
        for (int round = 0; round < 4; ++round)
            for (int i = 1; i <= Size; ++i)
                m_table[i] = Difference(m_table[i], m_table[1 + (i + 30) % Size]);
    }

    std::int32_t Next()
    {
        m_first = m_first % Size + 1;
        m_second = m_second % Size + 1;
        std::int32_t next = Wrapped(m_table[m_first], m_table[m_second]);
        if (next == Max) --next;
        if (next < 0) next += Max;
        return m_table[m_first] = next;
    }

private:
    static constexpr std::int32_t Max = std::numeric_limits<std::int32_t>::max();
    static constexpr int Size = 55;

    static std::int32_t Wrapped(std::int32_t from, std::int32_t value)
    {
        return std::int32_t(std::uint32_t(from) - std::uint32_t(value));
    }
    static std::int32_t Difference(std::int32_t from, std::int32_t value)
    {
        const std::int32_t difference = Wrapped(from, value);
        return difference < 0 ? difference + Max : difference;
    }

    std::array<std::int32_t, Size + 1> m_table{}; // from 1 on
    int m_first = 0;
    int m_second = 21;
};

template <class T>
void Shuffle(std::vector<T>& values, LevelRandom& random)
{
    std::vector<std::pair<std::int32_t, T>> drawn;
    for (const T& value : values)
        drawn.emplace_back(random.Next(), value);
    std::ranges::stable_sort(drawn, {}, &std::pair<std::int32_t, T>::first);
    std::ranges::copy(drawn | std::views::values, values.begin());
}

} // namespace

profile::BoardData CreateBoardData(std::int32_t seed)
{
    LevelRandom random(seed);
    std::vector<int> points(PointsCount);
    std::iota(points.begin(), points.end(), 0);
    Shuffle(points, random);

    profile::BoardData board;
    std::vector<profile::Array<std::int32_t>*> sides;
    for (int i = 0; i < CheckersCount; ++i)
        sides.push_back(i % 2 == 0 ? &board.WhiteCheckers : &board.BlackCheckers);
    Shuffle(sides, random);

    int point = 0;
    for (std::size_t i = 0; i < sides.size(); ++i)
    {
        // Neighbours of one colour share a point. Those for whom no point is left join the first of their
        // colour.
        if (i > 0 && sides[i] != sides[i - 1]) ++point;
        sides[i]->push_back(point < PointsCount ? points[point] : sides[i]->front());
    }
    return board;
}

} // namespace game
