#include "shell/GameScenes.h"

namespace shell
{

std::vector<engine::Scenes::Entry> GameScenes()
{
    return {{"Empty", [](engine::Object&) {}}};
}

} // namespace shell
