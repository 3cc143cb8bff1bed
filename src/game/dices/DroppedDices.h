#pragma once

#include <algorithm>
#include <span>
#include <vector>

namespace game
{

/// What is left to play of a side's throw.
struct DroppedDices
{
    DroppedDices() = default;
    DroppedDices(int first, int second) : Dices(first == second ? 4 : 2, first), IsDoublet(first == second)
    {
        if (!IsDoublet) Dices[1] = second;
    }

    std::vector<int> Dices;
    std::vector<int> CanNotUseDices; ///< that no legal play can use
    bool IsDoublet = false;

    void RemoveValue(int value)
    {
        if (const auto found = std::ranges::find(Dices, value); found != Dices.end()) Dices.erase(found);
    }
    void RemoveValues(std::span<const int> values)
    {
        for (const int value : values)
            RemoveValue(value);
    }
    bool Has(int value) const { return std::ranges::find(Dices, value) != Dices.end(); }
    bool CanNotUse(int value) const
    {
        return std::ranges::find(CanNotUseDices, value) != CanNotUseDices.end();
    }
};

} // namespace game
