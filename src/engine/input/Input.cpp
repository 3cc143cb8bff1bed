#include "engine/input/Input.h"

#include "engine/Alarm.h"
#include "engine/Host.h"
#include "engine/Screen.h"
#include "engine/canvas/Graphic.h"
#include "engine/canvas/PaintOrder.h"
#include "engine/input/TouchBox.h"

namespace engine
{

namespace
{

/// A finger that moves less is still pressing; in world units.
constexpr float InputDragThreshold = 6;

bool IsTypedInto(const Object* object)
{
    return object && object->IsActive() && object->Find<ITyping>();
}

} // namespace

Input::Input() : m_host(Host::Current())
{
    m_stageReached = m_host.StageReached.Subscribe(
        [this](Host::Stage stage)
        {
            if (stage == Host::Stage::Moving) Process();
        });
}

Object* Input::HitAt(Vector2 world) const
{
    const auto hits = ObjectsAt(world);
    return hits.empty() ? nullptr : hits.front();
}

std::vector<Object*> Input::ObjectsAt(Vector2 world) const
{
    PaintOrder list;
    list.Collect(m_host.Scenes().Roots());
    std::vector<Object*> objects;
    for (Graphic* graphic : list.HitsAt(world))
        objects.push_back(&graphic->Owner());
    return objects;
}

TouchBox* Input::BoxAt(Vector2 world) const
{
    TouchBox* nearest = nullptr;
    for (TouchBox* box : m_boxes)
        if (box->Contains(world) && (!nearest || box->Place().Position().Z < nearest->Place().Position().Z))
            nearest = box;
    return nearest;
}

template <class T>
Object* Input::HandlerAbove(Object* object)
{
    for (; object; object = object->Parent())
        if (object->Find<T>()) return object;
    return nullptr;
}

template <class T, class Call>
void Input::Tell(const ObjectRef<Object>& object, Call call)
{
    if (!object) return;
    for (T* handler : object->template FindAll<T>())
    {
        const auto* component = dynamic_cast<const Component*>(handler);
        if (component->IsAlive() && component->IsActiveAndEnabled()) m_host.Guard([&] { call(*handler); });
    }
}

void Input::Process()
{
    // Of a frame that loads a scene the player has seen no more than of any other; of a still screen, all.
    constexpr float LongestFrame = 0.1f;
    const float mostSeen = LongestFrame + float(m_host.State<Alarm>().TakeRest());
    m_lastClick.Age += std::min(m_host.GameTime().RealDelta(), mostSeen);
    m_pressedKeys.clear();
    m_presses.clear();
    if (!m_happenings.empty()) m_host.State<Alarm>().RingIn(0);
    for (const Happening& happening : std::exchange(m_happenings, {}))
        switch (happening.What)
        {
        case Kind::Press:
            Down(happening);
            break;
        case Kind::Move:
            Moved(happening);
            break;
        case Kind::Release:
            Up(happening);
            break;
        case Kind::Key:
        case Kind::Typed:
        case Kind::Composed:
            if (!m_cover) TakeKey(happening);
            break;
        case Kind::Wheel:
        {
            Pointer pointer;
            pointer.Position = m_host.State<Screen>().ToWorld(happening.Pixels);
            pointer.Wheel = happening.Wheel;
            Tell<IWheel>(HandlerAbove<IWheel>(HitAt(pointer.Position)),
                [&](IWheel& handler) { handler.OnWheel(pointer); });
            break;
        }
        }
    m_wantsKeyboard = IsTypedInto(Selected()) || (m_wantsKeyboard && HasFingerDown());
}

void Input::TakeKey(const Happening& happening)
{
    const Key key = Key(happening.Finger);
    if (happening.What == Kind::Key)
    {
        // The keyboard is the first thing to go back from.
        if (key == Key::Back && IsTypedInto(Selected())) return Select(nullptr);
        m_pressedKeys.insert(key);
    }
    Tell<ITyping>(m_selected,
        [&](ITyping& typing)
        {
            if (happening.What == Kind::Typed) return typing.OnTyped(happening.Text);
            if (happening.What == Kind::Composed) return typing.OnComposed(happening.Text);
            typing.OnKey({key, happening.IsMarking});
        });
}

/// Quick taps in one place belong to what the first one hit. Where something else lies by then, such as the
/// next screen, nobody can have meant it yet.
bool Input::IsForWhatHasGone(Vector2 position) const
{
    constexpr float Quick = 0.4f;   // seconds
    constexpr float SamePlace = 24; // world units
    if (m_lastClick.Age > Quick || (position - m_lastClick.Position).Length() > SamePlace) return false;
    return !m_lastClick.What || HandlerAbove<IPointerClick>(HitAt(m_lastClick.Position)) != m_lastClick.What;
}

void Input::Down(const Happening& happening)
{
    if (m_pointers.contains(happening.Finger) || (!m_isMultiTouch && !m_pointers.empty())) return;
    if (IsForWhatHasGone(m_host.State<Screen>().ToWorld(happening.Pixels))) return;

    const bool isFirst = m_pointers.empty();
    Touch& touch = m_pointers[happening.Finger];
    Pointer& state = touch.State;
    state.IsFirst = isFirst;
    state.Finger = happening.Finger;
    state.Position = state.PressPosition = m_host.State<Screen>().ToWorld(happening.Pixels);
    m_presses.push_back(state);
    Object* hit = HitAt(state.Position);
    m_selected = HandlerAbove<IPointerClick>(hit);
    if (!hit) return;

    touch.Hit = hit;
    touch.DownHandler = HandlerAbove<IPointerDown>(hit);
    touch.ClickHandler = HandlerAbove<IPointerClick>(hit);
    touch.DragHandler = HandlerAbove<IDrag>(hit);
    state.Pressed = touch.DownHandler ? touch.DownHandler : touch.ClickHandler;
    Enter(touch, hit);
    Tell<IPointerDown>(touch.DownHandler, [&](IPointerDown& handler) { handler.OnPointerDown(state); });
}

void Input::Enter(Touch& touch, Object* hit)
{
    // Only what the finger came down on learns that it leaves and comes back.
    Object* entered = HandlerAbove<IPointerExit>(hit);
    if (entered != HandlerAbove<IPointerExit>(touch.Hit.Get())) entered = nullptr;
    if (touch.Entered == entered) return;

    const auto left = std::exchange(touch.Entered, ObjectRef<Object>(entered));
    Tell<IPointerExit>(left, [&](IPointerExit& handler) { handler.OnPointerExit(touch.State); });
    Tell<IPointerEnter>(touch.Entered, [&](IPointerEnter& handler) { handler.OnPointerEnter(touch.State); });
}

void Input::Moved(const Happening& happening)
{
    const auto found = m_pointers.find(happening.Finger);
    if (found == m_pointers.end()) return;

    Touch& touch = found->second;
    Pointer& state = touch.State;
    const Vector2 position = m_host.State<Screen>().ToWorld(happening.Pixels);
    state.Delta = position - state.Position;
    state.Position = position;
    if (touch.Hit) Enter(touch, HitAt(position));

    const bool isFar = (position - state.PressPosition).Length() > InputDragThreshold;
    if (!state.IsDragging && isFar && touch.DragHandler)
    {
        state.IsDragging = true;
        // A drag that another object takes over leaves the pressed one unpressed.
        if (touch.DragHandler != touch.ClickHandler)
        {
            Enter(touch, nullptr);
            Tell<IPointerUp>(state.Pressed, [&](IPointerUp& handler) { handler.OnPointerUp(state); });
            touch.ClickHandler = nullptr;
            state.Pressed = nullptr;
        }
        Tell<IBeginDrag>(touch.DragHandler, [&](IBeginDrag& handler) { handler.OnBeginDrag(state); });
    }
    if (state.IsDragging) Tell<IDrag>(touch.DragHandler, [&](IDrag& handler) { handler.OnDrag(state); });
}

void Input::Up(const Happening& happening)
{
    const auto found = m_pointers.find(happening.Finger);
    if (found == m_pointers.end()) return;

    Touch touch = std::move(found->second);
    m_pointers.erase(found);
    Pointer& state = touch.State;
    state.Position = m_host.State<Screen>().ToWorld(happening.Pixels);
    if (!touch.Hit && !touch.ClickHandler && !touch.DragHandler) return;

    Tell<IPointerUp>(state.Pressed, [&](IPointerUp& handler) { handler.OnPointerUp(state); });
    if (touch.ClickHandler && !state.IsDragging)
    {
        Object* hit = HitAt(state.Position);
        if (touch.ClickHandler == HandlerAbove<IPointerClick>(hit))
        {
            m_lastClick = {touch.ClickHandler, state.Position, 0};
            Tell<IPointerClick>(
                touch.ClickHandler, [&](IPointerClick& handler) { handler.OnPointerClick(state); });
        }
    }
    if (state.IsDragging)
        Tell<IEndDrag>(touch.DragHandler, [&](IEndDrag& handler) { handler.OnEndDrag(state); });
    Enter(touch, nullptr);
}

} // namespace engine
