#include "shell/HeadlessGame.h"

#include <doctest/doctest.h>

#include <fstream>

namespace shell
{

TEST_CASE("Launch: ends in the menu, whatever the phone leaves out")
{
    struct Case
    {
        std::string_view Name;
        std::vector<std::pair<std::string, std::optional<std::string>>> Messages;
    };
    const Case cases[] = {
        {"a friendly phone", {}},
        {"no configuration", {{"VConfigReceived", {}}}},
        {"a configuration that makes no sense", {{"VConfigReceived", "{\"config\":\"[1,2\"}"}}},
        {"no groups", {{"VABTestUpdated", {}}}},
        {"silent advertisements", {{"VASdkInitialized", {}}}},
        {"consent refused", {{"VConsent", R"({"consent":false})"}}},
        {"notifications refused",
            {{"VPermissionRequestResult",
                R"({"permission":"android.permission.POST_NOTIFICATIONS","result":false})"}}},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        HeadlessGame game;
        for (const auto& [message, data] : c.Messages)
            game.Native(message, data);
        game.Run(10);
        CHECK(game.TopWindow() == "main_screen");
    }
}

TEST_CASE("Launch: damaged files cost what they held, not the start")
{
    const TemporaryFolder folder;
    Options options;
    options.Data = folder.Path();
    {
        HeadlessGame game(options);
        game.Run(6);
    }
    int damaged = 0;
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder.Path()))
        if (file.is_regular_file())
        {
            std::ofstream(file.path(), std::ios::binary) << "no record";
            ++damaged;
        }
    REQUIRE(damaged > 3);

    HeadlessGame game(options);
    game.Run(6);
    CHECK(game.TopWindow() == "main_screen");
}

TEST_CASE("Launch: begins anew when the player's data were to be removed")
{
    const TemporaryFolder folder;
    Options options;
    options.Data = folder.Path();
    HeadlessGame game(options);
    game.Run(6);
    const auto frames = game.Running().GameTime().Frame();
    game.Native("VDeleteUserData", "{}");
    game.Run(1);
    CHECK(game.Running().GameTime().Frame() < frames);
    game.Run(6);
    CHECK(game.TopWindow() == "main_screen");
}

} // namespace shell
