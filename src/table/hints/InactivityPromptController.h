#pragma once

#include "engine/Subscriptions.h"
#include "table/hints/GameSituation.h"
#include "table/window/UITutorialStepWithHand.h"

namespace table
{

/// Shows a new player something useful to tap when they have touched nothing for a while in their own turn.
class InactivityPromptController final : public engine::Component, public engine::IEveryFrame
{
public:
    static void Describe(auto& type) { type("Hand", &InactivityPromptController::m_hand); }

    /// Whether this player gets it in this game.
    static bool IsNeeded(const profile::UserProfileManager& profile, const profile::ExtendedParams& params);

    void Init(
        const GameSituationsSharedData& shared, const game::IExplainingGameSituationsController& situations);
    void OnFrame() override;

private:
    /// What the hand points at.
    struct Target
    {
        engine::ObjectRef<const engine::Object> What;
        engine::Vector2 Place;
        bool IsHandMirrored = true;
    };

    void Wait();
    engine::Routine PromptLater();
    bool IsUsersMove() const;
    std::optional<Target> FindTarget() const;
    Target TargetAt(const game::CheckerHolder& holder, bool isForMove) const;
    void Hide(engine::Vector2 touched);

    engine::ObjectRef<UITutorialStepWithHand> m_hand;
    std::optional<GameSituationsSharedData> m_shared;
    const game::IExplainingGameSituationsController* m_situations = nullptr;
    std::optional<Target> m_shown;
    engine::RoutineHandle m_waiting;
    engine::Subscription m_beforeActivatePlayer;
};

} // namespace table
