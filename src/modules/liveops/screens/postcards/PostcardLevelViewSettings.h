#pragma once

#include "engine/Math.h"
#include "persistence/records/Fields.h"

namespace modules::liveops
{

/// The stamps of one difficulty.
struct PostcardLevelViewDifficultySetting
{
    int Difficulty = 0;
    std::string BackgroundColor;
    std::string MainColor; ///< of the sign, and of the ring around a begun one
    std::string ProgressBackgroundColor;

    using Fields = std::tuple<persistence::Member<&PostcardLevelViewDifficultySetting::Difficulty>,
        persistence::Member<&PostcardLevelViewDifficultySetting::BackgroundColor>,
        persistence::Member<&PostcardLevelViewDifficultySetting::MainColor>,
        persistence::Member<&PostcardLevelViewDifficultySetting::ProgressBackgroundColor>>;
};

/// "PostcardLevelViewSettings" among an event's resources: how its stamps look.
struct PostcardLevelViewSettings
{
    float IconUnlockedScale = 1;
    float IconInProgressScale = 0.7f;
    float SelectedAnimationScale = 0.8f;
    float SelectedAnimationDuration = 0.6f;
    int SelectedItemDifficult = 0; ///< whose colours the chosen stamp takes
    std::vector<PostcardLevelViewDifficultySetting> Difficulties;

    /// Null when there is none.
    const PostcardLevelViewDifficultySetting* Find(int difficulty) const
    {
        const auto found =
            std::ranges::find(Difficulties, difficulty, &PostcardLevelViewDifficultySetting::Difficulty);
        return found == Difficulties.end() ? nullptr : &*found;
    }

    static constexpr const char* Name = "PostcardLevelViewSettings";
    using Fields = std::tuple<persistence::Member<&PostcardLevelViewSettings::IconUnlockedScale>,
        persistence::Member<&PostcardLevelViewSettings::IconInProgressScale>,
        persistence::Member<&PostcardLevelViewSettings::SelectedAnimationScale>,
        persistence::Member<&PostcardLevelViewSettings::SelectedAnimationDuration>,
        persistence::Member<&PostcardLevelViewSettings::SelectedItemDifficult>,
        persistence::Member<&PostcardLevelViewSettings::Difficulties>>;
};

} // namespace modules::liveops
