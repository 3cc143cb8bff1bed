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
    SetNextStep(firstStep);
    StartRoutine(RunSteps());
}

engine::Routine TutorialStepsController::RunSteps()
{
    while (m_nextStep < m_steps.size())
    {
        const std::size_t i = m_nextStep++;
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
    const auto position = [this] { return m_table->Board.ToPosition(game::OwnerTypes::White); };
    const game::Position left = position();
    m_table->Board.Init(data.Board);
    if (position() != left) engine::Host::Current().State<engine::PictureFade>().IsWanted = true;
    RunStep.Raise({data.Id, int(index) + 1, int(m_steps.size())});
    m_step = TutorialStepBase::Create(*m_table, *m_hand, data);
    m_script = StartRoutine(PlayScript(data.StartDelay));
    co_await m_script;
    while (std::exchange(m_isUndoing, false))
    {
        m_script = StartRoutine(m_step->RunFromLastMove());
        co_await m_script;
    }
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

std::optional<MoveInfo> TutorialStepsController::UndoLastMove()
{
    const std::optional<MoveInfo> move = m_script.IsRunning() ? m_step->LastMove() : std::nullopt;
    if (!move) return {};

    m_script.Stop();
    m_step->ClearTable();
    m_table->Board.Init(m_table->Board.ToData()); // nothing is lifted or lit
    m_isUndoing = true;
    return move;
}

bool TutorialStepsController::IsLastStepNeededToSave(std::size_t index) const
{
    return m_steps[index].NeedToSaveStep &&
           std::ranges::none_of(std::span(m_steps).subspan(index + 1), &TutorialStepData::NeedToSaveStep);
}

} // namespace table
