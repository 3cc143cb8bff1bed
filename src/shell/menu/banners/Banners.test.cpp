#include "bindings/LiveModules.h"
#include "core/di/SceneContext.h"
#include "engine/canvas/Image.h"
#include "engine/draw/SpriteLibrary.h"
#include "profile/TutorialSettings.h"
#include "run/MenuRun.h"
#include "shell/menu/banners/BannersController.h"

namespace shell
{

namespace
{

/// A module with any banners. Its views are plain pictures.
struct BannersTestModule final : IMenuBanners
{
    struct Banner
    {
        BannerData Data;
        bool IsWanted = true;
        engine::ObjectRef<IBannerSlot> Slot = nullptr;
    };

    void InitializeBanners(IBannerSlots& slots) override
    {
        for (Banner& banner : Banners)
        {
            IBannerSlot& slot = slots.AddSlot(banner.Data);
            auto& picture = slot.ContentParent().AddChild("Picture" + banner.Data.Event);
            picture.Place().Stretch();
            picture.Add<engine::Image>().SetSprite(
                engine::FindSprite(banner.Data.Order == 0 ? "banner_sun" : "banner_star"));
            banner.Slot = slot;
        }
    }
    void ShowBanners() override
    {
        for (Banner& banner : Banners)
            if (banner.IsWanted) Show(banner, AreNew);
    }
    void HideBanners() override {}
    void SubscribeBanners() override {}
    void UnsubscribeBanners() override {}

    void Show(Banner& banner, bool isFirstTime = false)
    {
        banner.IsWanted = true;
        ++Asked;
        banner.Slot->Animation()->Show(isFirstTime, [this] { ++Answered; });
    }
    void Hide(Banner& banner)
    {
        banner.IsWanted = false;
        ++Asked;
        banner.Slot->Animation()->Hide(true, [this] { ++Answered; });
    }

    /// From the left edge, in the order in which they stand.
    std::vector<float> Places() const
    {
        std::vector<float> places;
        for (const Banner& banner : Banners)
            places.push_back(banner.Slot->ContentParent().Parent()->Place().Position().X);
        return places;
    }

    std::vector<Banner> Banners;
    bool AreNew = false; ///< to the player, when the menu comes
    int Asked = 0, Answered = 0;
};

struct BannersTestContext final : core::SceneContext
{
    explicit BannersTestContext(BannersTestModule& module) : Module(module) {}
    void InitContainer() override { InternalContext().BindOneOf<IMenuBanners>(Module); }

    BannersTestModule& Module;
};

struct BannersTestGame final : run::MenuRun
{
    using MenuRun::MenuRun, MenuRun::SetFingerDown, MenuRun::MoveFinger, MenuRun::LiftFinger;
};

struct BannersTestMenu
{
    explicit BannersTestMenu(int count, const Options& options = {})
        : Game(options, [] { bindings::LiveModules().clear(); })
    {
        constexpr std::array FocusPriorities = {10, 40, 20, 30, 30};
        for (int i = 0; i < count; ++i)
            Module.Banners.push_back({{std::min(i, 3), FocusPriorities[std::size_t(i)], std::to_string(i),
                std::uint32_t(100 - i)}});
        Game.Profile().TutorialSettings.SetUserExperienceLevel(profile::UserExperienceLevel::Experienced);
        Game.Running().Scenes().Persistent().AddChild("Modules").Add<BannersTestContext>(Module);
        Game.OpenMenuAnew();
        Game.Run(1.5);
    }

