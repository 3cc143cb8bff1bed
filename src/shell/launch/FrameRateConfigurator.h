#pragma once

namespace shell
{

/// Asks for as many frames a second as the game's motions need. A phone that can't be asked is left as it is.
class FrameRateConfigurator
{
public:
    /// Once, before the first scene.
    static void OnInitializeBeforeSceneLoad();
};

} // namespace shell
