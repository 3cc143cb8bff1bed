#include "run/HeadlessGame.h"

#include "engine/OutstandingWork.h"
#include "engine/canvas/Graphic.h"
#include "engine/canvas/PaintOrder.h"
#include "engine/canvas/ScreenPainter.h"
#include "engine/canvas/Selectable.h"
#include "engine/canvas/Text.h"
#include "engine/draw/Renderer.h"
#include "engine/input/TouchBox.h"
#include "platform/Application.h"
#include "platform/phone/Modules.h"
#include "run/GameStart.h"
#include "ui/windows/WindowsManager.h"

#include <fmt/format.h>

namespace run
{

namespace
{

constexpr double HeadlessFrameSeconds = 1.0 / 64; // a power of two: frames add up without rounding

bool IsCalled(const engine::Object& object, std::string_view name)
{
    for (const engine::Object* above = &object; above; above = above->Parent())
        if (above->Name() == name) return true;
    return false;
}

const engine::Object& NamedAbove(const engine::Object& object, std::string_view name)
{
    const engine::Object* above = &object;
    while (above->Name() != name)
        above = above->Parent();
    return *above;
}

engine::Vector2 MiddleOf(const engine::Object& object)
{
    return object.Place().ToWorld() * object.Place().OwnRect().Centre();
}

/// Its middle, where a finger would touch it.
bool IsOnScreen(const engine::Object& object)
{
    const engine::Vector2 edge = engine::Host::Current().State<engine::Screen>().WorldSize() / 2;
    const engine::Vector2 middle = MiddleOf(object);
    return std::abs(middle.X) <= edge.X && std::abs(middle.Y) <= edge.Y;
}

/// What it can be scrolled in.
const engine::Object* FindListAround(const engine::Object& object)
{
    const engine::Object* above = &object;
    while (above && !above->Find<engine::IDrag>())
        above = above->Parent();
    return above;
}

bool IsInList(const engine::Object& object)
{
    return FindListAround(object) != nullptr;
}

} // namespace

struct HeadlessGame::Display
{
    explicit Display(engine::Host& host) : Painter(host) {}

