#include "game/HeadlessMatch.h"
#include "profile/GameSettings.h"
#include "profile/TutorialSettings.h"

namespace game
{

TEST_CASE(
    "FirstMoveSelector: new players begin, and first move one checker with two dice in their second game")
{
    struct Case
    {
        std::string_view Name;
        profile::UserExperienceLevel Level;
        int GamesCount;
        bool WasOpeningExplained;
        bool IsThreeAndOne, BeginsAlways;
    };
    using enum profile::UserExperienceLevel;
    const Case cases[] = {
        {"the first game", NeverPlayed, 1, false, false, true},
        {"the second game", TriedToPlay, 2, true, true, true},
        {"who knows the game", Experienced, 5, false, false, false},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        int begun = 0, threeAndOne = 0;
        constexpr int Games = 12;
        for (int game = 0; game < Games; ++game)
        {
            profile::ProfileRun run;
            run.Run.Host.Running.GameChance() = engine::Random(std::uint64_t(game));
            run.Profile.TutorialSettings.SetUserExperienceLevel(c.Level);
            run.Profile.TutorialSettings.WasFirstDicesThrowSituationShown = c.WasOpeningExplained;
            run.Profile.GameSettings.LevelsCounter = c.GamesCount;
            HeadlessMatch match(run, GameplayType::PvB);
            std::optional<profile::ThrownDicesData> opening;
            match.StartGame();
            const auto selected = match.Game().Events().FirstMove.BeforePlayerSelected.Subscribe(
                [&](const profile::ThrownDicesData& thrown) { opening = thrown; });
            match.PlayUntil([&] { return opening.has_value(); });
            if (opening->OwnersTypeInt == int(OwnerTypes::White)) ++begun;
            if (opening->Value1 == 3 && opening->Value2 == 1) ++threeAndOne;
        }
        CHECK((begun == Games) == c.BeginsAlways);
        CHECK((threeAndOne == Games) == c.IsThreeAndOne);
    }
}

} // namespace game
