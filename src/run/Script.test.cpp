#include "run/Script.h"

#include "run/HeadlessGame.h"

#include <doctest/doctest.h>

namespace run
{

TEST_CASE("Script: fails at the first step that can't be done")
{
    const std::pair<std::string_view, bool> cases[] = {
        {"# nothing but a remark\n\nwait 0.5 # and one behind", true},
        {"wait long", false},
        {"jump", false},
        {"wait", false},
        {"tap NoSuchButton", false},
        {"expect log \"never written\"", false},
        {"expect log \"open", false},
        {"expect window main_screen", false},
        {"scene Engine\nexpect text PressMe Press\nexpect text PressMe Pull", false},
        {"scene Engine\nexpect text PressMe Press", true},
        {"scene Nowhere", false},
        {R"(native VContactSupport {"from": "any screen"})", true},
        {"native VContactSupport {from}", false},
        {"network off\nservice /kavs/ delay 3\nservice /kavs/ none", true},
        {"network gone", false},
        {"service /kavs/ fire", false},
        {"clock 2026-03-08 09:00\nwait 1\nclock 2026-03-07 23:30", true},
        {"clock 2026-02-30 09:00", false},
        {"clock tomorrow morning", false},
        {"config game_config_id \"another one\"\nlink rurorovavaravizuda://liveops", true},
        {"repeat 2\nrepeat 3\nwait 0.1\nend\nend\nwait 0.1", true},
        {"end", false},
        {"tell kavs more", false},
        {"tell nobody", false},
    };
    for (const auto& [script, isFine] : cases)
    {
        CAPTURE(script);
        CHECK(PlayScript("test", script, {}) == isFine);
    }
}

} // namespace run
