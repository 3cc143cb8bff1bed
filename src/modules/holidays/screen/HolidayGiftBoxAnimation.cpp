#include "modules/holidays/screen/HolidayGiftBoxAnimation.h"

#include "engine/Type.h"

namespace modules::holidays
{

namespace
{

// Before the speed has its say, in seconds.

struct GiftScale
{
    float Start, Duration;
    engine::Vector3 Scale;
};
constexpr GiftScale GiftScales[] = {
    {0.00f, 0.10f, {1.28f, 1.28f, 1.28f}},
    {0.10f, 0.05f, {0.85f, 0.85f, 0.85f}},
    {0.15f, 0.03f, {0.8f, 1.14f, 0.88f}},
    {0.18f, 0.07f, {1, 1, 1}},
    {0.25f, 0.05f, {0.8f, 1.14f, 0.88f}},
    {0.30f, 0.05f, {1.15f, 0.83f, 1}},
    {0.35f, 0.10f, {1.39f, 2.08f, 1.49f}},
    {0.45f, 0.05f, {2, 2, 2}},
    {0.50f, 0.13f, {2.29f, 1.78f, 1.43f}},
    {0.63f, 0.03f, {1, 1, 1}},
    {0.66f, 0.04f, {2.34f, 2.28f, 2.5f}},
    {0.81f, 0.02f, {2.74f, 2.71f, 2.6f}},
    {0.83f, 0.03f, {3.13f, 2.5f, 2.71f}},
    {0.86f, 0.05f, {3.34f, 2.48f, 3}},
};

struct GiftTurn
{
    float Start, Duration;
    float Degrees;
};
constexpr GiftTurn GiftTurns[] = {
    {0.00f, 0.10f, 10},
    {0.10f, 0.05f, 0},
    {0.50f, 0.03f, -8.74f},
    {0.53f, 0.04f, 9.7f},
    {0.57f, 0.03f, -8.74f},
    {0.60f, 0.03f, -4.37f},
    {0.63f, 0.03f, 0},
};

struct GiftRise
{
    float Start, Duration;
    float Heights; ///< upwards, in heights of the box
};
constexpr GiftRise GiftRises[] = {
    {0.10f, 0.05f, -0.15f},
    {0.25f, 0.10f, -0.24f},
    {0.35f, 0.10f, 0.69f},
    {0.45f, 0.05f, -0.36f},
    {0.66f, 0.04f, 0.77f},
    {0.70f, 0.10f, 0.32f},
};

constexpr float GiftFlightStart = 0.15f, GiftFlightDuration = 0.1f;
constexpr float GiftOpensAt = 0.7f, GiftFadeDuration = 0.1f;

/// By a distance, wherever others have moved it: each step adds what is new.
engine::Tween Rise(engine::ObjectRef<engine::Object> object, float distance, float seconds)
{
    return engine::Tween::Value(0, distance, seconds,
        [object = std::move(object), risen = 0.f](float height) mutable
        {
            engine::Placement& place = object->Place();
            const float added = height - std::exchange(risen, height);
            place.SetAnchoredPosition(place.AnchoredPosition() + engine::Vector2{0, added});
        });
}

} // namespace

engine::Tween HolidayGiftBoxAnimation::GetSequence(engine::Vector2 target, std::function<void()> onOpen)
{
    using engine::Tween;
    const engine::ObjectRef<engine::Object> box(Owner());
    const float height = Place().Size().Y, second = 1 / m_speed;
    const engine::Sequence flight(*this);
    for (const GiftScale& step : GiftScales)
        flight.Insert(step.Start * second, Tween::Scale(box, step.Scale, step.Duration * second));
    for (const GiftTurn& step : GiftTurns)
        flight.Insert(step.Start * second, Tween::Rotate(box, step.Degrees, step.Duration * second));
    for (const GiftRise& step : GiftRises)
        flight.Insert(step.Start * second, Rise(box, step.Heights * height, step.Duration * second));
    flight.Insert(GiftFlightStart * second, Tween::Move(box, target, GiftFlightDuration * second));
    flight.Call(GiftOpensAt * second, std::move(onOpen));
    for (const auto& graphic : m_graphics)
        flight.Insert(GiftOpensAt * second, Tween::Fade(graphic, 0, GiftFadeDuration * second));
    return flight.RealTime();
}

} // namespace modules::holidays

template struct engine::Registered<modules::holidays::HolidayGiftBoxAnimation>;