    BannersTestModule Module; // outlives the menu
    BannersTestGame Game;
};

} // namespace

TEST_CASE("Banners: one stands in the middle, two fill the row, more are a drag away")
{
    struct Case
    {
        engine::Device Device;
        std::string Language;
        int Count;
        std::string_view First;
        float At; // its left edge, or the right one in mirrored menus
        float Next;
    };
    const engine::Device phone = engine::Device::Phone(), tablet = engine::Device::Tablet();
    const Case cases[] = {
        {phone, "en", 1, "Picture0", 107.75f, 0},
        {phone, "en", 2, "Picture0", 24, 191.5f},
        {phone, "en", 5, "Picture1", 24, 191.5f},
        {phone, "ar", 5, "Picture1", 24, 191.5f},
        {tablet, "en", 2, "Picture0", 120, 392},
        {tablet, "ar", 5, "Picture1", 120, 392},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Device.Name);
        CAPTURE(c.Language);
        CAPTURE(c.Count);
        BannersTestMenu menu(c.Count, {.Device = c.Device, .Language = c.Language});
        const auto edgeOf = [&](const BannersTestModule::Banner& banner)
        {
            const float width = menu.Game.Running().State<engine::Screen>().WorldSize().X;
            const engine::Placement& place = banner.Slot->ContentParent().Place();
            return width / 2 + (c.Language == "ar" ? -1.f : 1.f) * place.Position().X - place.Size().X / 2;
        };
        std::vector<const BannersTestModule::Banner*> focused;
        for (const auto& banner : menu.Module.Banners)
            if (banner.Slot->IsFocused()) focused.push_back(&banner);
        REQUIRE(int(focused.size()) == std::min(c.Count, 2));
        CHECK("Picture" + focused.front()->Data.Event == c.First);
        CHECK(edgeOf(*focused.front()) == doctest::Approx(c.At));
        if (c.Count > 1) CHECK(edgeOf(*focused.back()) == doctest::Approx(c.Next));
    }
}

TEST_CASE("Banners: a tablet on its side shows four at once, upright two and a dot for each stop")
{
    BannersTestMenu menu(4, {.Device = engine::Device::Tablet()});
    const auto seen = [&]
    {
        return std::ranges::count_if(
            menu.Module.Banners, [](const auto& banner) { return banner.Slot->IsFocused(); });
    };
    CHECK((seen() == 2 && menu.Game.IsReady("ActiveDot")));
    menu.Game.Rotate();
    menu.Game.Run(0.1);
    CHECK((seen() == 4 && !menu.Game.IsReady("ActiveDot")));
    menu.Game.Rotate();
    menu.Game.Run(0.1);
    CHECK((seen() == 2 && menu.Game.IsReady("ActiveDot")));
}

TEST_CASE("Banners: those that are known at once come together, and the row moves once")
{
    BannersTestMenu menu(4);
    menu.Module.AreNew = true;
    ui::SceneHelper::LoadScene(ui::ProjectScenes::Menu);
    menu.Game.Run(0.05);
    const auto atFirst = menu.Module.Places();
    menu.Game.Run(2);
    CHECK(menu.Module.Places() == atFirst);

    for (int i = 1; i < 4; ++i)
        menu.Module.Hide(menu.Module.Banners[std::size_t(i)]);
    menu.Game.Run(1);
    for (int i = 1; i < 4; ++i)
        menu.Module.Show(menu.Module.Banners[std::size_t(i)], true);
    float furthest = menu.Module.Places().front();
    for (int frame = 0; frame < 32; ++frame)
    {
        menu.Game.Run(1 / 64.);
        const float now = menu.Module.Places().front();
        furthest = std::min(furthest, now);
        CHECK(now < furthest + 5); // a spring, but no way back
    }
    CHECK(menu.Module.Places() == atFirst);
}

TEST_CASE("Banners: a drag leads on by one, and ends with whole banners")
{
    BannersTestMenu menu(5);
    const auto isSeen = [&](int index) { return menu.Module.Banners[std::size_t(index)].Slot->IsFocused(); };
    menu.Game.Drag({180, 520}, {140, 520});
    menu.Game.Run(0.5);
    CHECK((isSeen(2) && isSeen(3) && !isSeen(1)));
    menu.Game.Drag({140, 520}, {180, 520});
    menu.Game.Run(0.5);
    menu.Game.Drag({40, 520}, {360, 520});
    menu.Game.Run(0.5);
    CHECK((isSeen(0) && isSeen(1)));
    menu.Game.Drag({40, 520}, {360, 520});
    menu.Game.Run(0.5);
    CHECK((isSeen(0) && isSeen(1)));
}

