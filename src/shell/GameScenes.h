#pragma once

#include "engine/Scenes.h"

namespace shell
{

/// The program's scenes; their place is their build index.
std::vector<engine::Scenes::Entry> GameScenes();

} // namespace shell
