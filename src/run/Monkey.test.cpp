#include "engine/canvas/Selectable.h"
#include "engine/input/Input.h"
#include "platform/Application.h"
#include "platform/Surroundings.h"
#include "platform/files/DeviceFiles.h"
#include "run/StoredGame.h"
#include "run/TapPlayer.h"
#include "services/Services.h"
#include "ui/SceneHelper.h"

#include <doctest/doctest.h>
#include <fmt/ranges.h>

namespace run
{

namespace
{

/// The device's, which may have no room left.
class FillingDisk final : public platform::DeviceFiles
{
public:
    std::error_code Write(const Path& path, platform::BytesView content) override
    {
        return IsFull ? Refusal() : DeviceFiles::Write(path, content);
    }
    std::error_code Append(const Path& path, platform::BytesView content) override
    {
        return IsFull ? Refusal() : DeviceFiles::Append(path, content);
    }

    std::atomic<bool> IsFull = false;

private:
    static std::error_code Refusal() { return std::make_error_code(std::errc::no_space_on_device); }
};

/// Taps whatever can be tapped, and all else that happens to a game on a phone happens to it meanwhile.
class Monkey
{
public:
    explicit Monkey(std::uint64_t seed)
        : m_chance(seed),
          m_game({.Device = seed % 2 == 0 ? engine::Device::Tablet() : engine::Device::Phone(),
                     .Language = seed % 3 == 1 ? "ar" : "",
                     .Seed = seed,
                     .ShowsAds = seed % 3 == 0,
                     .SkipsLessons = seed % 4 != 0},
              [this](auto&) { platform::SetFiles(m_disk); })
    {
    }

    /// Afterwards all is well, and the player wants to go back to the menu.
    void Visit(int acts)
    {
        for (int i = 0; i < acts; ++i)
        {
            Act();
            CheckErrors();
        }
        if (m_held) HoldFinger();
        platform::Application::Current().SetNetwork(true);
        services::FindServices()->Server.SetFault("/", {});
        m_disk->IsFull = false;
        m_game.ResizeWindow(m_game.Running().State<engine::Screen>().Model().Size);
        GoHome();
        CheckErrors();
        CHECK(m_game.Running().GameTime().Scale() == 1);
    }

private:
    struct Control
    {
        std::string Name;
        engine::Vector2 Place; ///< as `HeadlessGame::Tap` takes it
    };

    void Act()
    {
        const engine::Vector2 size = m_game.Running().State<engine::Screen>().WorldSize();
        const auto place = [&] { return engine::Vector2{m_chance.Share(), m_chance.Share()} * size; };
        switch (m_chance.Range(0, 40))
        {
        case 0:
        case 1:
            return m_game.Press(engine::Key::Back);
        case 2:
            return m_game.TurnWindow();
        case 3:
            return m_game.Rotate();
        case 4:
            return m_game.Drag(place(), place());
        case 5:
            return m_chance.Index(3) == 0 ? ComeByLink()
                                          : m_game.LeaveFor(std::pow(10, m_chance.Range(-1.f, 5.5f)));
        case 6:
            return m_game.SetClock(m_game.Running().WorldClock().Now().AddDays(m_chance.Range(-30.f, 30.f)));
        case 7:
            return platform::Application::Current().SetNetwork(m_chance.Index(2) > 0);
        case 8:
            return DisturbServices();
        case 9:
            return ChangeEvents();
        case 10:
            return m_game.Type("<b>{0} 😀");
        case 11:
            return BeginAnew();
        case 12:
            m_disk->IsFull = !m_disk->IsFull;
            return;
        case 13:
        case 14:
            return Play(m_chance.Range(1, 40));
        case 15:
        case 16:
            return m_game.Run(m_chance.Share() * 2);
        case 17:
            return PlayEvent();
        case 18:
            return FinishGame();
        case 19:
        case 20:
            return m_game.Tap(place());
        case 21:
            return HoldFinger();
        default:
            if (const auto controls = Controls(); !controls.empty())
                m_game.Tap(controls[m_chance.Index(controls.size())].Place);
        }
    }

    /// Seldom: whatever was open ends with it, or even all data.
    void BeginAnew()
    {
        switch (m_chance.Index(8))
        {
        case 0:
            return m_game.Native("VDeleteUserData", "{}");
        case 1:
        case 2:
            return m_game.BeginIn("");
        default:
            return m_game.Run(0.1);
        }
    }

    void ComeByLink()
    {
        const char* targets[] = {"liveops", "preparation", "tournaments", "universal", ""};
        m_game.OpenLink("rurorovavaravizuda://" + std::string(targets[m_chance.Index(std::size(targets))]));
    }

    void DisturbServices()
    {
        using Kind = services::Fault::Kind;
        const services::Fault faults[] = {{Kind::Status, 503}, {Kind::Delay, 20}, {Kind::Cut}, {Kind::Byte}};
        services::FindServices()->Server.SetFault("/", faults[m_chance.Index(std::size(faults))]);
    }

    void ChangeEvents()
    {
        const engine::DateTime now = platform::Surroundings::WorldTime();
        services::Services& services = *services::FindServices();
        const std::string seconds = m_chance.Index(2) == 0 ? "20" : "600";
        if (m_chance.Index(2) == 0) services.Events.Tell({"lantern_night", seconds}, now);
        using Type = modules::liveops::LiveOpsEventType;
        auto event = services.LiveOps.MakeEvent(
            m_chance.Index(2) == 0 ? Type::map : Type::postcard, std::stoi(seconds), now);
        if (m_chance.Index(2) == 0) // the packages have changed since
            for (auto* package : {&event.banner_pack, &event.resource_pack, &event.level_pack})
                (*package)->updated_at = fmt::format("{}-01-01T00:00:00Z", m_chance.Range(2027, 2100));
        services.LiveOps.SetEvents({event});
    }