TEST_CASE("Banners: one that comes while a finger drags the row waits until it is let go")
{
    BannersTestMenu menu(4);
    menu.Module.Hide(menu.Module.Banners[1]);
    menu.Game.Run(1);
    const engine::Vector2 first{360, 300}, last{320, 300}; // in pixels, from the lower left corner
    menu.Game.SetFingerDown(first);
    menu.Game.Run(0.1);
    menu.Game.MoveFinger(last);
    menu.Game.Run(0.1);
    const auto held = menu.Module.Places();
    menu.Module.Show(menu.Module.Banners[1], true);
    menu.Game.Run(1);
    CHECK(menu.Module.Places() == held);
    menu.Game.LiftFinger(last);
    menu.Game.Run(1);
    CHECK(menu.Module.Answered == menu.Module.Asked);
}

TEST_CASE("Banners: whatever happens, in the end there is what was asked for last")
{
    for (const std::uint64_t seed : {1, 2, 3, 4})
    {
        CAPTURE(seed);
        engine::Random random(seed);
        BannersTestMenu menu(5);
        const auto step = [&]
        {
            auto& banner = menu.Module.Banners[random.Index(5)];
            const bool isInMenu = menu.Game.TopWindow() == "main_screen";
            switch (random.Range(0, 9))
            {
            case 0:
            case 1:
            case 2:
                return menu.Module.Show(banner, random.Range(0, 2) == 1);
            case 3:
            case 4:
            case 5:
                return menu.Module.Hide(banner);
            case 6: // covered
                if (isInMenu) menu.Game.Tap("NewGameButton");
                return;
            case 7: // left for another screen
                if (isInMenu) menu.Game.Tap("SettingsButton");
                return;
            case 8:
                if (!isInMenu) menu.Game.Press(engine::Key::Back);
                return;
            }
        };
        for (int i = 0; i < 250; ++i)
        {
            step();
            if (random.Range(0, 2) == 0) menu.Game.Run(random.Range(0.f, 0.7f));
        }
        menu.Game.Run(1);
        if (menu.Game.TopWindow() != "main_screen") menu.Game.Press(engine::Key::Back);
        menu.Game.Run(15);

        REQUIRE(menu.Game.TopWindow() == "main_screen");
        std::string wanted, shown;
        for (const auto& banner : menu.Module.Banners)
        {
            if (banner.IsWanted) wanted += banner.Data.Event;
            if (banner.Slot->ContentParent().IsActive()) shown += banner.Data.Event;
        }
        CHECK(shown == wanted);
        CHECK(menu.Module.Answered == menu.Module.Asked);
        const auto focused = std::ranges::count_if(
            menu.Module.Banners, [](const auto& banner) { return banner.Slot->IsFocused(); });
        CHECK(std::size_t(focused) == std::min<std::size_t>(wanted.size(), 2));
        CHECK(menu.Game.TakeErrors().empty());
    }
}

TEST_CASE("Banners: everybody gets an answer when the menu goes")
{
    BannersTestMenu menu(3);
    menu.Module.Hide(menu.Module.Banners[1]);
    menu.Module.Show(menu.Module.Banners[1], true);
    menu.Module.Hide(menu.Module.Banners[0]);
    menu.Game.Run(0.1);
    ui::SceneHelper::LoadScene(ui::ProjectScenes::Game);
    menu.Game.Run(0.1);
    CHECK(menu.Module.Answered == menu.Module.Asked);
}

TEST_CASE("Banners: the window may change its size in the moment in which the menu goes")
{
    BannersTestMenu menu(3);
    ui::SceneHelper::LoadScene(ui::ProjectScenes::Game);
    menu.Game.TurnWindow();
    CHECK(menu.Game.TakeErrors().empty());
}

} // namespace shell
