#pragma once

#include "engine/Scenes.h"

namespace shell
{

/// Two scenes that show how services, scenes, routines and sequences work together; to read, and to play
/// with:
/// `./play --headless --script scripts/sample.txt`
std::vector<engine::Scenes::Entry> SampleScenes();

} // namespace shell
