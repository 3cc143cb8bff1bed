/*
 * Checks that scene changes wait for the end of the frame, take place in the order they were asked
 * for, and report success or failure through their SceneChange.
 */
#include "engine/Scenes.h"

#include "engine/TestHost.h"

namespace engine
{

TEST_CASE("Scenes: one replaces another at the end of the frame, or lies on top of it")
{
    const auto empty = [](Object&) {};
    const auto broken = [](Object&) { throw std::runtime_error("broken"); };
    TestHost test({{"Menu", empty}, {"Game", empty}, {"Overlay", empty}, {"Broken", broken}});
    Scenes& scenes = test.Running.Scenes();
    std::string told;
    const auto loaded = scenes.Loaded.Subscribe([&](const std::string& name, SceneMode mode)
        { told += name + (mode == SceneMode::OnTop ? "+ " : " "); });

    const auto game = scenes.Load(1);
    CHECK(scenes.ActiveName() == "Menu");
    CHECK_FALSE(game->IsDone());
    // Asked for after Game, so that the replacement doesn't take it away again.
    const auto overlay = scenes.Load("Overlay", SceneMode::OnTop);
    test.Frames();
    CHECK(game->HasSucceeded());
    CHECK(overlay->HasSucceeded());
    CHECK(told == "Game Overlay+ ");
    CHECK(scenes.ActiveName() == "Game");
    CHECK(scenes.Find("Menu") == nullptr);

    const auto takenOff = scenes.Unload("Overlay");
    // Menu went when Game replaced it, so there is nothing to unload.
    const auto notThere = scenes.Unload("Menu");
    const auto unknown = scenes.Load(7);
    const auto unbuildable = scenes.Load("Broken", SceneMode::OnTop);
    test.Frames();
    CHECK(takenOff->HasSucceeded());
    for (const auto& failed : {notThere, unknown, unbuildable})
    {
        CHECK(failed->IsDone());
        CHECK_FALSE(failed->HasSucceeded());
    }
    // The unknown index and the failed build log one each; unloading a scene that isn't loaded
    // logs nothing.
    CHECK(test.TakeErrors().size() == 2);
    CHECK(scenes.ActiveName() == "Game");
    CHECK(scenes.Find("Broken") == nullptr);
}

} // namespace engine
