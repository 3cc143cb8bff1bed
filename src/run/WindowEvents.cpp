#include "run/WindowEvents.h"

#include "engine/Host.h"
#include "engine/Screen.h"
#include "engine/draw/Renderer.h"
#include "engine/input/Clipboard.h"
#include "engine/input/Input.h"

#include <SDL.h>

#include <ctime>

namespace run
{

namespace
{

constexpr int MouseFinger = -1;

} // namespace

WindowEvents::WindowEvents(engine::Host& host, engine::Window& window)
    : m_host(host), m_window(window), m_input(host.State<engine::Input>()),
      m_screen(host.State<engine::Screen>())
{
    m_screen.Resize(m_window.Size());
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1"); // or ten Chinese letters are too many
    host.State<engine::Clipboard>().Connect(
        []
        {
            const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
            return std::string(text ? text.get() : "");
        },
        [](const std::string& text) { SDL_SetClipboardText(text.c_str()); });
}

void WindowEvents::Take()
{
    FollowTyping();
    SDL_Event event;
    while (SDL_PollEvent(&event))
        Take(event);
}

/// An input method may only work while something is typed into.
void WindowEvents::FollowTyping()
{
    const bool isTyping = m_input.WantsKeyboard();
    if (isTyping != bool(SDL_IsTextInputActive())) isTyping ? SDL_StartTextInput() : SDL_StopTextInput();
    const engine::Object* selected = m_input.Selected();
    const auto* field = selected ? selected->Find<engine::ITyping>() : nullptr;
    if (!isTyping || !field) return;

    int width = 1, height = 1;
    SDL_GetWindowSize(m_window.Handle(), &width, &height);
    const engine::Vector2 window{float(width), float(height)};
    const engine::Rect picture = engine::Renderer::PlaceInWindow(m_screen.Size(), window);
    const engine::Rect caret = field->CaretInWorld();
    const auto inWindow = [&](engine::Vector2 world)
    { return picture.Min() + m_screen.ToPixels(world) * picture.Size() / m_screen.Size(); };
    const engine::Vector2 low = inWindow(caret.Min()), high = inWindow(caret.Max());
    const SDL_Rect place{int(low.X), int(window.Y - high.Y), int(high.X - low.X), int(high.Y - low.Y)};
    SDL_SetTextInputRect(&place);
}

void WindowEvents::TakeKey(const SDL_Event& event)
{
    using engine::Key;

    const auto& key = event.key.keysym;
    const bool isShift = key.mod & KMOD_SHIFT, isCommand = key.mod & (KMOD_CTRL | KMOD_GUI);
    static const std::map<SDL_Keycode, Key> keys = {{SDLK_ESCAPE, Key::Back}, {SDLK_AC_BACK, Key::Back},
        {SDLK_LEFT, Key::Left}, {SDLK_RIGHT, Key::Right}, {SDLK_UP, Key::Up}, {SDLK_DOWN, Key::Down},
        {SDLK_HOME, Key::Home}, {SDLK_END, Key::End}, {SDLK_BACKSPACE, Key::Backspace},
        {SDLK_DELETE, Key::Delete}, {SDLK_RETURN, Key::Enter}, {SDLK_KP_ENTER, Key::Enter}};
    static const std::map<SDL_Keycode, Key> commands = {
        {SDLK_a, Key::SelectAll}, {SDLK_c, Key::Copy}, {SDLK_x, Key::Cut}, {SDLK_v, Key::Paste}};
    const auto& pressed = isCommand ? commands : keys;
    if (const auto found = pressed.find(key.sym); found != pressed.end())
        m_input.Press({found->second, isShift});
}

engine::Vector2 WindowEvents::ToPixels(float x, float y) const
{
    const engine::Vector2 window = m_window.Size();
    const engine::Rect place = engine::Renderer::PlaceInWindow(m_screen.Size(), window);
    const engine::Vector2 inPicture = engine::Vector2{x, 1 - y} * window - place.Min();
    return inPicture * m_screen.Size() / place.Size();
}

engine::Vector2 WindowEvents::MousePlace(int x, int y) const
{
    int width = 1, height = 1;
    SDL_GetWindowSize(m_window.Handle(), &width, &height);
    return ToPixels(float(x) / float(width), float(y) / float(height));
}

void WindowEvents::Take(const SDL_Event& event)
{
    switch (event.type)
    {
    case SDL_QUIT:
        m_host.Quit();
        break;
    case SDL_MOUSEBUTTONDOWN:
        if (event.button.which != SDL_TOUCH_MOUSEID && event.button.button == SDL_BUTTON_LEFT)
            m_input.Press(MouseFinger, MousePlace(event.button.x, event.button.y));
        break;
    case SDL_MOUSEBUTTONUP:
        if (event.button.which != SDL_TOUCH_MOUSEID && event.button.button == SDL_BUTTON_LEFT)
            m_input.Release(MouseFinger, MousePlace(event.button.x, event.button.y));
        break;
    case SDL_MOUSEMOTION:
        if (event.motion.which != SDL_TOUCH_MOUSEID)
            m_input.Move(MouseFinger, MousePlace(event.motion.x, event.motion.y));
        break;
    case SDL_MOUSEWHEEL:
    {
        int x = 0, y = 0;
        SDL_GetMouseState(&x, &y);
        m_input.Roll(MousePlace(x, y), {event.wheel.preciseX, event.wheel.preciseY});
        break;
    }
    case SDL_FINGERDOWN:
        m_input.Press(int(event.tfinger.fingerId), ToPixels(event.tfinger.x, event.tfinger.y));
        break;
    case SDL_FINGERUP:
        m_input.Release(int(event.tfinger.fingerId), ToPixels(event.tfinger.x, event.tfinger.y));
        break;
    case SDL_FINGERMOTION:
        m_input.Move(int(event.tfinger.fingerId), ToPixels(event.tfinger.x, event.tfinger.y));
        break;
    case SDL_KEYDOWN:
        TakeKey(event);
        break;
    case SDL_TEXTINPUT:
        m_input.Type(event.text.text);
        break;
    case SDL_TEXTEDITING:
        m_input.Compose(event.edit.text);
        break;
    case SDL_TEXTEDITING_EXT:
        m_input.Compose(event.editExt.text);
        SDL_free(event.editExt.text);
        break;
    case SDL_RENDER_DEVICE_RESET:
        m_window.MakeContextAnew();
        m_host.MarkPictureChanged();
        break;
    case SDL_WINDOWEVENT:
        TakeWindow(event.window.event);
        break;
    default:
        break;
    }
}

void WindowEvents::TakeWindow(std::uint8_t event)
{
    switch (event)
    {
    case SDL_WINDOWEVENT_SIZE_CHANGED:
        m_screen.Resize(m_window.Size());
        break;
    case SDL_WINDOWEVENT_EXPOSED:
        m_host.MarkPictureChanged();
        break;
    case SDL_WINDOWEVENT_FOCUS_GAINED:
        tzset(); // the player may come back from a journey
        m_host.SetFocus(true);
        break;
    case SDL_WINDOWEVENT_FOCUS_LOST:
        m_host.SetFocus(false);
        break;
    case SDL_WINDOWEVENT_MINIMIZED:
        m_host.SetPaused(true);
        break;
    case SDL_WINDOWEVENT_RESTORED:
        m_host.SetPaused(false);
        break;
    default:
        break;
    }
}

} // namespace run