    engine::Window Window{"Backgammon", {8, 8}, engine::Window::Visibility::Never};
    engine::Renderer Renderer{Window, {8, 8}};
    engine::ScreenPainter Painter;
};

HeadlessGame::HeadlessGame(
    const shell::Options& options, std::function<void(platform::ScriptedPhone&)> preparePhone)
    : m_options(options), m_preparePhone(std::move(preparePhone))
{
    if (m_options.Data.empty()) m_options.Data = m_folder.emplace().Path();
    Start();
}

void HeadlessGame::Start()
{
    m_display.reset();
    m_host.reset();
    m_host = std::make_unique<engine::Host>(m_clock, engine::Host::Settings{m_options.Seed.value_or(1)});
    m_host->Logging().SetSink(
        [this](engine::LogType type, std::string_view text)
        {
            Note(text);
            const bool isError = type == engine::LogType::Error || type == engine::LogType::Exception;
            if (std::lock_guard lock(m_logMutex); isError) m_errors.emplace_back(text);
        });
    m_host->State<platform::Surroundings>() = m_surroundings;
    m_phone = &StartGame(*m_host, m_options, [this](std::string_view call) { Note(call); });
    if (m_preparePhone) m_preparePhone(*m_phone);
    Frame();
}

HeadlessGame::~HeadlessGame() = default;

void HeadlessGame::BeginIn(std::string scene)
{
    m_host.reset();
    m_log.clear();
    m_options.Scene = std::move(scene);
    Start();
}

void HeadlessGame::Frame()
{
    m_host->Outstanding().Settle();
    m_clock.Advance(HeadlessFrameSeconds);
    m_host->Outstanding().Settle();
    m_host->Frame();
    if (m_host->HasQuit() && m_host->State<platform::Application>().IsRestarting()) Start();
}

std::vector<std::string> HeadlessGame::TakeErrors()
{
    std::lock_guard lock(m_logMutex);
    return std::exchange(m_errors, {});
}

void HeadlessGame::Note(std::string_view line)
{
    std::lock_guard lock(m_logMutex);
    m_log.emplace_back(line);
}

void HeadlessGame::SkipLessons()
{
    m_options.SkipsLessons = m_host->State<shell::Options>().SkipsLessons = true;
}

void HeadlessGame::Run(double seconds)
{
    m_hasRun = true;
    for (double rest = seconds; rest > 0; rest -= HeadlessFrameSeconds)
        Frame();
}

const engine::Object* HeadlessGame::FindDrawn(
    std::string_view name, bool (*isWanted)(const engine::Object& object))
{
    engine::PaintOrder order;
    order.Collect(m_host->Scenes().Roots());
    for (auto item = order.Items().rbegin(); item != order.Items().rend(); ++item)
    {
        if (item->Opacity * item->What->ShownColour().A <= 0) continue;
        if (!IsCalled(item->What->Owner(), name)) continue;
        const engine::Object& drawn = NamedAbove(item->What->Owner(), name);
        if (isWanted(drawn)) return &drawn;
    }
    return nullptr;
}

const engine::Object* HeadlessGame::FindSeen(std::string_view name)
{
    return FindDrawn(name, IsOnScreen);
}

/// False when it comes no nearer.
bool HeadlessGame::DragIntoView(std::string_view name)
{
    constexpr double UntilAtRest = 1;

    const engine::Object* hidden = FindDrawn(name, IsInList);
    if (!hidden) return false;

    const auto& screen = m_host->State<engine::Screen>();
    const engine::Vector2 most = screen.WorldSize() * 0.4f;
    const engine::Vector2 from = MiddleOf(*FindListAround(*hidden)), way = from - MiddleOf(*hidden);
    const engine::Vector2 step{std::clamp(way.X, -most.X, most.X), std::clamp(way.Y, -most.Y, most.Y)};
    DragPixels(screen.ToPixels(from), screen.ToPixels(from + step));
    Run(UntilAtRest);
    hidden = FindDrawn(name, IsInList);
    return hidden && (from - MiddleOf(*hidden)).Length() < way.Length() - 1;
}

engine::Vector2 HeadlessGame::PlaceOf(std::string_view name)
{
    if (const engine::Object* seen = FindSeen(name)) return MiddleOf(*seen);

    for (engine::Object* root : m_host->Scenes().Roots())
        for (const auto* box : root->FindAllBelow<engine::TouchBox>())
            if (box->IsActiveAndEnabled() && box->Owner().Name() == name && IsOnScreen(box->Owner()))
                return MiddleOf(box->Owner());
    if (DragIntoView(name)) return PlaceOf(name);
    throw std::runtime_error(fmt::format("{} is not seen", name));
}

std::string HeadlessGame::TopWindow()
{
    const auto* windows = ui::WindowsManager::FindOnTop();
    return windows ? windows->GetTop()->ScreenId() : std::string();
}

bool HeadlessGame::IsReady(std::string_view name)
{
    const engine::Object* seen = FindSeen(name);
    const auto* control = seen ? seen->FindBelow<engine::Selectable>() : nullptr;
    return seen && (!control || control->IsInteractable());
}

std::string HeadlessGame::TextOf(std::string_view name)
{
    const engine::Object* seen = FindSeen(name);
    const auto* text = seen ? seen->FindBelow<engine::Text>() : nullptr;
    if (!text) throw std::runtime_error(fmt::format("{} shows no text", name));
    return text->GetText();
}

engine::Vector2 HeadlessGame::ToPixels(engine::Vector2 place)
{
    const auto& screen = m_host->State<engine::Screen>();
    const engine::Vector2 pixels = place * screen.PixelsPerUnit();
    return {pixels.X, screen.Height() - pixels.Y};
}

void HeadlessGame::SetFingerDown(engine::Vector2 pixels)
{
    m_host->State<engine::Input>().Press(0, pixels);
}

void HeadlessGame::MoveFinger(engine::Vector2 pixels)
{
    m_host->State<engine::Input>().Move(0, pixels);
}

void HeadlessGame::LiftFinger(engine::Vector2 pixels)
{
    m_host->State<engine::Input>().Release(0, pixels);
}

void HeadlessGame::Tap(std::string_view name)
{
    TapPixels(m_host->State<engine::Screen>().ToPixels(PlaceOf(name)));
}

void HeadlessGame::Tap(engine::Vector2 place)
{
    TapPixels(ToPixels(place));
}

void HeadlessGame::TapPixels(engine::Vector2 pixels)
{
    SetFingerDown(pixels);
    Frame();
    LiftFinger(pixels);
    Frame();
}

void HeadlessGame::Drag(engine::Vector2 from, engine::Vector2 to)
{
    DragPixels(ToPixels(from), ToPixels(to));
}

void HeadlessGame::DragPixels(engine::Vector2 from, engine::Vector2 to)
{
    constexpr int Steps = 16;
    SetFingerDown(from);
    for (int step = 1; step <= Steps; ++step)
    {
        Frame();
        MoveFinger(Lerp(from, to, float(step) / Steps));
    }
    Frame();
    LiftFinger(to);
    Frame();
}

void HeadlessGame::Press(engine::Key key)
{
    m_host->State<engine::Input>().Press(key);
    Frame();
}

void HeadlessGame::Type(std::string text)
{
    m_host->State<engine::Input>().Type(std::move(text));
    Frame();
}

void HeadlessGame::Rotate()
{
    auto& screen = m_host->State<engine::Screen>();
    screen.Turn(screen.IsLandscape() ? engine::Orientation::Portrait : engine::Orientation::LandscapeLeft);
    Frame();
}

void HeadlessGame::ResizeWindow(engine::Vector2 size)
{
    m_host->State<engine::Screen>().Resize(size);
    Frame();
}

void HeadlessGame::TurnWindow()
{
    const engine::Vector2 size = m_host->State<engine::Screen>().Size();
    ResizeWindow({size.Y, size.X});
}

void HeadlessGame::LeaveFor(double seconds)
{
    const auto setSeen = [this](bool isSeen)
    {
        m_host->SetPaused(!isSeen);
        m_host->SetFocus(isSeen);
        Frame();
    };
    setSeen(false);
    m_clock.Advance(seconds); // a phone gives no frames to what isn't seen
    setSeen(true);
}

void HeadlessGame::OpenLink(std::string link)
{
    m_host->State<platform::Surroundings>().Link = std::move(link);
    if (m_hasRun) LeaveFor(1);
}

void HeadlessGame::SetClock(engine::DateTime local)
{
    const engine::DateTime before = m_clock.UtcNow(), now = m_clock.ToUtc(local);
    m_clock.SetUtcNow(now);
    if (m_hasRun) m_surroundings.ClockIsAhead += now.Ticks() - before.Ticks();
    m_host->State<platform::Surroundings>().ClockIsAhead = m_surroundings.ClockIsAhead;
}

void HeadlessGame::SetConfig(const std::string& key, std::string value)
{
    m_host->State<platform::Surroundings>().Config[key] = value;
    m_options.Config[key] = std::move(value); // for when the program begins anew
    if (m_hasRun) platform::SendConfig(*m_phone);
}

void HeadlessGame::Native(const std::string& message, std::optional<std::string> data)
{
    if (!m_hasRun) return m_phone->Replace(message, std::move(data));

    m_phone->Send(message, data.value_or(std::string()));
    Frame();
}

engine::Picture HeadlessGame::Shot()
{
    if (!m_display) m_display = std::make_unique<Display>(*m_host);
    m_display->Painter.Paint(m_display->Renderer);
    return m_display->Renderer.Read();
}

std::vector<std::string> HeadlessGame::Log() const
{
    std::lock_guard lock(m_logMutex);
    return m_log;
}

bool HeadlessGame::HasLogged(std::string_view text) const
{
    std::lock_guard lock(m_logMutex);
    return std::ranges::any_of(m_log, [&](const std::string& line) { return line.find(text) != line.npos; });
}

} // namespace run
