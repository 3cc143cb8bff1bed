/*
 * A random stress test of object lifetimes. Components of one type sit in a changing tree, and
 * from their callbacks, routines and tweens they destroy, move, switch or add one another. Each
 * registers its address while it lives, and every meddling first checks that its own is still
 * there. The seed fixes the choices, so a failing run can be repeated.
 */
#include "engine/Host.h"

#include "engine/Sequence.h"
#include "engine/TestHost.h"

#include <set>

namespace engine
{

namespace
{

/// Changes the tree, tweens and routines from within every callback there is.
struct HostTestMeddler final : Component, IEarlyFrame, IEveryFrame, ILateFrame, ISizeChanged, IChildrenChanged
{
    // An action can set off callbacks that act again; at this depth they stop, which bounds the
    // recursion.
    static constexpr int DepthLimit = 4;

    struct World
    {
        explicit World(std::uint64_t seed) : Chance(seed) {}

        Random Chance;
        int Depth = 0;
        std::set<const HostTestMeddler*> Living;
        // These references turn empty when their component is destroyed, and Act sweeps them out
        // before it picks.
        std::vector<ObjectRef<HostTestMeddler>> Known;
    };

    explicit HostTestMeddler(World& world) : m_world(world) { m_world.Living.insert(this); }
    ~HostTestMeddler() override { m_world.Living.erase(this); }

    void OnCreated() override { Meddle(20); }
    void OnEnabled() override { Meddle(10); }
    void OnStarted() override
    {
        StartRoutine(Steps(6));
        Meddle(20);
    }
    void OnDisabled() override { Meddle(10); }
    void OnDestroyed() override { Meddle(10); }
    void OnEarlyFrame() override { Meddle(2); }
    void OnFrame() override { Meddle(3); }
    void OnLateFrame() override { Meddle(2); }
    void OnSizeChanged() override { Meddle(3); }
    void OnChildrenChanged() override { Meddle(2); }

    Routine Steps(int count)
    {
        for (; count > 0; --count)
        {
            // The nested routine gets a smaller count, so the nesting ends: from 6 it can go to 5
            // and on down to 0, where the loop does not run.
            if (m_world.Chance.Range(0, 3) == 0)
                co_await Steps(count - 1);
            else if (m_world.Chance.Range(0, 3) == 0)
                co_await Tween::MoveX(Owner(), 5, 0.05);
            else
                co_await EndOfFrame();
            // Reached after a wait in which the component may have been destroyed; a routine
            // resumed all the same would fail the check in Meddle.
            Meddle(15);
        }
    }

    void Meddle(int percent)
    {
        REQUIRE(m_world.Living.contains(this));
        if (m_world.Depth < DepthLimit && m_world.Chance.Range(0, 100) < percent) Act(m_world);
    }

    static void Act(World& world)
    {
        std::erase_if(world.Known, [](const auto& known) { return !known; });
        if (world.Known.empty()) return;

        ++world.Depth;
        const auto any = [&] { return world.Known[world.Chance.Index(world.Known.size())].Get(); };
        HostTestMeddler& one = *any();
        // Both picks may be the same component, or two on related objects, so an action cannot
        // assume they differ.
        Object &object = one.Owner(), &other = any()->Owner();
        // Holds a reference that can turn empty instead of a pointer, because a tween may call
        // this after the component has gone.
        const auto later = [self = ObjectRef(one)]
        {
            if (self) self->Meddle(30);
        };
        switch (world.Chance.Range(0, 14))
        {
        case 0:
            object.Destroy();
            break;
        case 1:
            object.DestroyNow();
            break;
        case 2:
            one.Destroy();
            break;
        case 3:
            object.SetActive(!object.IsActiveSelf());
            break;
        case 4:
            one.SetEnabled(!one.IsEnabled());
            break;
        case 5:
            // An object must not become its own parent, nor the child of something below it, or
            // the tree would close into a ring.
            if (&object != &other && !other.IsBelow(object)) object.SetParent(other);
            break;
        case 6:
            object.Place().SetSize({world.Chance.Share(), 4});
            break;
        case 7:
            Tween::Scale(object, 2, 0.1).OnStep(later).OnComplete(later).OnKill(later);
            break;
        case 8:
            Sequence(object).Append(Tween::MoveY(other, 1, 0.1).OnKill(later)).Call(later).Loops(2);
            break;
        case 9:
            Tween::KillMoving(object);
            break;
        case 10:
            one.StopRoutines();
            break;
        default:
            // Caps the growth from within callbacks; the roots added by the test's own loop do not
            // ask for this limit.
            if (world.Known.size() < 60)
                world.Known.emplace_back(object.AddChild("child").Add<HostTestMeddler>(world));
        }
        --world.Depth;
    }

private:
    World& m_world;
};

} // namespace

TEST_CASE("Host: whatever callbacks do, nothing is called when its memory has gone")
{
    for (std::uint64_t seed = 1; seed <= 100; ++seed)
    {
        CAPTURE(seed);
        // Declared before the host and so destroyed after it: the components' destructors still
        // erase themselves from Living.
        HostTestMeddler::World world(seed);
        TestHost test;
        for (int frame = 0; frame < 200; ++frame)
        {
            // A fresh root every ten frames, 20 in a run, keeps the game going when the earlier
            // ones have destroyed each other.
            if (frame % 10 == 0) world.Known.emplace_back(test.Make().Add<HostTestMeddler>(world));
            HostTestMeddler::Act(world);
            // Frames 99 and 199 also ask for a scene load, on top of whatever Act has just begun.
            if (frame % 100 == 99) test.Running.Scenes().Load(0);
            test.Frames();
        }
    }
}

} // namespace engine
