#pragma once

#include "engine/Event.h"
#include "engine/input/Pointer.h"
#include "engine/input/Typing.h"

#include <limits>
#include <map>
#include <set>
#include <string>
#include <vector>

namespace engine
{

class PaintOrder;
class Graphic;
class Host;
class TouchBox;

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
    void Press(KeyPress key) { Add({Kind::Key, int(key.What), {}, {}, {}, key.IsMarking}); }
    void Press(Key key) { Press(KeyPress{key}); }
    /// Letters from a keyboard, and those that its input method may still change.
    void Type(std::string text) { Add({Kind::Typed, 0, {}, {}, std::move(text)}); }
    void Compose(std::string text) { Add({Kind::Composed, 0, {}, {}, std::move(text)}); }

    /// Pressed since the last frame. While something is typed into, the back key only ends that.
    bool IsPressed(Key key) const { return m_pressedKeys.contains(key); }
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

    /// The selected object is typed into. While a finger is down that has left it this still holds: nothing
    /// moves away from under the finger because the keyboard goes.
    bool WantsKeyboard() const { return m_wantsKeyboard; }

    /// As long as this object lives, no key and no letter reaches the program: the phone shows something else
    /// over it.
    void WithholdKeysUnder(const Object& cover) { m_cover = cover; }

private:
    friend class TouchBox;

    enum class Kind
    {
        Press,
        Move,
        Release,
        Wheel,
        Key,
        Typed,
        Composed,
    };
    struct Happening
    {
        Kind What;
        int Finger;
        Vector2 Pixels;
        Vector2 Wheel;
        std::string Text;
        bool IsMarking = false;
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

    struct Click
    {
        ObjectRef<Object> What;
        Vector2 Position;
        float Age = std::numeric_limits<float>::infinity();
    };

    void Add(Happening happening) { m_happenings.push_back(std::move(happening)); }
    void Process();
    bool IsForWhatHasGone(Vector2 position) const;
    void TakeKey(const Happening& happening);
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
    Click m_lastClick;
    std::vector<Pointer> m_presses;
    std::vector<TouchBox*> m_boxes;
    ObjectRef<Object> m_selected;
    ObjectRef<const Object> m_cover;
    bool m_wantsKeyboard = false;
    std::set<Key> m_pressedKeys;
    bool m_isMultiTouch = true;
    Subscription m_stageReached;
};

} // namespace engine
