#pragma once

#include "engine/Component.h"
#include "ui/windows/WindowsManager.h"

namespace modules::rewarded
{

/// The scene above the game's that holds the pop-up. Its windows are its own: nobody finds them in a
/// container.
class RewardedSceneContext final : public engine::Component
{
public:
    static void Describe(auto& type) { type("Windows", &RewardedSceneContext::m_windows); }

protected:
    void OnStarted() override;

private:
    engine::ObjectRef<ui::WindowsManager> m_windows;
};

} // namespace modules::rewarded
