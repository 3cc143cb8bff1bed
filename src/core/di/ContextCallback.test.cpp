/*
 * Tests waiting callbacks through the global context of a test host. Callbacks are added before
 * their objects are bound, then containers are registered, filled and removed, and what ran is
 * read from a string or a list of pointers. The host is made first, as GlobalContext::Current asks
 * the running one. Containers are unregistered before they go out of scope, since the global
 * context holds plain pointers to them.
 */
#include "core/di/ContextBase.h"
#include "core/di/GlobalContext.h"
#include "core/di/VInitializeBase.h"
#include "engine/TestHost.h"

namespace core
{

namespace
{

struct CallbackTestLamp : VInitializeBase
{
    using VInitializeBase::SetInitialized;
    void OnInitialize() override {}
};

struct CallbackTestTable
{
};

} // namespace

TEST_CASE("ContextCallback: runs once, when all are there")
{
    engine::TestHost test;
    GlobalContext& global = GlobalContext::Current();
    std::string order;
    // The callback it returns fits any types, as it takes any number of references and ignores
    // them.
    const auto note = [&](std::string what) { return [&order, what](auto&...) { order += what + " "; }; };
    CallbackTestLamp lamp;
    CallbackTestTable table;
    ContextBase context;

    global.AddCallback<CallbackTestLamp>(note("ready"));
    global.AddCallback<CallbackTestLamp>(note("bound"), WaitUntil::Bound);
    global.AddCallback<CallbackTestTable>(note("table"));
    global.AddCallback<CallbackTestTable, CallbackTestLamp>(note("both"));
    global.AddCallback<CallbackTestTable>(note("never"))->Stop();
    // With no types the count starts at 1, and StartResolving takes it to 0 within the call.
    global.AddCallback<>(note("nothing"));
    CHECK(order == "nothing ");

    // The container isn't registered yet, so the global context hears nothing of this.
    context.Bind<CallbackTestLamp>(lamp);
    CHECK(order == "nothing ");
    global.RegisterContext(context);
    CHECK(order == "nothing bound ");
    context.Bind<CallbackTestTable>(table);
    CHECK(order == "nothing bound table ");
    const auto stopped = global.AddCallback<CallbackTestLamp>(note("never"));
    CHECK(stopped->IsPending());
    stopped->Stop();
    // Reaches "ready" first, which subscribed to the lamp before "both" did. "both" has counted
    // its table since the Bind above and goes from 1 to 0 here.
    lamp.SetInitialized();
    CHECK(order == "nothing bound table ready both ");

    order.clear();
    const auto over = global.AddCallback<CallbackTestLamp>(note("at once"));
    CHECK(order == "at once ");
    CHECK_FALSE(over->IsPending());
    over->Stop();
    global.UnregisterContext(context);
}

TEST_CASE("ContextCallback: what goes with its container is awaited anew")
{
    engine::TestHost test;
    GlobalContext& global = GlobalContext::Current();
    std::vector<CallbackTestTable*> called;
    global.AddCallback<CallbackTestTable, CallbackTestLamp>(
        [&](auto& table, auto&) { called.push_back(&table); });
    CallbackTestLamp lamp;
    CallbackTestTable first, second;
    ContextBase project, scene, nextScene;
    global.RegisterContext(project);
    global.RegisterContext(scene);
    scene.Bind<CallbackTestTable>(first);
    global.UnregisterContext(scene);
    project.Bind<CallbackTestLamp>(lamp);
    // The count has gone from 3 to 1 and reaches 0 here, but the fresh lookup no longer finds a
    // table, so the wait starts again for that type alone.
    lamp.SetInitialized();
    CHECK(called.empty());
    global.RegisterContext(nextScene);
    nextScene.Bind<CallbackTestTable>(second);
    CHECK(called == std::vector{&second});
    global.UnregisterContext(nextScene);
    global.UnregisterContext(project);
}

TEST_CASE("ContextCallback: may be stopped, or add others, while its type is announced")
{
    engine::TestHost test;
    GlobalContext& global = GlobalContext::Current();
    std::string order;
    std::shared_ptr<IStoppable> second;
    global.AddCallback<CallbackTestTable>(
        [&](CallbackTestTable&)
        {
            order += "first ";
            std::exchange(second, nullptr)->Stop();
            // The table is bound by now, so this one runs inside the call, ahead of "third".
            global.AddCallback<CallbackTestTable>([&](CallbackTestTable&) { order += "inner "; });
        });
    second = global.AddCallback<CallbackTestTable>([&](CallbackTestTable&) { order += "second "; });
    global.AddCallback<CallbackTestTable>([&](CallbackTestTable&) { order += "third "; });

    CallbackTestTable table;
    ContextBase context;
    global.RegisterContext(context);
    context.Bind<CallbackTestTable>(table);
    CHECK(order == "first inner third ");
    global.UnregisterContext(context);
}

} // namespace core
