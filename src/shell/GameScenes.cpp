#include "shell/GameScenes.h"

#include "engine/Template.h"
#include "shell/PhoneServices.h"
#include "shell/sample/Sample.h"

namespace shell
{

std::vector<engine::Scenes::Entry> GameScenes()
{
    const auto fromTemplate = [](const char* name)
    { return [name](engine::Object& root) { engine::BuildTemplate(name, root); }; };
    std::vector<engine::Scenes::Entry> scenes = {
        {"Gdpr", fromTemplate("scenes/gdpr")},
        {"Bootstrap", fromTemplate("scenes/bootstrap")},
        {"Menu", fromTemplate("scenes/menu")},
        {"Game", fromTemplate("scenes/game")},
        {"Tutorial", fromTemplate("scenes/tutorial")},
        {"Rewarded", fromTemplate("scenes/rewarded")},
        {"Gallery", fromTemplate("scenes/gallery")},
        {"Engine", fromTemplate("scenes/engine")},
        {"BoardDemo", fromTemplate("scenes/board_demo")},
        {"Phone", [](engine::Object& root) { root.AddChild("PhoneServices").Add<PhoneServices>(); }},
    };
    std::ranges::move(SampleScenes(), std::back_inserter(scenes));
    return scenes;
}

} // namespace shell
