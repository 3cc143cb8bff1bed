#pragma once

namespace profile
{

enum class UserExperienceLevel
{
    None = 0,
    NeverPlayed = 1,
    TriedToPlay = 2,
    Experienced = 3,
};

} // namespace profile
