/*
 * Offers the waiting link to the modules whose kind it matches, in a fixed order, and clears it
 * once one of them has opened a screen.
 */
#include "shell/menu/MainMenuDeeplinkHandler.h"

namespace shell
{

MainMenuDeeplinkHandler::MainMenuDeeplinkHandler(Targets targets, DeeplinkManager& deeplinks,
    const game::GameModeController& gameMode, const native_bridge::IVellAppController& app)
    : m_targets(targets), m_deeplinkManager(deeplinks), m_gameModeController(gameMode),
      m_vellAppController(app)
{
}

void MainMenuDeeplinkHandler::Subscribe(std::function<bool()> isMenuOnTop)
{
    m_deepLinkUpdated = m_deeplinkManager.DeepLinkUpdated.Subscribe(
        [this, isMenuOnTop = std::move(isMenuOnTop)]
        {
            if (isMenuOnTop() && !m_gameModeController.IsGameStarting()) TryOpenDeepLink();
        });
}

bool MainMenuDeeplinkHandler::TryOpenDeepLink()
{
    // Counted before the link is looked at: an attempt that finds no link uses up the first one
    // too.
    ++m_deepLinkNumber;
    const std::string link = m_deeplinkManager.DeepLink();
    if (link.empty() || !IsOpened(link)) return false;

    // Cleared only after a success, so that a refused link is offered again at the next attempt.
    m_deeplinkManager.SetDeepLink({});
    return true;
}

bool MainMenuDeeplinkHandler::IsOpened(const std::string& link)
{
    const auto opens = [&](IDeeplinkTarget* target) { return target && target->TryOpenByDeeplink(link); };
    const bool isUniversal = m_deeplinkManager.IsUniversalDeepLink();
    // A universal link goes to live ops first and to tournaments only when that refuses. A missing
    // module counts as a refusal.
    if ((isUniversal || m_deeplinkManager.IsLiveopsDeepLink()) && opens(m_targets.LiveOps)) return true;

    // A new player sees the menu first.
    const bool isTooEarly = m_vellAppController.SessionNumber() == 1 && m_deepLinkNumber == 1;
    if (!isTooEarly && (isUniversal || m_deeplinkManager.IsTournamentDeepLink()) &&
        opens(m_targets.Tournaments))
        return true;

    return m_deeplinkManager.IsEventsCoreDeepLink() && opens(m_targets.EventsCore);
}

} // namespace shell
