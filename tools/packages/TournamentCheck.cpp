#include "Checks.h"

#include "PackTexts.h"
#include "engine/Assets.h"
#include "modules/tournaments/TournamentsBundle.h"
#include "persistence/records/Json.h"

#include <fmt/format.h>

#include <stdexcept>

namespace packages
{

using modules::tournaments::TournamentsBundleData;

void CheckTournament(Package& package)
{
    TournamentsBundleData data;
    const auto read = persistence::FromJson(package.File("TournamentsBundleData.json"), data);
    if (!read) throw std::runtime_error("TournamentsBundleData.json: " + read.Error());
    if (!data.IsValid()) throw std::runtime_error("TournamentsBundleData.json: something is missing");

    std::vector<std::string> templates = data.TutorialPages;
    templates.push_back(data.AwardPage);
    for (const auto& screen : data.Screens)
        templates.push_back(screen.Template);
    for (const std::string& name : templates)
        if (engine::FindAsset("templates/" + TournamentsBundleData::TemplateName(name) + ".xml").empty())
            throw std::runtime_error(fmt::format("There is no template {}", name));

    PackTexts(package, data.Localization);
    package.File(data.Localization + ".json"); // throws without any
}

} // namespace packages
