#include "table/hints/InactivityPromptController.h"

#include "analytics/AnalyticsController.h"
#include "core/di/ProjectContext.h"
#include "engine/Type.h"
#include "engine/input/Input.h"
#include "engine/input/TouchBox.h"
#include "profile/GameSettings.h"
#include "profile/TutorialSettings.h"

namespace table
{

using engine::Vector2;
using game::PlayerTypes;

namespace
{

constexpr float WaitDelay = 5; // seconds
constexpr const char* HintType = "hint_when_idle";

template <class T>
const T& AnyOf(const std::vector<T>& choices)
{
    return choices[std::size_t(engine::Host::Current().ShowChance().Range(0, int(choices.size())))];
}

analytics::AnalyticsController& PromptAnalytics()
{
    return core::Need<analytics::AnalyticsController>();
}

} // namespace

bool InactivityPromptController::IsNeeded(
    const profile::UserProfileManager& profile, const profile::ExtendedParams& params)
{
    return profile.TutorialSettings.IsInexperiencedPlayer() &&
           profile.GameSettings.LevelsCounter <= params.RoundsWithInactivityPrompt();
}

void InactivityPromptController::Init(
    const GameSituationsSharedData& shared, const game::IExplainingGameSituationsController& situations)
{
    m_shared.emplace(shared);
    m_situations = &situations;
    m_beforeActivatePlayer = shared.Game.Events().Players.BeforeActivatePlayer.Subscribe(
        [this](game::PlayerBase& player)
        {
            m_waiting.Stop();
            if (player.PlayedBy() == PlayerTypes::User) Wait();
        });
}

void InactivityPromptController::OnFrame()
{
    const auto& presses = GetHost().State<engine::Input>().Presses();
    if (!m_shared || presses.empty()) return;

    if (m_shown) Hide(presses.front().Position);
    const game::PlayerBase* player = m_shared->ActivePlayer();
    if (player && player->PlayedBy() == PlayerTypes::User) Wait();
}

void InactivityPromptController::Wait()
{
    m_waiting.Stop();
    m_waiting = StartRoutine(PromptLater());
}

engine::Routine InactivityPromptController::PromptLater()
{
    co_await engine::Seconds(WaitDelay);
    const bool isBusy = m_situations->IsAnySituationRunning() ||
                        m_shared->Hints.TooltipController.IsShown() ||
                        m_shared->Game.AutocompleteController.IsActivated() ||
                        m_shared->Windows.GetTop() != &m_shared->Window;
    if (isBusy || !IsUsersMove()) co_return;

    m_shown = FindTarget();
    if (!m_shown) co_return;

    m_hand->ShowHand(*m_shown->What, m_shown->Place, m_shown->IsHandMirrored);
    PromptAnalytics().SendGHintAdd(HintType);
}

/// Before the throw there is nothing to move, and no button to end a turn with.
bool InactivityPromptController::IsUsersMove() const
{
    const game::PlayerBase* player = m_shared->ActivePlayer();
    return player && player->PlayedBy() == PlayerTypes::User && player->IsActivated();
}

std::optional<InactivityPromptController::Target> InactivityPromptController::FindTarget() const
{
    const game::PlayerBase& player = *m_shared->ActivePlayer();
    if (!player.HasPossibleMove()) return Target{m_shared->Window.View().EndTurnButton().Owner(), {}};

    std::vector<const game::Move*> moves;
    const game::Checker* selected = m_shared->Game.BoardController.SelectedChecker();
    for (const game::Move& move : player.Moves)
    {
        if (move.To.empty() || !move.From->LastChecker()) continue;
        if (move.From->LastChecker() == selected) return TargetAt(*AnyOf(move.To).Holder, true);
        moves.push_back(&move);
    }
    const game::CheckerHolder& from = *AnyOf(moves)->From;
    if (from.Location() == game::CheckerLocation::Bar) return {};
    return TargetAt(from, false);
}

InactivityPromptController::Target InactivityPromptController::TargetAt(
    const game::CheckerHolder& holder, bool isForMove) const
{
    BoardView& board = m_shared->BoardView;
    const int count = holder.CheckersCount();
    const bool isHome = holder.Location() == game::CheckerLocation::Home;
    const Vector2 place = isHome      ? board.Home(holder.OwnerType()).Place().LocalPosition().XY()
                          : isForMove ? board.Station(holder.Id()).GetCirclePosition(count).XY()
                                      : board.Station(holder.Id()).SpotPosition(count).XY();
    const bool isAtEdge = holder.Id() == 0 || holder.Id() == game::Station::StationsCount - 1;
    return {board.Owner(), place, !isAtEdge};
}

/// A touch on what the hand points at has followed it.
void InactivityPromptController::Hide(Vector2 touched)
{
    const auto& input = GetHost().State<engine::Input>();
    const auto hitAt = [&input](Vector2 place) -> const void*
    {
        const auto controls = input.ObjectsAt(place);
        const auto button = std::ranges::find_if(
            controls, [](const engine::Object* object) { return object->FindAbove<engine::Button>(); });
        if (button != controls.end()) return (*button)->FindAbove<engine::Button>();
        return input.BoxAt(place);
    };
    m_hand->HideHand();
    const void* target = hitAt(m_shown->What->Place().ToWorld() * m_shown->Place);
    m_shown.reset();
    if (target && hitAt(touched) == target) PromptAnalytics().SendGHintUse(HintType);
}

} // namespace table

template struct engine::Registered<table::InactivityPromptController>;
