#pragma once

#include "engine/Event.h"
#include "engine/input/Pointer.h"

#include <map>
#include <string>
#include <vector>

namespace engine
{

class PaintOrder;
class Graphic;
class Host;
class TouchBox;

enum class Key
{
    Back,
};

/// Takes what the player does, and hands it to the objects at the beginning of the next frame, so that a
/// press is seen in that frame.
class Input
{
public:
    explicit Input();

    /// From the window or a script, in pixels from the lower left corner.
    void Press(int finger, Vector2 pixels) { Add({Kind::Press, finger, pixels}); }
    void Move(int finger, Vector2 pixels) { Add({Kind::Move, finger, pixels}); }
    void Release(int finger, Vector2 pixels) { Add({Kind::Release, finger, pixels}); }
    void Roll(Vector2 pixels, Vector2 steps) { Add({Kind::Wheel, 0, pixels, steps}); }
    void Press(Key key) { Add({Kind::Key, int(key), {}}); }

    /// Pressed since the last frame.
    bool IsPressed(Key key) const { return m_pressedKey == int(key); }
    /// Fingers that were set down in this frame, wherever.
    const std::vector<Pointer>& Presses() const { return m_presses; }
    bool HasFingerDown() const { return !m_pointers.empty(); }

    /// All that would take a touch at a place of the world, nearest first.
    std::vector<Object*> ObjectsAt(Vector2 world) const;
    /// The nearest box area of the world there.
    TouchBox* BoxAt(Vector2 world) const;

    /// With it off, a second finger is ignored while one is down.
    void SetIsMultiTouch(bool isMultiTouch) { m_isMultiTouch = isMultiTouch; }
    bool IsMultiTouch() const { return m_isMultiTouch; }

    /// The control that was touched last.
    Object* Selected() const { return m_selected.Get(); }
    void Select(Object* object) { m_selected = object; }

    /// Ends a press as if the finger had left: no click follows.
    void Cancel(const Object& object);

private:
    friend class TouchBox;

    enum class Kind
    {
        Press,
        Move,
        Release,
        Wheel,
        Key,
    };
    struct Happening
    {
        Kind What;
        int Finger;
        Vector2 Pixels;
        Vector2 Wheel;
    };
    struct Touch
    {
        Pointer State;
        ObjectRef<Object> Hit;
        ObjectRef<Object> DownHandler;
        ObjectRef<Object> ClickHandler;
        ObjectRef<Object> DragHandler;
        ObjectRef<Object> Entered;
    };

    void Add(Happening happening) { m_happenings.push_back(happening); }
    void Process();
    void Down(const Happening& happening);
    void Moved(const Happening& happening);
    void Up(const Happening& happening);
    void Enter(Touch& touch, Object* hit);
    Object* HitAt(Vector2 world) const;
    template <class T>
    static Object* HandlerAbove(Object* object);
    template <class T, class Call>
    void Tell(const ObjectRef<Object>& object, Call call);

    Host& m_host;
    std::vector<Happening> m_happenings;
    std::map<int, Touch> m_pointers;
    std::vector<Pointer> m_presses;
    std::vector<TouchBox*> m_boxes;
    ObjectRef<Object> m_selected;
    int m_pressedKey = -1;
    bool m_isMultiTouch = true;
    Subscription m_stageReached;
};

} // namespace engine
