#include "modules/liveops/screens/postcards/LiveOpsPostcardScreenDynamicConfigurator.h"

#include "engine/Screen.h"
#include "engine/Template.h"
#include "engine/TestHost.h"

namespace modules::liveops
{

TEST_CASE("LiveOpsPostcardScreenDynamicConfigurator: the card is as large as the device allows")
{
    struct Case
    {
        std::string_view Name;
        engine::Device Device;
        bool IsLandscape;
        engine::Vector2 Room;
        float CardSize, CardsTop, DotsBottom; ///< the latter from the lower edge
    };
    const Case cases[] = {
        {"phone", engine::Device::Phone(), false, {375, 667}, 335, 176.8f, 111.2f},
        {"a phone without room to spare", engine::Device::Phone(), false, {375, 560}, 335, 136, 50},
        {"a phone's in a wide window", engine::Device::Phone(), false, {1185, 667}, 335, 176.8f, 111.2f},
        {"tablet", engine::Device::Tablet(), false, {768, 1024}, 512, 214.5f, 237.5f},
        {"tablet on its side", engine::Device::Tablet(), true, {1024, 768}, 422.4f, 172.9f, 136.7f},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        engine::TestHost host;
        engine::DefineTemplate("configured", R"(<Object>
            <Object Name="Timer" Size="10 10" Hold="Top"/><Object Name="Cards" Size="10 10" Hold="Wide Top"/>
            <Object Name="Paginator" Size="10 10" Hold="Bottom"/><Object Name="Button" Size="10 10" Hold="Bottom"/>
            <LiveOpsPostcardScreenDynamicConfigurator/></Object>)");
        auto& screen = host.Running.State<engine::Screen>();
        screen.SetModel(c.Device);
        if (c.IsLandscape) screen.Turn(engine::Orientation::LandscapeLeft);
        engine::Object& object = engine::MakeFromTemplate("configured", host.Make());
        object.Place().SetSize(c.Room);
        const auto cornersOf = [&](const char* name)
        { return object.FindChild(name)->Place().WorldCorners(); };
        const auto whole = object.Place().WorldCorners();
        CHECK(object.FindChild("Cards")->Place().Size().Y == doctest::Approx(c.CardSize));
        CHECK(whole[1].Y - cornersOf("Cards")[1].Y == doctest::Approx(c.CardsTop));
        CHECK(cornersOf("Paginator")[0].Y - whole[0].Y == doctest::Approx(c.DotsBottom));
    }
}

} // namespace modules::liveops
