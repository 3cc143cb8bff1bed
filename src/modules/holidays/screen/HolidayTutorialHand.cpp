#include "modules/holidays/screen/HolidayTutorialHand.h"

#include "engine/Sequence.h"
#include "engine/Type.h"

namespace modules::holidays
{

namespace
{

constexpr float PauseDuration = 2; // seconds: before it comes, and when it has gone
constexpr float StepDuration = 0.3f;
constexpr float PressScale = 0.8f;

} // namespace

void HolidayTutorialHand::StartAnimation()
{
    if (m_running.IsActive()) return;

    using engine::Tween;
    m_hand->Owner().SetActive(true);
    const engine::ObjectRef<engine::ITinted> picture(m_hand);
    m_running = engine::Sequence(*this)
                    .Interval(PauseDuration)
                    .Call([this] { m_hand->Place().SetLocalPosition(m_startPosition); })
                    .Append(Tween::MoveLocal(m_hand, engine::Vector2{}, StepDuration))
                    .Join(Tween::Fade(picture, 1, StepDuration))
                    .Append(Tween::Scale(m_hand, PressScale, StepDuration))
                    .Append(Tween::Scale(m_hand, 1, StepDuration))
                    .Append(Tween::Fade(picture, 0, StepDuration))
                    .Interval(PauseDuration)
                    .Loops(Tween::Endless)
                    .RealTime();
}

void HolidayTutorialHand::StopAnimation()
{
    m_running.Kill();
    m_hand->Place().SetLocalPosition(engine::Vector2{});
    m_hand->Place().SetScale(1);
    m_hand->SetColour(m_hand->GetColour().WithAlpha(0));
    m_hand->Owner().SetActive(false);
}

} // namespace modules::holidays

template struct engine::Registered<modules::holidays::HolidayTutorialHand>;
