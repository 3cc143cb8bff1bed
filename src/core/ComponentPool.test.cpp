#include "core/ComponentPool.h"

#include "engine/TestHost.h"
#include "engine/Type.h"

namespace core
{

namespace
{

struct PooledThing : engine::Component
{
};

struct PoolScene
{
    PoolScene()
    {
        for (const char* name : {"c1", "c2"})
            Parent.AddChild(name).Add<PooledThing>();
    }

    engine::TestHost Host;
    engine::Object& Parent = Host.Make("Parent");
    PooledThing& Template = Host.Make("Template").Add<PooledThing>();
};

} // namespace

TEST_CASE("ComponentPool: what is brought back last goes out first")
{
    PoolScene scene;
    ComponentPool<PooledThing> pool(&scene.Template, &scene.Parent, true);
    CHECK_FALSE(scene.Parent.Children()[0]->IsActiveSelf());
    PooledThing& first = pool.GetObject();
    PooledThing& second = pool.GetObject("renamed", true);
    CHECK(first.Owner().Name() == "c1");
    CHECK_FALSE(first.Owner().IsActiveSelf());
    CHECK(second.Owner().Name() == "renamed");
    CHECK(second.Owner().IsActiveSelf());
    PooledThing& copy = pool.GetObject();
    CHECK(copy.Owner().Name() == "Template");
    CHECK(copy.Owner().Parent() == &scene.Parent);

    pool.ReturnToPool(&first);
    pool.ReturnToPool(&second);
    pool.ReturnToPool(&second);
    pool.ReturnToPool(nullptr);
    engine::Object& elsewhere = scene.Host.Make();
    CHECK(&pool.GetObject(elsewhere) == &second);
    CHECK(second.Owner().Parent() == &elsewhere);
    first.Owner().Destroy();
    CHECK(&pool.GetObject() != &first);
    CHECK_THROWS(ComponentPool<PooledThing>(nullptr, nullptr));
}

TEST_CASE("ComponentPool: the extended one lists what is out")
{
    PoolScene scene;
    scene.Parent.Children()[1]->SetActive(false);
    ComponentPoolExtended<PooledThing> pool(&scene.Template, &scene.Parent, true, true);
    const auto names = [&]
    {
        std::string text;
        for (const auto& object : pool.Active())
            text += object->Owner().Name() + " ";
        return text;
    };
    CHECK(names() == "c1 ");
    CHECK(&pool.GetObject(true, 0) == pool.Active()[0].Get());
    CHECK(pool.GetObject(true, 1).Owner().IsActiveSelf());
    CHECK(names() == "c1 c2 ");
    pool.GetObject("new");
    CHECK(names() == "c1 c2 new ");

    pool.ReturnToPool(1);
    CHECK(names() == "c1 ");
    pool.GetObject("not renamed");
    pool.GetObject();
    CHECK(names() == "c1 c2 new ");
    pool.ReturnToPool(*pool.Active()[1]);
    CHECK(names() == "c1 new ");
    pool.ReturnToPool(0);
    CHECK(names() == "");
}

} // namespace core

template struct engine::Registered<core::PooledThing>;
