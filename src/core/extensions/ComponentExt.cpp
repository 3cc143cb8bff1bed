/*
 * Runs actions after a delay or a download as routines of a component, and compares boxes by X and
 * Y while ignoring Z. The public functions build a routine and start it on the host; the routines
 * do the waiting. They take their parameters by value, because a routine goes on after the call
 * that started it has returned and references to the caller's variables could dangle.
 */
#include "core/extensions/ComponentExt.h"

#include "platform/WebRequest.h"

#include <utility>

namespace core
{

namespace
{

engine::Routine RunAfterFrames(std::function<void()> action, int frames)
{
    // A negative count skips the loop just as 0 does.
    for (; frames > 0; --frames)
        co_await engine::EndOfFrame();
    if (action) action();
}

engine::Routine RunAfter(std::optional<engine::Wait> wait, std::function<void()> action)
{
    if (wait) co_await *wait;
    if (action) action();
}

engine::Routine RunDownload(std::string url, int timeOut, std::function<void(float)> onProgress,
    std::function<void(const std::string&)> onError,
    std::function<void(const platform::WebRequest&)> onComplete)
{
    platform::WebRequest request(url);
    request.SetHeader("keep-alive", "timeout=5, max=1000");
    request.SetTimeout(timeOut);
    request.Send();
    while (!request.IsDone())
    {
        // Reported before the first wait, so the caller hears of progress while still inside
        // Download, unless the request is already done.
        if (onProgress) onProgress(request.Progress());
        co_await engine::NextFrame();
    }
    if (request.Outcome() != platform::WebRequest::Result::Success)
    {
        if (onError) onError(request.Error());
    }
    else if (onComplete)
    {
        // The request lives in this routine and goes with it, so the callback must copy what it
        // wants to keep.
        onComplete(request);
    }
}

} // namespace

engine::RoutineHandle DelayFrames(engine::Component& host, std::function<void()> action, int frames)
{
    return host.StartRoutine(RunAfterFrames(std::move(action), frames));
}

engine::RoutineHandle InvokeAction(
    engine::Component& host, std::function<void()> action, float delay, DelayTime time)
{
    return detail::InvokeLater(host, std::move(action), delay, time, engine::NextFrame());
}

engine::RoutineHandle detail::InvokeLater(engine::Component& host, std::function<void()> action, float delay,
    DelayTime time, engine::Wait withoutDelay)
{
    // Anything nearer to zero than a millisecond counts as no delay, on either side: 0.0005 takes
    // the caller's wait, while -1 leaves the wait empty and the action runs at once.
    constexpr float shortest = 0.001f;
    std::optional<engine::Wait> wait;
    if (std::abs(delay) < shortest)
        wait = std::move(withoutDelay);
    else if (delay > 0)
        wait = time == DelayTime::Real ? engine::RealSeconds(delay) : engine::Seconds(delay);
    return host.StartRoutine(RunAfter(std::move(wait), std::move(action)));
}

engine::RoutineHandle Download(engine::Component& host, const std::string& url, int timeOut,
    std::function<void(float)> onProgress, std::function<void(const std::string&)> onError,
    std::function<void(const platform::WebRequest&)> onComplete)
{
    return host.StartRoutine(
        RunDownload(url, timeOut, std::move(onProgress), std::move(onError), std::move(onComplete)));
}

bool ContainsXY(const engine::Box& box, engine::Vector3 point)
{
    // The point becomes a box without extent, so points on the edge count as inside.
    return IntersectsXY(box, {point, {}});
}

bool IntersectsXY(const engine::Box& box, const engine::Box& other, engine::Vector3 move)
{
    const engine::Vector3 min = box.Min(), max = box.Max();
    const engine::Vector3 otherMin = other.Min() + move, otherMax = other.Max() + move;
    // Two spans meet when each begins no later than the other ends, and that must hold on both
    // axes.
    return min.X <= otherMax.X && max.X >= otherMin.X && min.Y <= otherMax.Y && max.Y >= otherMin.Y;
}

engine::Vector3 AllowableDistanceXY(
    const engine::Box& box, const engine::Box& other, engine::Vector3 move, engine::Vector2 direction)
{
    // Kept between the boxes, since edges that merely touch already count as meeting.
    constexpr float gap = 0.0085f;
    const engine::Vector3 min = box.Min(), max = box.Max(), otherMin = other.Min(), otherMax = other.Max();
    const auto isDirection = [&](engine::Vector2 wanted)
    {
        const engine::Vector2 difference = direction - wanted;
        // Compares the squared length, so a direction may be off by about 0.00001; a slanting one
        // matches none of the four and gets zero.
        return engine::Dot(difference, difference) < 1e-10f;
    };
    // The move only decides whether the box is in the way; the answer is measured from its unmoved
    // place. With a still box from 2 to 4, another from -1 to 1 and a move of 1.5, the edge would
    // reach 2.5, so the answer is 2 - 0.0085 - 1 = 0.9915.
    if (isDirection({1, 0}) && min.X <= otherMax.X + move.X) return {min.X - gap - otherMax.X, 0};
    if (isDirection({-1, 0}) && max.X >= otherMin.X + move.X) return {max.X + gap - otherMin.X, 0};
    if (isDirection({0, 1}) && min.Y <= otherMax.Y + move.Y) return {0, min.Y - gap - otherMax.Y};
    if (isDirection({0, -1}) && max.Y >= otherMin.Y + move.Y) return {0, max.Y + gap - otherMin.Y};
    return {};
}

} // namespace core
