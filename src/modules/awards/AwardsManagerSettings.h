#pragma once

#include "modules/awards/AwardModels.h"

namespace modules::awards
{

/// The crown that lies on a medal, with the player's place on it.
struct CrownSettings
{
    MedalSubType CrownType = MedalSubType::None;
    std::string CrownSprite;
    std::string RankColor; ///< #RRGGBB

    using Fields = std::tuple<persistence::Member<&CrownSettings::CrownType>,
        persistence::Member<&CrownSettings::CrownSprite>, persistence::Member<&CrownSettings::RankColor>>;
};

struct AwardsManagerSettings
{
    /// The tabs of the screen.
    ActiveOptions Options = ActiveOptions::None;
    /// The player may drag from one tab to the next.
    bool EnabledSwipes = true;
    /// A cup shows its progress from the beginning on.
    bool ShowProgressOnZero = true;
    bool ShowNewAwardsBadges = true;
    std::vector<CrownSettings> Crowns;

    /// Null when medals of this kind have none.
    const CrownSettings* FindCrown(MedalSubType type) const
    {
        const auto found = std::ranges::find(Crowns, type, &CrownSettings::CrownType);
        return found == Crowns.end() ? nullptr : &*found;
    }

    using Fields = std::tuple<persistence::Member<&AwardsManagerSettings::Options>,
        persistence::Member<&AwardsManagerSettings::EnabledSwipes>,
        persistence::Member<&AwardsManagerSettings::ShowProgressOnZero>,
        persistence::Member<&AwardsManagerSettings::ShowNewAwardsBadges>,
        persistence::Member<&AwardsManagerSettings::Crowns>>;
};

/// Those of `settings/awards.json`.
AwardsManagerSettings LoadAwardsSettings();

} // namespace modules::awards
