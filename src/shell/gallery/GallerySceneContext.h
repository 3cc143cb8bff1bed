#pragma once

#include "shell/launch/SceneContextBase.h"

namespace shell
{

/// A scene for developers: every part that windows are made of, to look at and to tap.
class GallerySceneContext final : public SceneContextBase
{
protected:
    ui::WindowsManager::Settings WindowSettings() const override;
    void OnLaunched() override;
};

} // namespace shell
