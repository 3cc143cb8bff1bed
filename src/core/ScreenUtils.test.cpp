#include "core/ScreenUtils.h"

#include "engine/TestHost.h"
#include "platform/JavaBridge.h"

namespace core
{

namespace
{

/// A phone that tells of its turns when it is told to.
struct ScreenTestPhone : platform::IJavaHost
{
    struct Listener : platform::IJavaClass
    {
        platform::JavaValue Call(std::string_view method, const platform::JavaArguments& arguments) override
        {
            Handler = method == "SetHandler" ? arguments.at(0).To<platform::JavaObject>() : nullptr;
            return {};
        }
        platform::JavaObject Make(const platform::JavaArguments&) override { return nullptr; }

        platform::JavaObject Handler;
    };

    explicit ScreenTestPhone(std::shared_ptr<Listener> listener) : OnlyClass(std::move(listener)) {}
    std::shared_ptr<platform::IJavaClass> FindClass(std::string_view) override { return OnlyClass; }

    std::shared_ptr<Listener> OnlyClass;
};

} // namespace

TEST_CASE("ScreenUtils: every turn of the device is told once, when the screen has its new size")
{
    engine::TestHost test;
    auto& screen = test.Running.State<engine::Screen>();
    const auto phone = std::make_shared<ScreenTestPhone::Listener>();
    platform::JavaBridge::Connect(std::make_unique<ScreenTestPhone>(phone));
    const auto report = [&](bool isPortrait)
    {
        phone->Handler->Call("OnOrientationChanged", {isPortrait ? 1 : 2});
        test.Frames();
    };
    std::vector<engine::Orientation> told;
    auto subscription = ScreenUtils::SubscribeToOrientation(
        [&](engine::Orientation orientation) { told.push_back(orientation); });
    using enum engine::Orientation;

    screen.Turn(LandscapeLeft);
    report(false);
    CHECK(told == std::vector{LandscapeLeft}); // the size was there first

    report(true);
    report(false);
    report(true);
    test.Frames(3);
    CHECK(told.size() == 1);
    screen.Turn(Portrait);
    test.Frames(3);
    CHECK(told == std::vector{LandscapeLeft, Portrait}); // the newest alone

    subscription = {};
    CHECK_FALSE(phone->Handler);
}

TEST_CASE("ScreenUtils: what kind of device it is, and how large its canvas is drawn")
{
    struct Case
    {
        std::string_view Name;
        engine::Vector2 Size;
        float Dpi;
        TypeOfMobileDevice Expected;
    };
    const Case cases[] = {
        {"as wide as a sheet of paper", {1536, 2048}, 264, TypeOfMobileDevice::Tablet},
        {"slim, yet 10 inches large", {1200, 1920}, 226, TypeOfMobileDevice::Tablet},
        {"the phone that is played on", {750, 1334}, 326, TypeOfMobileDevice::Phone},
        {"16 to 9", {1080, 1920}, 440, TypeOfMobileDevice::Phone5},
        {"long", {1080, 2400}, 400, TypeOfMobileDevice::PhoneX},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        engine::TestHost test;
        test.Running.State<engine::Screen>().SetModel({.Size = c.Size, .Dpi = c.Dpi});
        CHECK(ScreenUtils::DeviceType() == c.Expected);
    }

    engine::TestHost test;
    auto& screen = test.Running.State<engine::Screen>();
    screen.SetModel({.Size = {1200, 1920}});
    screen.Turn(engine::Orientation::LandscapeLeft);
    auto& scaler = test.Make().Add<engine::CanvasScaler>();
    scaler.SetReferenceSize({1024, 768});
    CHECK(ScreenUtils::GetScaleForExpandMode(scaler) == 1.5625f);
    CHECK(scaler.ScaleFactor() == 1.5625f);
}

} // namespace core
