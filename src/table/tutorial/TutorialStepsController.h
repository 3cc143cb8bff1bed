#pragma once

#include "profile/UserExperienceLevel.h"
#include "profile/UserProfileManager.h"
#include "table/tutorial/TutorialStepBase.h"

namespace table
{

struct TutorialStepEventData
{
    int StepId = 0;
    int StepOrder = 0; ///< from 1 on
    int StepsCount = 0;
};

/// Plays a lesson, one step after the other. All of it ends with this component.
class TutorialStepsController final : public engine::Component
{
public:
    engine::Event<TutorialStepsController, const TutorialStepEventData&> RunStep;
    /// Its index, so that an interrupted lesson goes on from there.
    engine::Event<TutorialStepsController, int> StepNeededToSaveStarted;
    engine::Event<TutorialStepsController> LastStepNeededToSaveCompleted;
    engine::Event<TutorialStepsController> TutorialFinished;

    /// Once. `firstStep` is the index of the step to begin with.
    void Run(const TutorialTable& table, std::vector<TutorialStepData> steps, int firstStep,
        profile::UserProfileManager& profile, profile::UserExperienceLevel level);
    /// Ends the running step at once, with the board as it began. The next one follows as usual.
    void SkipTutorialStep();
    /// What comes after the running step, by its index. It may have been played before.
    void SetNextStep(int index) { m_nextStep = std::size_t(std::max(index, 0)); }
    /// Takes back the last move that the player has made in the running step, and offers it again. Without
    /// one nothing happens.
    std::optional<MoveInfo> UndoLastMove();

    const profile::BoardData& LastStepBoardData() const { return m_steps.back().Board; }

private:
    engine::Routine RunSteps();
    engine::Routine PlayStep(std::size_t index);
    engine::Routine PlayScript(float startDelay);
    bool IsLastStepNeededToSave(std::size_t index) const;

    std::optional<TutorialTable> m_table;
    std::vector<TutorialStepData> m_steps;
    std::unique_ptr<TutorialStepBase> m_step;
    engine::RoutineHandle m_script; ///< of the step
    bool m_isUndoing = false;
    std::size_t m_nextStep = 0;
    engine::ObjectRef<UITutorialStepWithHand> m_hand;
    profile::UserProfileManager* m_profile = nullptr;
    profile::UserExperienceLevel m_level = profile::UserExperienceLevel::None;
};

} // namespace table
