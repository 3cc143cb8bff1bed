#pragma once

#include "engine/ObjectRef.h"
#include "engine/Routine.h"

namespace engine
{

class Host;
class Object;
class PaintWalk;
class Placement;

/// What an object can do. Constructors only set fields, since a component may be made to describe its type.
class Component : public Living
{
public:
    Object& Owner() const { return *m_owner; }
    Host& GetHost() const;
    Placement& Place() const;

    bool IsEnabled() const { return m_isEnabled; }
    /// Running routines go on while it is off.
    void SetEnabled(bool isEnabled);
    bool IsActiveAndEnabled() const { return m_isSwitchedOn; }

    /// The first step runs inside the call. It ends with this component, and when its object is switched off;
    /// on an inactive object it doesn't start.
    RoutineHandle StartRoutine(Routine routine);
    void StopRoutines();

    /// This component alone, at the end of the frame.
    void Destroy();

    /// What it means for the drawing of its object and all below it; called for enabled and disabled ones
    /// alike, while their object is active.
    virtual void JoinPainting(PaintWalk&) {}

protected:
    /// Inside the call that makes the object, also on an inactive one.
    virtual void OnCreated() {}
    virtual void OnEnabled() {}
    /// Once, before its first frame.
    virtual void OnStarted() {}
    virtual void OnDisabled() {}
    virtual void OnDestroyed() {}

private:
    friend class Object;
    friend class Host;

    void UpdateSwitch();

    Object* m_owner = nullptr;
    bool m_isEnabled = true;
    bool m_isCreated = false;
    bool m_isSwitchedOn = false;
    bool m_isStarted = false;
    bool m_isWaitingForStart = false;
};

/// Called in every frame, before waiting routines go on.
class IEveryFrame
{
public:
    virtual ~IEveryFrame() = default;
    virtual void OnFrame() = 0;
};

/// Called late in every frame, when all others have moved.
class ILateFrame
{
public:
    virtual ~ILateFrame() = default;
    virtual void OnLateFrame() = 0;
};

/// Called at the very beginning of every frame, before anything is started or moved.
class IEarlyFrame
{
public:
    virtual ~IEarlyFrame() = default;
    virtual void OnEarlyFrame() = 0;
};

/// Called inside the call that changes the size of the object's rectangle.
class ISizeChanged
{
public:
    virtual ~ISizeChanged() = default;
    virtual void OnSizeChanged() = 0;
};

/// Called when a direct child came, went, was switched, re-ordered or has changed its size.
class IChildrenChanged
{
public:
    virtual ~IChildrenChanged() = default;
    virtual void OnChildrenChanged() = 0;
};

class IFocusChanged
{
public:
    virtual ~IFocusChanged() = default;
    virtual void OnFocusChanged(bool hasFocus) = 0;
};

class IPauseChanged
{
public:
    virtual ~IPauseChanged() = default;
    virtual void OnPauseChanged(bool isPaused) = 0;
};

class IQuitting
{
public:
    virtual ~IQuitting() = default;
    virtual void OnQuitting() = 0;
};

} // namespace engine
