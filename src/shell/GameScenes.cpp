#include "shell/GameScenes.h"

#include "engine/Template.h"

namespace shell
{

std::vector<engine::Scenes::Entry> GameScenes()
{
    const auto fromTemplate = [](const char* name)
    { return [name](engine::Object& root) { engine::BuildTemplate(name, root); }; };
    return {
        {"Gallery", fromTemplate("scenes/gallery")},
        {"TableSketch", fromTemplate("scenes/table_sketch")},
    };
}

} // namespace shell
