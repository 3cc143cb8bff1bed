#pragma once

#include "engine/Component.h"
#include "engine/Math.h"
#include "engine/Template.h"

#include <functional>

namespace platform
{
class WebRequest;
}

namespace core
{

enum class DelayTime
{
    Game, ///< a time scale of 0 holds it
    Real,
};

// Actions for later. They belong to the host: when it is destroyed or its object is switched off, or when the
// answer is stopped, they never run.

/// After so many ends of frame, the first being that of the current frame. With none it runs inside the call.
engine::RoutineHandle DelayFrames(engine::Component& host, std::function<void()> action, int frames);

/// After so many seconds. Without a delay it runs in the next frame, with a negative one inside the call.
engine::RoutineHandle InvokeAction(
    engine::Component& host, std::function<void()> action, float delay, DelayTime time = DelayTime::Game);

namespace detail
{

engine::RoutineHandle InvokeLater(engine::Component& host, std::function<void()> action, float delay,
    DelayTime time, engine::Wait withoutDelay);

}

/// The same with a value for the action, except that without a delay it runs at the end of the current frame.
template <class Value, std::invocable<Value&> Action>
engine::RoutineHandle InvokeAction(
    engine::Component& host, Action action, float delay, Value value, DelayTime time = DelayTime::Game)
{
    return detail::InvokeLater(
        host, [action = std::move(action), value = std::move(value)]() mutable { action(value); }, delay,
        time, engine::EndOfFrame());
}

/// Takes what lies at a web address into memory, within so many seconds. Every failure, a time-out included,
/// comes as a text for the log.
engine::RoutineHandle Download(engine::Component& host, const std::string& url, int timeOut,
    std::function<void(float)> onProgress, std::function<void(const std::string&)> onError,
    std::function<void(const platform::WebRequest&)> onComplete);

bool ContainsXY(const engine::Box& box, engine::Vector3 point);
/// Touching edges count. The second box is moved first.
bool IntersectsXY(const engine::Box& box, const engine::Box& other, engine::Vector3 move = {});
/// How far the other box may go in one of the four directions before the two would touch; zero when it is not
/// in the way there.
engine::Vector3 AllowableDistanceXY(
    const engine::Box& box, const engine::Box& other, engine::Vector3 move, engine::Vector2 direction);

/// A copy beside the original, at its place.
template <std::derived_from<engine::Component> T>
T& GetInstanceSameParent(const T& original, bool activate)
{
    engine::Object& copy = engine::Copy(original.Owner(), *original.Owner().Parent());
    if (activate) copy.SetActive(true);
    return *copy.Find<T>();
}

} // namespace core
