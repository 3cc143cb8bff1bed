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
    both.Objects = both.Views;
    return std::make_shared<ui::UiSceneSettingsLazy>(both, both);
}

} // namespace modules::tournaments
