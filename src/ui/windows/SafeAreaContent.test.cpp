#include "ui/windows/SafeAreaContent.h"

#include "core/ScreenUtils.h"
#include "engine/Screen.h"
#include "engine/Template.h"
#include "engine/TestHost.h"

namespace ui
{

TEST_CASE("SafeAreaContent: lies between the covered bands, or reaches into those it may")
{
    struct Case
    {
        std::string_view Flags;
        float Bottom, Height;
    };
    const Case cases[] = {{"", 16, 627}, {"IgnoreBottom=\"true\"", 0, 643}, {"IgnoreTop=\"true\"", 16, 651},
        {"IgnoreTop=\"true\" IgnoreBottom=\"true\"", 0, 667},
        {"ManualApply=\"true\"", 16, 627}}; // at the end of its first frame
    constexpr float PixelsPerUnit = 2;
    for (const Case& c : cases)
    {
        CAPTURE(c.Flags);
        engine::TestHost test;
        engine::Device device;
        device.TopInset = 24 * PixelsPerUnit;
        device.BottomInset = 16 * PixelsPerUnit;
        test.Running.State<engine::Screen>().SetModel(device);
        core::ScreenUtils::SetSafeAreaDetector(std::make_unique<core::SafeAreaDetectorEngine>());
        engine::DefineTemplate("content", fmt::format("<Object><SafeAreaContent {}/></Object>", c.Flags));
        engine::Object& screen = test.Make();
        screen.Place().SetSize({375, 667});
        engine::Object& object = engine::MakeFromTemplate("content", screen);
        object.Place().Stretch();
        test.Frames();

        const auto* content = object.Find<SafeAreaContent>();
        CHECK(object.Place().OffsetMin().Y == c.Bottom);
        CHECK(object.Place().Size().Y == doctest::Approx(c.Height));
        CHECK(content->TopSafeAreaSize() == doctest::Approx(24));
        CHECK(content->BottomSafeAreaSize() == doctest::Approx(16));

        // The game's window is made larger while this one is open.
        screen.Place().SetSize({450, 800});
        test.Running.State<engine::Screen>().Resize({900, 1600});
        test.Frames();
        CHECK(object.Place().OffsetMin().Y == c.Bottom);
        CHECK(object.Place().Size().Y == doctest::Approx(c.Height + 133));
    }
}

} // namespace ui
