/*
 * Plays a whole launch in a test host and compares the log frame by frame. The first scene brings
 * a project container with three services that take 2, 1 and 0 frames, one of which waits for
 * another, and a scene container whose routine starts once the profile is ready. That routine
 * loads the second scene, where the same services are found ready.
 */
#include "core/RoutineRunner.h"
#include "core/di/ProjectContext.h"
#include "core/di/SceneContext.h"
#include "core/di/VInitializeBase.h"
#include "engine/Sequence.h"
#include "engine/TestHost.h"

namespace core
{

namespace
{

/// Takes some frames to become ready.
class LaunchTestService : public VInitializeBase
{
protected:
    LaunchTestService(std::string name, int frames) : m_name(std::move(name)), m_frames(frames) {}

    void OnInitialize() override
    {
        engine::LogInfo(m_name + " starts");
        RoutineRunner::StartCor(GetReady());
    }

private:
    engine::Routine GetReady()
    {
        for (int i = 0; i < m_frames; ++i)
            co_await engine::NextFrame();
        engine::LogInfo(m_name + " is ready");
        SetInitialized();
    }

    std::string m_name;
    int m_frames;
};

struct LaunchTestConfig : LaunchTestService
{
    LaunchTestConfig() : LaunchTestService("config", 2) {}
};

struct LaunchTestProfile : LaunchTestService
{
    LaunchTestProfile() : LaunchTestService("profile", 1) {}
    // Config takes 2 frames and profile 1 more after it, so profile is ready three frames after
    // the launch.
    std::vector<TypeId> WaitsFor() const override { return TypesOf<LaunchTestConfig>(); }
};

struct LaunchTestSounds : LaunchTestService
{
    LaunchTestSounds() : LaunchTestService("sounds", 0) {}
};

/// Built when both are there.
struct LaunchTestGreeter
{
    LaunchTestGreeter(LaunchTestProfile&, LaunchTestSounds&) { engine::LogInfo("greeter is built"); }
};

struct LaunchTestProject : ProjectContext
{
    void InitContainer() override
    {
        ContextBase& context = InternalContext();
        // Bound first although its two parameters come later: it is built once both are bound,
        // without waiting for them to be ready.
        context.Bind<LaunchTestGreeter(LaunchTestProfile&, LaunchTestSounds&)>();
        context.Bind<LaunchTestProfile>(context.Own(std::make_unique<LaunchTestProfile>()));
        context.Bind<LaunchTestConfig>(context.Own(std::make_unique<LaunchTestConfig>()));
        context.Bind<LaunchTestSounds>(context.Own(std::make_unique<LaunchTestSounds>()));
    }
};

struct LaunchTestScene : SceneContext
{
    void InitContainer() override
    {
        engine::LogInfo(Owner().Root().Name() + " is there");
        // In Menu this waits for the profile; in Game the profile is ready already, so the routine
        // starts in the same frame.
        ProjectContext::AddCallback<LaunchTestProfile>([this](LaunchTestProfile&) { StartRoutine(Play()); });
    }

    engine::Routine Play()
    {
        engine::LogInfo("lights go on");
        co_await engine::Sequence(*this).Interval(2 / 64.).Call([] { engine::LogInfo("curtain opens"); });
        // Only Menu goes on to Game, so the run ends after one change of scene.
        if (Owner().Root().Name() == "Menu") GetHost().Scenes().Load("Game");
    }
};

} // namespace

TEST_CASE("Launch: services, scenes, routines and sequences, frame by frame")
{
    const auto build = [](engine::Object& scene)
    { scene.AttachQuietly(std::make_unique<LaunchTestScene>()); };
    // Only the first scene has the project object. Its setup makes it persistent, so it outlives
    // the change to Game.
    const auto buildFirst = [&](engine::Object& scene)
    {
        scene.AddQuietChild("Project").AttachQuietly(std::make_unique<LaunchTestProject>());
        build(scene);
    };
    engine::TestHost test({{"Menu", buildFirst}, {"Game", build}});
    // The first list is what the launch itself logs, before the loop runs a frame. From "lights go
    // on" in the fourth to "curtain opens" in the sixth are the two frames of the interval.
    const std::vector<std::string> frames[] = {
        {"greeter is built", "config starts", "sounds starts", "sounds is ready", "Menu is there"},
        {},
        {"config is ready", "profile starts"},
        {"profile is ready", "lights go on"},
        {},
        {"curtain opens", "Game is there", "lights go on"},
        {},
        {"curtain opens"},
    };
    for (const auto& lines : frames)
    {
        CHECK(test.TakeTexts() == lines);
        test.Frames();
    }
}

} // namespace core