    /// Chance alone seldom gets as far as its games.
    void PlayEvent()
    {
        for (int step = 0; step < 6; ++step)
        {
            for (const char* name : {"NextButton", "LiveEventBanner", "Level1", "PlayButton", "ActionButton"})
                if (m_game.IsReady(name))
                {
                    m_game.Tap(name);
                    break;
                }
            m_game.Run(m_chance.Share() * 1.5);
        }
    }

    /// In a few moves, and what follows is disturbed as all else.
    void FinishGame()
    {
        if (m_game.TopWindow() != "game_screen") return m_game.Run(m_chance.Share() * 2);

        StoredGame{.White = "1:1 -1:14", .Black = "18:5 19:5 20:5", .FirstDice = 6, .SecondDice = 5}
            .StoreInGame();
        Play(m_chance.Range(20, 60));
    }

    /// A second one on a control, while all else goes on. The next time it is lifted, there or elsewhere.
    void HoldFinger()
    {
        constexpr int AnotherFinger = 1;
        auto& input = m_game.Running().State<engine::Input>();
        if (m_held)
        {
            const float way = m_chance.Index(2) == 0 ? 0.f : 200.f;
            input.Move(AnotherFinger, *m_held + engine::Vector2{way, 0});
            input.Release(AnotherFinger, *m_held + engine::Vector2{way, 0});
            m_held.reset();
        }
        else if (const auto controls = Controls(); !controls.empty())
        {
            const auto& screen = m_game.Running().State<engine::Screen>();
            const engine::Vector2 pixels =
                controls[m_chance.Index(controls.size())].Place * screen.PixelsPerUnit();
            m_held = {pixels.X, screen.Height() - pixels.Y};
            input.Press(AnotherFinger, *m_held);
        }
        m_game.Run(m_chance.Share());
    }

    void Play(int steps)
    {
        for (; steps > 0; --steps)
            TapPlayer(m_game).Step();
    }

    /// Those that a finger reaches.
    std::vector<Control> Controls()
    {
        std::vector<Control> controls;
        const engine::Vector2 edge = m_game.Running().State<engine::Screen>().WorldSize() / 2;
        for (const engine::Object* root : m_game.Running().Scenes().Roots())
            for (const auto* control : root->FindAllBelow<engine::Selectable>())
            {
                const engine::Placement& place = control->Place();
                const engine::Vector2 middle = place.ToWorld() * place.OwnRect().Centre();
                const auto touched = m_game.Running().State<engine::Input>().ObjectsAt(middle);
                if (control->IsActiveAndEnabled() && control->IsInteractable() && !touched.empty() &&
                    touched.front()->FindAbove<engine::Selectable>() == control)
                    controls.push_back({control->Owner().Name(), {middle.X + edge.X, edge.Y - middle.Y}});
            }
        return controls;
    }

    void GoHome()
    {
        constexpr int MostSteps = 60;

        for (int step = 0; step < MostSteps; ++step)
        {
            m_game.Run(1);
            const auto scene = ui::SceneHelper::Current().CurrentScene();
            const bool isCovered = !m_game.Running().HasFocus(); // by an advertisement
            if (scene == ui::ProjectScenes::Menu && m_game.TopWindow() == "main_screen" && !isCovered) return;
            if (step % 5 < 2)
                m_game.Press(engine::Key::Back);
            else if (!TapWayOut())
                Play(40); // a lesson goes on to its end
        }
        FAIL("no way leads from ", m_game.TopWindow(), " to the menu");
    }

    bool TapWayOut()
    {
        const auto controls = Controls();
        for (const char* name : {"CancelButton", "SkipButton", "CloseButton", "DoneButton", "MainTab",
                 "MainMenuButton", "NoButton", "BackButton", "OkButton", "NextButton", "ContinueButton",
                 "ExperiencedButton", "AcceptButton", "FirstButton"})
            if (const auto found = std::ranges::find(controls, name, &Control::Name); found != controls.end())
            {
                m_game.Tap(found->Place);
                return true;
            }
        return false;
    }

    void CheckErrors()
    {
        std::vector<std::string> errors = m_game.TakeErrors();
        std::erase_if(
            errors, [](const std::string& error) { return error.find("No space left") != error.npos; });
        REQUIRE(fmt::format("{}", fmt::join(errors, "\n")) == "");
    }

    engine::Random m_chance;
    std::shared_ptr<FillingDisk> m_disk = std::make_shared<FillingDisk>();
    HeadlessGame m_game;
    std::optional<engine::Vector2> m_held; ///< in pixels
};

void LetMonkeysPlay(int monkeys, int visits)
{
    for (int seed = 1; seed <= monkeys; ++seed)
    {
        CAPTURE(seed);
        Monkey monkey{std::uint64_t(seed)};
        for (int visit = 0; visit < visits; ++visit)
            monkey.Visit(50);
    }
}

} // namespace

TEST_CASE("Monkey: whatever happens to the game, there is a way back to the menu")
{
    LetMonkeysPlay(4, 2);
}

TEST_CASE("Monkey: not even a whole day of it ends elsewhere" * doctest::skip())
{
    LetMonkeysPlay(100, 16);
}

} // namespace run
