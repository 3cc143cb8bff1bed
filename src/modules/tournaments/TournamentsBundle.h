#pragma once

#include "core/bundles/BundleOpening.h"
#include "localization/LocalizationFile.h"
#include "modules/tournaments/TournamentsServices.h"
#include "ui/windows/UiSceneSettings.h"

namespace modules::tournaments
{

/// What a tournament's package says about its screens. All templates are the module's own, and lie in
/// "templates/tournaments".
struct TournamentsBundleData
{
    /// A template for a component.
    struct Screen
    {
        std::string Type;
        std::string Template;

        using Fields = std::tuple<persistence::Member<&Screen::Type>, persistence::Member<&Screen::Template>>;
    };

    /// The first that fits is taken: a component stands also for those that derive from it.
    std::vector<Screen> Screens;
    std::vector<std::string> TutorialPages;
    std::string AwardPage;
    /// The file that lists those with texts.
    std::string Localization;

    /// Also when a name would lead out of the module's folder.
    bool IsValid() const;
    std::shared_ptr<ui::UiSceneSettingsBase> MakeSceneSettings() const;
    static std::string TemplateName(const std::string& name) { return "tournaments/" + name; }

    using Fields = std::tuple<persistence::Member<&TournamentsBundleData::Screens>,
        persistence::Member<&TournamentsBundleData::TutorialPages>,
        persistence::Member<&TournamentsBundleData::AwardPage>,
        persistence::Member<&TournamentsBundleData::Localization>>;
};

} // namespace modules::tournaments
