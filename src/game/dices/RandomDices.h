#pragma once

#include "engine/Random.h"

namespace game
{

/// The two dice of one throw.
struct RandomDices
{
    int First = 0;
    int Second = 0;

    bool IsDoublet() const { return First == Second; }
    bool operator==(const RandomDices&) const = default;

    static RandomDices Throw(engine::Random& random)
    {
        const int first = random.Range(1, 7);
        return {first, random.Range(1, 7)};
    }
};

} // namespace game
