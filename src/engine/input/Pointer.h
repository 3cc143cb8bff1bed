#pragma once

#include "engine/Math.h"
#include "engine/ObjectRef.h"

namespace engine
{

class Object;

/// One finger, or the mouse, from its press to its release. Places are in the world.
struct Pointer
{
    int Finger = 0;
    Vector2 Position;
    Vector2 PressPosition;
    /// Since the last event.
    Vector2 Delta;
    Vector2 Wheel;
    /// What was pressed, and what got the press or would get the drag.
    ObjectRef<Object> Pressed;
    bool IsDragging = false;
    /// Nothing else was down when this one came. Screens and mice number their touches as they like.
    bool IsFirst = false;
};

// What an object does with touches. The topmost object under the finger gets them, or its nearest parent that
// has a handler of that kind; all handlers of that object are called.

class IPointerDown
{
public:
    virtual ~IPointerDown() = default;
    virtual void OnPointerDown(const Pointer& pointer) = 0;
};

/// Wherever the finger is by then.
class IPointerUp
{
public:
    virtual ~IPointerUp() = default;
    virtual void OnPointerUp(const Pointer& pointer) = 0;
};

/// Pressed and released on the same object, without a drag.
class IPointerClick
{
public:
    virtual ~IPointerClick() = default;
    virtual void OnPointerClick(const Pointer& pointer) = 0;
};

/// The finger has left the pressed object, or the screen.
class IPointerExit
{
public:
    virtual ~IPointerExit() = default;
    virtual void OnPointerExit(const Pointer& pointer) = 0;
};

class IPointerEnter
{
public:
    virtual ~IPointerEnter() = default;
    virtual void OnPointerEnter(const Pointer& pointer) = 0;
};

class IBeginDrag
{
public:
    virtual ~IBeginDrag() = default;
    virtual void OnBeginDrag(const Pointer& pointer) = 0;
};

class IDrag
{
public:
    virtual ~IDrag() = default;
    virtual void OnDrag(const Pointer& pointer) = 0;
};

class IEndDrag
{
public:
    virtual ~IEndDrag() = default;
    virtual void OnEndDrag(const Pointer& pointer) = 0;
};

class IWheel
{
public:
    virtual ~IWheel() = default;
    virtual void OnWheel(const Pointer& pointer) = 0;
};

} // namespace engine
