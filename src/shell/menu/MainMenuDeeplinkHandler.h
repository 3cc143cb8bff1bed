#pragma once

#include "game/GameModeController.h"
#include "native_bridge/IVellAppController.h"
#include "shell/launch/DeeplinkManager.h"
#include "shell/menu/MenuModules.h"

namespace shell
{

/// Follows the link that the player came by: to the module that it names, once the menu is on top and no game
/// is about to start. A link that nobody takes waits.
class MainMenuDeeplinkHandler
{
public:
    struct Targets
    {
        IDeeplinkTarget* LiveOps = nullptr;
        IDeeplinkTarget* Tournaments = nullptr;
        IDeeplinkTarget* EventsCore = nullptr;
    };

    MainMenuDeeplinkHandler(Targets targets, DeeplinkManager& deeplinks,
        const game::GameModeController& gameMode, const native_bridge::IVellAppController& app);

    /// `isMenuOnTop` is asked whenever there is a new link.
    void Subscribe(std::function<bool()> isMenuOnTop);
    void Unsubscribe() { m_deepLinkUpdated.End(); }
    /// True when a module's screen was opened.
    bool TryOpenDeepLink();

private:
    bool IsOpened(const std::string& link);

    Targets m_targets;
    DeeplinkManager& m_deeplinkManager;
    const game::GameModeController& m_gameModeController;
    const native_bridge::IVellAppController& m_vellAppController;
    int m_deepLinkNumber = 0; // of attempts, also without a link
    engine::Subscription m_deepLinkUpdated;
};

} // namespace shell
