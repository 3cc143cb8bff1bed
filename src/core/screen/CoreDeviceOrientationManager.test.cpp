/*
 * Runs a manager made from a template through turns and overlapping locks, and reads the outcome
 * from the screen.
 */
#include "core/screen/CoreDeviceOrientationManager.h"

#include "engine/Template.h"
#include "engine/TestHost.h"

namespace core
{

TEST_CASE("CoreDeviceOrientationManager: turns where it may, and catches up when it is unlocked")
{
    using enum engine::Orientation;
    engine::TestHost test;
    auto& screen = test.Running.State<engine::Screen>();
    engine::DefineTemplate("Turning", R"(<Object><CoreDeviceOrientationManager
        PhoneSettings="Portrait, LandscapeLeft"/></Object>)");
    auto& manager = *engine::MakeFromTemplate("Turning", *test.Running.Scenes().Find())
                         .Find<CoreDeviceOrientationManager>();
    std::vector<bool> told;
    const auto subscription =
        manager.OrientationLocked.Subscribe([&](bool isLocked) { told.push_back(isLocked); });
    test.Frames();

    screen.Turn(LandscapeLeft);
    CHECK(screen.IsLandscape());
    // PhoneSettings doesn't list this orientation, so the picture stays as it was.
    screen.Turn(PortraitUpsideDown);
    CHECK(screen.IsLandscape());

    // Lockers are told apart by address, so equal values don't matter.
    const int video = 0, tutorial = 0;
    manager.LockOrientation(&video);
    manager.LockOrientation(&tutorial);
    // This turn has no effect until the second unlock, when the settings are applied again and the
    // picture catches up.
    screen.Turn(Portrait);
    manager.UnlockOrientation(&video);
    CHECK(screen.IsLandscape());
    manager.UnlockOrientation(&tutorial);
    CHECK_FALSE(screen.IsLandscape());
    // Two lockers, but one event each way.
    CHECK(told == std::vector{true, false});
}

} // namespace core
