/*
 * Logs, with frame numbers, how two services and two scenes follow one another. The project
 * context binds a waiter that waits for the kitchen, and the kitchen reports itself ready only
 * after two frames. Each scene asks for the waiter and then serves its courses in a timed
 * sequence. Lunch loads dinner at the end, and dinner loads nothing, so the run of scenes stops
 * there.
 */
#include "shell/sample/Sample.h"

#include "core/RoutineRunner.h"
#include "core/di/ProjectContext.h"
#include "core/di/SceneContext.h"
#include "core/di/VInitializeBase.h"
#include "engine/Host.h"
#include "engine/Sequence.h"

namespace shell
{

namespace
{

void Tell(std::string_view what)
{
    engine::LogInfo(fmt::format("frame {}: {}", engine::Host::Current().GameTime().Frame(), what));
}

/// A service that takes a moment to become ready.
class SampleKitchen final : public core::VInitializeBase
{
protected:
    void OnInitialize() override
    {
        Tell("the kitchen starts");
        // Initialization goes on in the routine after this method has returned; SetInitialized
        // marks its real end.
        core::RoutineRunner::StartCor(Heat());
    }

private:
    engine::Routine Heat()
    {
        co_await engine::NextFrame();
        co_await engine::NextFrame();
        Tell("the kitchen is ready");
        SetInitialized();
    }
};

/// One that needs the other.
class SampleWaiter final : public core::VInitializeBase
{
public:
    std::vector<core::TypeId> WaitsFor() const override { return core::TypesOf<SampleKitchen>(); }

protected:
    void OnInitialize() override
    {
        Tell("the waiter starts");
        SetInitialized();
    }
};

/// The services of the whole run.
class SampleProject final : public core::ProjectContext
{
protected:
    void InitContainer() override
    {
        core::ContextBase& context = InternalContext();
        // Bound ahead of the kitchen on purpose of nothing but WaitsFor: that list, not this
        // order, states the dependency.
        context.Bind<SampleWaiter>(context.Own(std::make_unique<SampleWaiter>()));
        context.Bind<SampleKitchen>(context.Own(std::make_unique<SampleKitchen>()));
    }
};

class SampleScene final : public core::SceneContext
{
protected:
    void InitContainer() override
    {
        Tell(Owner().Root().Name() + " opens");
        // Serving hangs on the waiter, which itself waits for the kitchen.
        core::ProjectContext::AddCallback<SampleWaiter>([this](SampleWaiter&) { StartRoutine(Serve()); });
    }

private:
    engine::Routine Serve()
    {
        co_await engine::Sequence(*this)
            .Call([] { Tell("soup is served"); })
            .Interval(0.05)
            .Call([] { Tell("dessert is served"); });
        // Reached only when the whole sequence is over, dessert included.
        if (Owner().Root().Name() == "SampleLunch") GetHost().Scenes().Load("SampleDinner");
    }
};

} // namespace

std::vector<engine::Scenes::Entry> SampleScenes()
{
    const auto build = [](engine::Object& scene) { scene.AttachQuietly(std::make_unique<SampleScene>()); };
    // Holds its own copy of build, since the entries outlive this function.
    const auto buildFirst = [build](engine::Object& scene)
    {
        // Only lunch creates the project, so dinner relies on lunch having been opened first.
        scene.AddQuietChild("Project").AttachQuietly(std::make_unique<SampleProject>());
        build(scene);
    };
    return {{"SampleLunch", buildFirst}, {"SampleDinner", build}};
}

} // namespace shell
