#include "shell/GameStart.h"

#include "engine/input/Input.h"
#include "shell/GameScenes.h"

namespace shell
{

void StartGame(engine::Host& host, const Options& options)
{
    auto& screen = host.State<engine::Screen>();
    screen.SetModel(options.Device);
    if (options.IsLandscape) screen.Turn(engine::Orientation::LandscapeLeft);
    host.State<engine::Input>();
    host.Scenes().SetList(GameScenes());
    host.Scenes().Load(options.Scene.empty() ? GameScenes().front().Name : options.Scene);
}

} // namespace shell
