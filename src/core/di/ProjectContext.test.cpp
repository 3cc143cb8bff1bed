/*
 * Runs small scenes in a test host to check when the project-wide container is set up and what can
 * be found through it. The test contexts and services append words to one shared string, and the
 * cases compare it with the expected order of events. A service is started here but never reports
 * itself ready, which some of the cases depend on.
 */
#include "core/di/ProjectContext.h"

#include "core/di/ContextExceptions.h"
#include "core/di/SceneContext.h"
#include "core/di/ScriptableContext.h"
#include "core/di/VInitializeBase.h"
#include "engine/Template.h"
#include "engine/TestHost.h"
#include "engine/Type.h"

namespace core
{

namespace
{

std::string ProjectTestOrder;

// Empties the string as it reads it, so a check sees only what happened since the previous read.
std::string TakeProjectTestOrder()
{
    return std::exchange(ProjectTestOrder, {});
}

struct ProjectTestService : VInitializeBase
{
    explicit ProjectTestService(std::string name) : Name(std::move(name)) {}
    ~ProjectTestService() override { ProjectTestOrder += Name + " freed "; }
    // Without a call to SetInitialized the service stays started until someone calls GiveUp.
    void OnInitialize() override { ProjectTestOrder += Name + " started "; }

    std::string Name;
};

struct ProjectTestSceneOnly
{
};

struct ProjectTestProject : ProjectContext
{
    void InitContainer() override
    {
        ProjectTestOrder += "project bound ";
        auto& service = InternalContext().Own(std::make_unique<ProjectTestService>("service"));
        InternalContext().Bind<ProjectTestService>(service);
    }
};

struct ProjectTestScene : SceneContext
{
    void InitContainer() override
    {
        ProjectTestOrder += "scene bound ";
        auto& service = InternalContext().Own(std::make_unique<ProjectTestService>("scene's service"));
        InternalContext().Bind<ProjectTestService>(service);
        InternalContext().Bind<ProjectTestSceneOnly>(SceneOnly);
        // The object is bound by now, but its container is still being set up, so the lookup
        // throws instead of returning it.
        CHECK_THROWS_AS(GetInstance<ProjectTestSceneOnly>(), VNotInitializedException);
    }
    void OnDestroyed() override
    {
        SceneContext::OnDestroyed();
        ProjectTestOrder += "scene destroyed ";
    }

    ProjectTestSceneOnly SceneOnly;
};

} // namespace
} // namespace core

// An explicit instantiation must stand in a namespace that encloses its template, which is why
// core is closed around this line.
template struct engine::Registered<core::ProjectTestProject>;

namespace core
{

TEST_CASE("ProjectContext: set up before the first scene's container, once for the whole run")
{
    const auto build = [](engine::Object& scene)
    {
        // The scene's context is attached before the project's, yet the project has to be bound
        // first: the order of attaching must not matter.
        scene.AddQuietChild("Scene").AttachQuietly(std::make_unique<ProjectTestScene>());
        scene.AddQuietChild("Project").AttachQuietly(std::make_unique<ProjectTestProject>());
    };
    // Drops whatever an earlier case left in the shared string.
    TakeProjectTestOrder();
    {
        engine::TestHost test({{"First", build}, {"Second", build}});
        CHECK(TakeProjectTestOrder() == "project bound service started scene bound scene's service started ");
        CHECK(ProjectContext::GetInstance<ProjectTestService>()->Name == "service");
        CHECK(ProjectContext::GetInstance<ProjectTestSceneOnly>() != nullptr);
        CHECK(test.Running.Scenes().Persistent().FindBelow<ProjectTestProject>() != nullptr);

        test.Running.Scenes().Load(1);
        test.Frames();
        // The second scene brings a project context too, but "project bound" must not appear
        // again. The old scene's service is freed only after the new scene's has started.
        CHECK(TakeProjectTestOrder() ==
              "scene destroyed scene bound scene's service started scene's service freed ");
        // One is the project's container, the other that of the second scene; the first scene's
        // has been taken out.
        CHECK(ProjectContext::GetGlobalContext().ContextCount() == 2);
        test.Frames();
        CHECK(test.Running.Scenes().Find()->FindBelow<ProjectTestProject>() == nullptr);
    }
    // When the host ends, the scene goes before the project, so the project's service is freed
    // last.
    CHECK(TakeProjectTestOrder() == "scene destroyed scene's service freed service freed ");
}

TEST_CASE("ProjectContext: made from its template by the first lookup that needs it")
{
    engine::TestHost test;
    CHECK(ProjectContext::TryGetInstance<ProjectTestService>() == nullptr);
    CHECK_FALSE(ProjectContext::IsProjectContext());
    engine::DefineTemplate("ProjectContext", "<Object/>");
    // A template without a project context makes the lookup throw and must leave none behind.
    CHECK_THROWS(ProjectContext::GetInstance<ProjectTestService>());
    CHECK_FALSE(ProjectContext::IsProjectContext());

    engine::DefineTemplate("ProjectContext", "<Object><ProjectTestProject/></Object>");
    std::string called;
    // Waiting for Bound is enough for the callback to run inside this call; the service never
    // becomes ready here.
    ProjectContext::AddCallback<ProjectTestService>(
        [&](auto& service) { called = service.Name; }, WaitUntil::Bound);
    CHECK(called == "service");
    CHECK(ProjectContext::IsProjectContext());

    ContextBase another;
    ProjectContext::RegisterContext(another);
    CHECK_THROWS_WITH_AS(ProjectContext::RegisterContext(another), "ContextBase", VMultipleContextException);
    // Locals are destroyed in reverse order, so this container would go before the host; it is
    // taken out first.
    ProjectContext::GetGlobalContext().UnregisterContext(another);
}

TEST_CASE("ScriptableContext: what settings bring is found as long as their container is there")
{
    struct Settings final : ScriptableContext
    {
        // Holds back the start of the settings until the service is ready, so nothing is bound
        // before that.
        std::vector<TypeId> WaitsFor() const override { return TypesOf<ProjectTestService>(); }
        void InitContainer() override { InternalContext().Bind<ProjectTestSceneOnly>(Brought); }

        ProjectTestSceneOnly Brought;
    };
    engine::TestHost test;
    engine::DefineTemplate("ProjectContext", "<Object><ProjectTestProject/></Object>");
    ContextBase container;
    Settings settings;
    container.Bind<Settings>(settings);
    container.Initialize();
    const auto find = [] { return ProjectContext::TryGetInstance<ProjectTestSceneOnly>(); };
    CHECK(find() == nullptr); // they wait for a service
    // Moves the service from started to initialized, which is what the settings were waiting for.
    ProjectContext::GetInstance<ProjectTestService>()->GiveUp();
    CHECK(find() == &settings.Brought);
    container.Unload();
    CHECK(find() == nullptr);
}

} // namespace core
