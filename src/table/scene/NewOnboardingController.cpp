/*
 * Makes the hint objects from templates and hands them out through their interfaces. Init makes
 * them and ties them to the board; Begin later starts the explanations, and both do nothing when
 * the new onboarding is off. Services can be asked for in either case, as each hint that wasn't
 * made is replaced by an idle one.
 */
#include "table/scene/NewOnboardingController.h"

#include "engine/Template.h"
#include "profile/TutorialSettings.h"
#include "table/hints/InactivityPromptController.h"

namespace table
{

namespace
{

template <class Interface, class Service>
Interface& OrIdle(const engine::ObjectRef<Service>& service, Interface& idle)
{
    // The cast gives both branches the same type, so the result is a reference to an existing
    // object and not a copy.
    return service ? static_cast<Interface&>(*service) : idle;
}

} // namespace

void NewOnboardingController::Init(
    game::Game& game, BoardView& board, const GameWindowView& window, const profile::ExtendedParams& params)
{
    if (!params.IsNewOnboardingEnabled()) return;

    const auto make = [&](const std::string& name, auto& service)
    {
        engine::Object& made = engine::MakeFromTemplate("table/" + name, window.HintsPlace());
        // The component to look for follows from the type of the reference passed in, so the
        // template has to contain that component.
        service = made.Find<std::remove_reference_t<decltype(*service)>>();
    };
    make("tooltip", m_tooltip);
    make("dim_layer", m_background);
    make("popover", m_popover);
    make("dice_highlight", m_diceHighlight);
    m_tooltip->Init(board);
    m_background->Init(game.Board(), board, window);
    m_homesController.emplace(game.Board(), game.Events());
}

void NewOnboardingController::Begin(
    const GameSituationsSharedData& shared, const profile::ExtendedParams& params)
{
    if (!params.IsNewOnboardingEnabled()) return;

    m_tooltip->ExplainTable(
        shared.Game, shared.BoardView, shared.Window.View(), shared.Profile.TutorialSettings);
    ExplainingGameSituationsController.Init(shared);
    if (InactivityPromptController::IsNeeded(shared.Profile, params))
        engine::MakeFromTemplate("table/inactivity_prompt", shared.BoardView.Owner())
            .Find<InactivityPromptController>()
            ->Init(shared, ExplainingGameSituationsController);
}

HintServices NewOnboardingController::Services()
{
    // The references point into the made objects or into this controller, so they mustn't outlive
    // either. Taken before Init, they would be the idle ones even with onboarding on.
    return {OrIdle(m_tooltip, m_idleTooltip), OrIdle(m_popover, m_idlePopover),
        OrIdle(m_background, m_idleBackground), OrIdle(m_diceHighlight, m_idleDiceHighlight)};
}

} // namespace table
