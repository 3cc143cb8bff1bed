#include "core/VTime.h"
#include "core/extensions/DateTimeExt.h"
#include "engine/Template.h"
#include "engine/Type.h"
#include "engine/draw/Texture.h"
#include "modules/events_core/EventParts.h"
#include "modules/events_core/EventsRun.h"
#include "modules/events_core/banners/ClientEventsBannersController.h"
#include "modules/events_core/banners/SimpleBannerHolder.h"

namespace modules::events_core
{

using namespace services;

/// Says of itself what happens to it.
class TestEventBanner final : public EventBannerBase
{
public:
    static std::string& Notes() { return engine::Host::Current().State<std::string>(); }

private:
    void Note(std::string_view what) const { Notes() += fmt::format("{}{} ", what, Event().EventId); }
    void OnConfigured() override { Note("made"); }
    void OnSubscribe() override { Note("on"); }
    void OnUnsubscribe() override { Note("off"); }
};

TEST_CASE("EventsCore: banners come with their events, the oldest first, and go with them")
{
    EventsRun run;
    engine::DefineTemplate("TestEventBanner", "<Object><TestEventBanner/></Object>");
    engine::DefineTemplate("TestBannerHolder",
        "<Object Name='Place'><CanvasGroup Opacity='0'/><SimpleBannerHolder Group='Place'/></Object>");
    const std::uint32_t now = core::ToUnixTimestamp(core::VTime::Now());
    run.SetEvent(1, {{1, now - 10}});
    run.SetEvent(2, {{1, now - 20}});
    run.SetEvent(3, {{3, 1}});
    run.Begin();
    run.Host.Run(1);
    engine::Object& menu = run.Host.Make("Menu");
    const auto makeHolder = [&](const EventKey&, std::uint32_t) -> IBannerHolder&
    { return *engine::MakeFromTemplate("TestBannerHolder", menu).Find<SimpleBannerHolder>(); };
    ClientEventsBannersController banners(*run.Controller, makeHolder);
    const auto shown =
        banners.BannerShown.Subscribe([&](const BannerRequestMeta& banner, const IBannerHolder&)
            { TestEventBanner::Notes() += fmt::format("shown{} ", banner.EventId); });
    const auto takeNotes = [&](double seconds)
    {
        run.Host.Run(seconds);
        return std::exchange(TestEventBanner::Notes(), {});
    };

    banners.OnShow();
    banners.OnSubscribe();
    CHECK(takeNotes(1) == "made2 shown2 made1 shown1 on1 on2 ");
    run.Game.FinishLevel();
    CHECK(takeNotes(1) == "made3 shown3 on3 ");
    banners.OnUnsubscribe();
    banners.OnHide();
    CHECK(takeNotes(0) == "off1 off2 off3 ");
    run.Host.Run(88); // the first two end while the menu is away
    banners.OnShow();
    banners.OnSubscribe();
    CHECK(takeNotes(1) == "shown3 on3 ");
    CHECK(menu.Children().size() == 1);
    CHECK(takeNotes(20) == "off3 ");
    CHECK(menu.Children().empty());
}

TEST_CASE("EventsCore: parts of a template look as their event does, once they know it")
{
    EventsRun run;
    run.Begin();
    const EventKey event{TestEventType::TypeId, 1};
    const engine::Colour red(1, 0, 0);
    const engine::Sprite meadow(std::make_shared<engine::Texture>(engine::TextureFormat::Colours, 2, 3));
    run.Controller->Themes.AddThemesProvider(event, {},
        EventThemesProvider({{"Kites", {{"sail", red}}, {{"field", {meadow}}}, {{"hasTail", true}}}}));
    engine::DefineTemplate("EventParts", R"(
        <Object>
            <Object Name="Sail"><Image/><Button Target="Sail"/><CommonEventsThemedColor Key="sail"/>
                <CommonEventsThemedStatesButton Properties="Pressed sail"/></Object>
            <Object Name="Field"><Image/><CommonEventsThemedSprite Key="field" IsSetNativeSize="true"/></Object>
            <Object Name="Tail" Active="false"/>
            <CommonEventsThemedState Key="hasTail" Target="Tail"/>
        </Object>)");
    engine::Object& parts = engine::MakeFromTemplate("EventParts", run.Host.Make("Screen"));
    const auto& sail = *parts.FindChild("Sail");
    CHECK(sail.Find<engine::Image>()->GetColour() == engine::Colour());
    CHECK_FALSE(parts.FindChild("Tail")->IsActive());

    SetEventOf(parts, event);
    CHECK(sail.Find<engine::Image>()->GetColour() == red);
    CHECK(sail.Find<engine::Button>()->ColourOf(engine::ControlState::Pressed) == red);
    CHECK(parts.FindChild("Field")->Find<engine::Image>()->Sprite() == meadow);
    CHECK(parts.FindChild("Field")->Place().Size() == engine::Vector2(2, 3));
    CHECK(parts.FindChild("Tail")->IsActive());
}

} // namespace modules::events_core

template struct engine::Registered<modules::events_core::TestEventBanner>;
