#include "modules/tournaments/TournamentsBundle.h"

#include <algorithm>

namespace modules::tournaments
{

namespace
{

/// It becomes part of a path.
bool IsTemplateName(const std::string& name)
{
    const auto isAllowed = [](char letter)
    { return (letter >= 'a' && letter <= 'z') || (letter >= '0' && letter <= '9') || letter == '_'; };
    return !name.empty() && std::ranges::all_of(name, isAllowed);
}

} // namespace

bool TournamentsBundleData::IsValid() const
{
    return !Screens.empty() && !TutorialPages.empty() && !Localization.empty() && IsTemplateName(AwardPage) &&
           std::ranges::all_of(TutorialPages, IsTemplateName) &&
           std::ranges::all_of(Screens, IsTemplateName, &Screen::Template);
}

std::shared_ptr<ui::UiSceneSettingsBase> TournamentsBundleData::MakeSceneSettings() const
{
    ui::UiSceneSettingsLazy::DevicePrefabsLazy both;
    for (const auto& [type, name] : Screens)
        both.Views.push_back({TemplateName(name), type});
    // A package may name it; those that were made before there was one don't.
    constexpr const char* Sheet = "TournamentsLeaderboardsModalScreenView";
    if (std::ranges::find(Screens, Sheet, &Screen::Type) == Screens.end())
        both.Views.insert(both.Views.begin(), {TemplateName("leaderboards_sheet"), Sheet});
    both.Objects = both.Views;
    return std::make_shared<ui::UiSceneSettingsLazy>(both, both);
}

} // namespace modules::tournaments
