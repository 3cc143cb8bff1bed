#include "table/tutorial/TutorialStepsController.h"

#include "analytics/AnalyticsController.h"
#include "core/di/ProjectContext.h"
#include "engine/Template.h"
#include "engine/canvas/FadingPainter.h"
#include "profile/GameSettings.h"
#include "profile/SmallSettings.h"

namespace table
{

namespace
{

analytics::AnalyticsController& TutorialAnalytics()
{
    return core::Need<analytics::AnalyticsController>();
}

} // namespace

void TutorialStepsController::Run(const TutorialTable& table, std::vector<TutorialStepData> steps,
    int firstStep, profile::UserProfileManager& profile, profile::UserExperienceLevel level)
{
    m_table.emplace(table);
    m_steps = std::move(steps);
    m_profile = &profile;
    m_level = level;
    m_hand = engine::MakeFromTemplate("table/tutorial_hand", table.BoardView.Owner())
                 .Find<UITutorialStepWithHand>();

    profile.AnalyticsSettings.TutorialNumber += 1;
    TutorialAnalytics().SendGTutorialDisplay(level);
    StartRoutine(RunSteps(std::size_t(std::max(firstStep, 0))));
}

engine::Routine TutorialStepsController::RunSteps(std::size_t firstStep)
{
    for (std::size_t i = firstStep; i < m_steps.size(); ++i)
    {
        if (m_steps[i].NeedToSaveStep) StepNeededToSaveStarted.Raise(int(i));
        if (i > 0) TutorialAnalytics().SendGTutorialAction(m_level, int(i), "continue");
        co_await PlayStep(i);
        if (IsLastStepNeededToSave(i)) LastStepNeededToSaveCompleted.Raise();
    }
    TutorialAnalytics().SendGTutorialAction(m_level, int(m_steps.size()), "continue");
    TutorialAnalytics().SendGTutorialFinish(m_level);
    m_hand->Owner().Destroy();
    m_profile->GameSettings.IsTutorialCompleted = true;
    TutorialFinished.Raise();
}

engine::Routine TutorialStepsController::PlayStep(std::size_t index)
{
    const TutorialStepData& data = m_steps[index];
    if (!data.GoesOn) engine::Host::Current().State<engine::PictureFade>().IsWanted = true;
    m_table->Board.Init(data.Board);
    RunStep.Raise({data.Id, int(index) + 1, int(m_steps.size())});
    m_step = TutorialStepBase::Create(*m_table, *m_hand, data);
    m_script = StartRoutine(PlayScript(data.StartDelay));
    co_await m_script;
    m_step.reset();

    co_await engine::Seconds(data.EndDelay);
    for (const game::OwnerTypes owner : {game::OwnerTypes::White, game::OwnerTypes::Black})
        m_table->DicesController.HideDices(owner, game::Motion::Animated);
}

engine::Routine TutorialStepsController::PlayScript(float startDelay)
{
    co_await engine::Seconds(startDelay);
    co_await m_step->Run();
}

void TutorialStepsController::SkipTutorialStep()
{
    if (!m_script.IsRunning()) return;

    m_script.Stop();
    m_step->Reset();
}

bool TutorialStepsController::IsLastStepNeededToSave(std::size_t index) const
{
    return m_steps[index].NeedToSaveStep &&
           std::ranges::none_of(std::span(m_steps).subspan(index + 1), &TutorialStepData::NeedToSaveStep);
}

} // namespace table
