#include "modules/holidays/screen/HolidayScreenRun.h"

#include <doctest/doctest.h>

namespace modules::holidays
{

TEST_CASE("HolidayScreenAnimationNewItems: what was revealed looks the same at the next visit")
{
    struct Case
    {
        std::string_view Name;
        const char* Holiday;
        engine::Device Device;
        const char* Language;
        int Turns; ///< of the device, meanwhile
    };
    const Case cases[] = {
        {"phone", "lantern_night", engine::Device::Phone(), "en", 0},
        {"tablet, turned again and again", "kite_day", engine::Device::Tablet(), "ar", 9},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        shell::Options options;
        options.Device = c.Device;
        options.Language = c.Language;
        HolidayScreenRun run(options, {.Name = c.Holiday});
        run.Win(9);
        REQUIRE(run.Open(1));
        for (int turn = 0; turn < c.Turns; ++turn)
        {
            run.Game.Rotate();
            run.Game.Run(1.7);
        }
        run.Game.Run(25);
        run.Game.Tap("NextButton");
        run.Game.Run(1);
        const engine::Picture revealed = run.Game.Shot();

        run.Game.Press(engine::Key::Back);
        run.Game.Run(1);
        REQUIRE(run.Open(3));
        const bool isSame = run.Game.Shot().Pixels == revealed.Pixels;
        CHECK(isSame);
        CHECK(run.Game.TakeErrors() == std::vector<std::string>());
    }
}

} // namespace modules::holidays
