#pragma once

#include "table/hints/GameSituation.h"

namespace table
{

/// Explains one situation, and knows whether it is still being explained.
class GameSituationController
{
public:
    using Continue = std::function<void()>;

    GameSituationController(const GameSituationsSharedData& shared, GameSituation situation)
        : m_shared(shared), m_situation(std::move(situation))
    {
    }
    virtual ~GameSituationController() = default;

    static std::unique_ptr<GameSituationController> Create(
        const GameSituationsSharedData& shared, GameSituation situation);

    bool IsRunning() const { return m_isRunning; }
    bool IsActive(GameSituationHook hook, const GameSituationMoment& moment) const;
    /// `goOn` is what the game does next, if anything.
    virtual void Run(const GameSituationMoment& moment, Continue goOn) = 0;

protected:
    const GameSituationsSharedData& Shared() const { return m_shared; }
    const GameSituation& Situation() const { return m_situation; }

    void Begin();
    /// Reported with what has ended it.
    void End(std::string_view action);

private:
    const GameSituationsSharedData& m_shared;
    GameSituation m_situation;
    bool m_isRunning = false;
};

} // namespace table
