/*
 * Turns a request such as a move or a fade into a run, and lets the scheduler of the current host
 * play it, so a host must be current when one starts. The factories for objects pair a getter for
 * the start with a setter for the values that follow, RunTowards packs them into a ValueRun, and
 * Start hands that over and returns a handle which shares it. Settings pass through Unbegun, which
 * refuses a tween under way, while callbacks and controls do nothing on one that is over. The
 * searches go through the scheduler's runs and leave out the steps of sequences.
 */
#include "engine/Tween.h"

#include "engine/Host.h"
#include "engine/TweenScheduler.h"

namespace engine
{

namespace
{

// Plain function pointers, so that T can be deduced from a named function. A lambda without
// captures fits too, once T is spelled out.
template <class T>
using PlaceGetter = T (*)(const Placement&);
template <class T>
using PlaceSetter = void (*)(Placement&, T);

// Callers name T, since it cannot be deduced from a lambda.
template <class T>
std::shared_ptr<TweenRun> RunTowards(std::type_identity_t<T> to, double seconds, Ease ease,
    const TweenTarget& target, std::function<T()> get, std::function<void(T)> set)
{
    // `to` is passed twice: the first one only fills the place of the start, which `get` supplies
    // when the tween begins.
    auto run = std::make_shared<ValueRun<T>>(std::move(get), std::move(set), to, to, seconds, ease);
    run->Target = target;
    return run;
}

// Null when the target has no object. The getters and setters keep this pointer and use it
// unchecked, so they must not run once the object is gone.
Placement* PlaceOf(const TweenTarget& target)
{
    Object* object = target.GetObject();
    return object ? &object->Place() : nullptr;
}

template <class T>
std::shared_ptr<TweenRun> RunPlace(const TweenTarget& target, std::type_identity_t<T> to, double seconds,
    Ease ease, PlaceGetter<T> get, PlaceSetter<T> set)
{
    Placement* place = PlaceOf(target);
    return RunTowards<T>(
        to, seconds, ease, target, [=] { return get(*place); }, [=](T value) { set(*place, value); });
}

/// Other axes are read anew each time, so that others may move them meanwhile.
template <class T>
std::shared_ptr<TweenRun> RunAxis(const TweenTarget& target, float T::*axis, float to, double seconds,
    Ease ease, PlaceGetter<T> get, PlaceSetter<T> set)
{
    Placement* place = PlaceOf(target);
    return RunTowards<float>(
        to, seconds, ease, target, [=] { return get(*place).*axis; },
        [=](float value)
        {
            T whole = get(*place);
            whole.*axis = value;
            set(*place, whole);
        });
}

// These wrappers give the methods of a placement the shape of PlaceGetter and PlaceSetter, so that
// tweens of a whole position and of one axis share them.
Vector3 GetWorld(const Placement& place)
{
    return place.Position();
}
void SetWorld(Placement& place, Vector3 position)
{
    place.SetPosition(position);
}
Vector3 GetLocal(const Placement& place)
{
    return place.LocalPosition();
}
void SetLocal(Placement& place, Vector3 position)
{
    place.SetLocalPosition(position);
}
Vector2 GetAnchored(const Placement& place)
{
    return place.AnchoredPosition();
}
void SetAnchored(Placement& place, Vector2 position)
{
    place.SetAnchoredPosition(position);
}

/// The same angle as `from`, at most half a turn away from `to`.
float NearestTurn(float from, float to)
{
    // The remainder lies between -180 and 180. From 350 to 10 the difference is -340 and the way
    // 20, so the start becomes -10, which is the same angle as 350.
    float way = std::remainder(to - from, 360.f);
    // At half a turn both ways are equally long and the remainder's sign says nothing useful, so
    // the given numbers decide. From 180 to -360 it is 180, turned into -180, and the angle falls
    // from -180 to -360. The margin catches half turns that rounding has made slightly shorter.
    if (std::abs(way) > 179.99f) way = std::copysign(way, to - from);
    return to - way;
}

// Unlike the settings, a callback may still be added to a tween that has begun. A null or killed
// run and an empty function are passed over in silence.
void AddCallback(TweenRun* run, TweenRun::Callback TweenRun::*place, std::function<void()> call)
{
    if (!run || run->IsKilled() || !call) return;

    TweenRun::Callback& callback = run->*place;
    // The new function owns the one before it and calls it first, which keeps the order in which
    // they were given.
    if (callback)
        call = [before = callback, call = std::move(call)]
        {
            (*before)();
            call();
        };
    // The pointer is replaced and the old function left as it was, so one that is being called
    // through a shared pointer does not change underneath.
    callback = std::make_shared<const std::function<void()>>(std::move(call));
}

// Collects handles before anything is done to them: a kill or completion runs callbacks, which may
// start or end other tweens while the scheduler's list would still be walked. The handles also
// keep the runs alive meanwhile.
std::vector<Tween> FindTweens(const TweenTarget& target, bool (*isFound)(const TweenRun&, const Object*))
{
    std::vector<Tween> found;
    const Object* object = target.GetObject();
    // Without this, a null object would match the runs whose own group or target is null.
    if (!object) return found;

    for (const auto& run : Host::Current().State<TweenScheduler>().Runs())
        if (!run->IsStep && isFound(*run, object)) found.emplace_back(run);
    return found;
}

bool IsInGroup(const TweenRun& run, const Object* object)
{
    return run.Group == object;
}

bool IsMoving(const TweenRun& run, const Object* object)
{
    return run.Target.GetObject() == object;
}

} // namespace

// The scheduler gets its share first, because the move into the handle empties `run`. The tween
// therefore plays on when the caller drops the handle.
Tween Tween::Start(std::shared_ptr<TweenRun> run)
{
    Host::Current().State<TweenScheduler>().Add(run);
    return Tween(std::move(run));
}

Tween Tween::Move(TweenTarget target, Vector3 to, double seconds, Ease ease)
{
    return Start(RunPlace<Vector3>(target, to, seconds, ease, GetWorld, SetWorld));
}

// Reads and writes x and y alone, so the depth stays what others make it.
Tween Tween::Move(TweenTarget target, Vector2 to, double seconds, Ease ease)
{
    return Start(RunPlace<Vector2>(
        target, to, seconds, ease, [](const Placement& place) { return place.Position().XY(); },
        [](Placement& place, Vector2 position) { place.SetPosition(position); }));
}

Tween Tween::MoveX(TweenTarget target, float to, double seconds, Ease ease)
{
    return Start(RunAxis(target, &Vector3::X, to, seconds, ease, GetWorld, SetWorld));
}

Tween Tween::MoveY(TweenTarget target, float to, double seconds, Ease ease)
{
    return Start(RunAxis(target, &Vector3::Y, to, seconds, ease, GetWorld, SetWorld));
}

Tween Tween::MoveLocal(TweenTarget target, Vector3 to, double seconds, Ease ease)
{
    return Start(RunPlace<Vector3>(target, to, seconds, ease, GetLocal, SetLocal));
}

Tween Tween::MoveLocal(TweenTarget target, Vector2 to, double seconds, Ease ease)
{
    return Start(RunPlace<Vector2>(
        target, to, seconds, ease, [](const Placement& place) { return place.LocalPosition().XY(); },
        [](Placement& place, Vector2 position) { place.SetLocalPosition(position); }));
}

Tween Tween::MoveLocalX(TweenTarget target, float to, double seconds, Ease ease)
{
    return Start(RunAxis(target, &Vector3::X, to, seconds, ease, GetLocal, SetLocal));
}

Tween Tween::MoveLocalY(TweenTarget target, float to, double seconds, Ease ease)
{
    return Start(RunAxis(target, &Vector3::Y, to, seconds, ease, GetLocal, SetLocal));
}

Tween Tween::MoveAnchored(TweenTarget target, Vector2 to, double seconds, Ease ease)
{
    return Start(RunPlace<Vector2>(target, to, seconds, ease, GetAnchored, SetAnchored));
}

Tween Tween::MoveAnchoredX(TweenTarget target, float to, double seconds, Ease ease)
{
    return Start(RunAxis(target, &Vector2::X, to, seconds, ease, GetAnchored, SetAnchored));
}

Tween Tween::MoveAnchoredY(TweenTarget target, float to, double seconds, Ease ease)
{
    return Start(RunAxis(target, &Vector2::Y, to, seconds, ease, GetAnchored, SetAnchored));
}

Tween Tween::Scale(TweenTarget target, Vector3 to, double seconds, Ease ease)
{
    return Start(RunPlace<Vector3>(
        target, to, seconds, ease, [](const Placement& place) { return place.Scale(); },
        [](Placement& place, Vector3 scale) { place.SetScale(scale); }));
}

// Both axes get the same factor and z goes to 1, whatever it was: 3 means (3, 3, 1).
Tween Tween::Scale(TweenTarget target, float to, double seconds, Ease ease)
{
    return Scale(target, Vector3(to, to, 1), seconds, ease);
}

Tween Tween::Rotate(TweenTarget target, float degrees, double seconds, Ease ease, Turn turn)
{
    Placement* place = PlaceOf(target);
    if (turn == Turn::Added)
    {
        // Getter and setter are separate functions with copies of their own, so the angle at the
        // start is shared through the heap.
        const auto start = std::make_shared<float>();
        return Start(RunTowards<float>(
            degrees, seconds, ease, target,
            [=]
            {
                *start = place->Rotation();
                // The tween itself runs from 0 to `degrees`, and the setter adds the start: from
                // 30 with 90 added, half-way is 30 + 45 = 75 and the end 120.
                return 0.f;
            },
            [=](float way) { place->SetRotation(*start + way); }));
    }
    // Only the start differs between the two kinds left. The shortest turn shifts it by full
    // turns, the other takes it as it is, so 0 to 720 goes round twice.
    return Start(RunTowards<float>(
        degrees, seconds, ease, target,
        [=] { return turn == Turn::Shortest ? NearestTurn(place->Rotation(), degrees) : place->Rotation(); },
        [=](float angle) { place->SetRotation(angle); }));
}

Tween Tween::Size(TweenTarget target, Vector2 to, double seconds, Ease ease)
{
    return Start(RunPlace<Vector2>(
        target, to, seconds, ease, [](const Placement& place) { return place.Size(); },
        [](Placement& place, Vector2 size) { place.SetSize(size); }));
}

Tween Tween::Tint(ObjectRef<ITinted> target, Colour to, double seconds, Ease ease)
{
    return Start(RunTowards<Colour>(
        to, seconds, ease, target, [=] { return target->GetColour(); },
        [=](Colour colour) { target->SetColour(colour); }));
}

// The setter reads the colour anew and replaces its alpha alone, so a change to red, green or blue
// during the fade is kept.
Tween Tween::Fade(ObjectRef<ITinted> target, float alpha, double seconds, Ease ease)
{
    return Start(RunTowards<float>(
        alpha, seconds, ease, target, [=] { return target->GetColour().A; },
        [=](float value) { target->SetColour(target->GetColour().WithAlpha(value)); }));
}

Tween Tween::Fade(ObjectRef<IOpacity> target, float opacity, double seconds, Ease ease)
{
    return Start(RunTowards<float>(
        opacity, seconds, ease, target, [=] { return target->Opacity(); },
        [=](float value) { target->SetOpacity(value); }));
}

// A value that goes from 0 to 0 into an empty setter: only its length and its completion count.
// With an empty `action` it is a plain wait.
Tween Tween::Delay(double seconds, std::function<void()> action)
{
    return Value(0, 0, seconds, [](int) {}).OnComplete(std::move(action));
}

// Throws for an empty handle, a step of a sequence and a tween under way. A killed one is let
// through, where a setting has no more effect.
TweenRun& Tween::Unbegun() const
{
    if (!m_run || m_run->IsStep || (m_run->HasBegun() && !m_run->IsKilled()))
        throw std::logic_error("A tween takes settings before it begins");
    return *m_run;
}

// A negative delay counts as none.
Tween Tween::After(double seconds) const
{
    Unbegun().Delay = std::max(seconds, 0.);
    return *this;
}

Tween Tween::Eased(Ease ease) const
{
    Unbegun().Curve = ease;
    return *this;
}

// Anything below one round becomes 1, except the value of `Endless`, which must be told apart
// before the lower limit is applied.
Tween Tween::Loops(int rounds, Loop loop) const
{
    TweenRun& run = Unbegun();
    run.Rounds = rounds == Endless ? Endless : std::max(rounds, 1);
    run.LoopKind = loop;
    return *this;
}

// The start is taken again once the flag is set, since a moment of game time means nothing on the
// real clock.
Tween Tween::RealTime() const
{
    TweenRun& run = Unbegun();
    run.IsRealTime = true;
    run.StartedAt = run.Moment();
    return *this;
}

Tween Tween::TiedTo(TweenTarget owner) const
{
    Unbegun().Owner = owner;
    return *this;
}

Tween Tween::Group(TweenTarget object) const
{
    Unbegun().Group = object.GetObject();
    return *this;
}

Tween Tween::OnStart(std::function<void()> call) const
{
    AddCallback(m_run.get(), &TweenRun::OnStart, std::move(call));
    return *this;
}

Tween Tween::OnStep(std::function<void()> call) const
{
    AddCallback(m_run.get(), &TweenRun::OnStep, std::move(call));
    return *this;
}

Tween Tween::OnComplete(std::function<void()> call) const
{
    AddCallback(m_run.get(), &TweenRun::OnComplete, std::move(call));
    return *this;
}

Tween Tween::OnKill(std::function<void()> call) const
{
    AddCallback(m_run.get(), &TweenRun::OnKill, std::move(call));
    return *this;
}

// A second pause must not move the first moment, or Resume would count too short a break.
void Tween::Pause() const
{
    if (IsActive() && !m_run->PausedAt) m_run->PausedAt = m_run->Moment();
}

void Tween::Resume() const
{
    if (!IsActive() || !m_run->PausedAt) return;

    // Shifts the start by the length of the break, so that progress is kept: started at 2, paused
    // at 5 and resumed at 9, it now counts from 6 and is still 3 seconds in.
    m_run->StartedAt += m_run->Moment() - *m_run->PausedAt;
    m_run->PausedAt.reset();
}

// Steps are left alone here and in Kill, as the sequence that plays them decides when they end.
void Tween::Complete() const
{
    if (m_run && !m_run->IsStep) m_run->Complete();
}

void Tween::Kill() const
{
    if (m_run && !m_run->IsStep) m_run->Kill();
}

void Tween::KillGroup(TweenTarget object)
{
    for (const Tween& tween : FindTweens(object, IsInGroup))
        tween.Kill();
}

void Tween::KillMoving(TweenTarget target)
{
    for (const Tween& tween : FindTweens(target, IsMoving))
        tween.Kill();
}

void Tween::CompleteMoving(TweenTarget target)
{
    for (const Tween& tween : FindTweens(target, IsMoving))
        tween.Complete();
}

// The copies of the handle keep the run alive as long as the wait. An empty handle is over at
// once, with no lateness. Otherwise the lateness tells the routine how long before the frame's end
// the tween was over, so that its next step counts from there.
Wait WaitFor(const Tween& tween)
{
    return {
        .What = Wait::Kind::Condition,
        .IsOver = [tween] { return !tween.IsActive(); },
        .Lateness = [tween] { return tween.m_run ? tween.m_run->EndLateness() : 0; },
    };
}

} // namespace engine
