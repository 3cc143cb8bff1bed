/*
 * Runs objects in a test host and compares the callbacks they get with the expected order. A probe
 * component appends a word for each callback to one shared string, and taking that string also
 * empties it, so each check sees only what happened since the last one. Frames are run explicitly,
 * which separates what happens inside a call from what waits for a frame. Other cases cover
 * searching, failing callbacks and changes of parent.
 */
#include "engine/TestHost.h"

namespace engine
{

namespace
{

std::string ObjectTestCalls;

std::string TakeObjectTestCalls()
{
    return std::exchange(ObjectTestCalls, {});
}

// Its name goes before each word, so that a test with several probes can tell them apart.
struct ObjectTestProbe : Component, IEveryFrame, ILateFrame, ISizeChanged
{
    explicit ObjectTestProbe(std::string name = "") : Name(std::move(name)) {}

    void Note(std::string_view what) const { ObjectTestCalls += Name + std::string(what) + " "; }
    void OnCreated() override { Note("created"); }
    void OnEnabled() override { Note("enabled"); }
    void OnStarted() override { Note("started"); }
    void OnFrame() override
    {
        Note("frame");
        if (DestroysItself) Owner().Destroy();
    }
    void OnLateFrame() override { Note("late"); }
    void OnDisabled() override { Note("disabled"); }
    void OnDestroyed() override { Note("destroyed"); }
    void OnSizeChanged() override { Note("resized"); }

    std::string Name;
    bool DestroysItself = false;
};

} // namespace

TEST_CASE("Object: callbacks in their order")
{
    TestHost test;
    // The string outlives a test case, so whatever earlier ones left is thrown away first.
    TakeObjectTestCalls();
    Object& object = test.Make();
    object.Add<ObjectTestProbe>();
    // Both run inside Add; started waits for the first frame.
    CHECK(TakeObjectTestCalls() == "created enabled ");
    test.Frames();
    CHECK(TakeObjectTestCalls() == "started frame late ");
    object.SetActive(false);
    test.Frames();
    CHECK(TakeObjectTestCalls() == "disabled ");
    object.SetActive(true);
    test.Frames();
    // No second started: it comes once, not each time the object is switched on.
    CHECK(TakeObjectTestCalls() == "enabled frame late ");
    object.Place().SetSizeDelta({3, 4});
    CHECK(TakeObjectTestCalls() == "resized ");

    // doctest runs the whole case again for each subcase, so each one starts from the state
    // reached above.
    SUBCASE("destroyed at the end of the frame")
    {
        ObjectRef<ObjectTestProbe> probe = object.Find<ObjectTestProbe>();
        probe->DestroysItself = true;
        test.Frames();
        // There is no late: the object ended itself during the frame callback, and its last two
        // callbacks follow before the frame is over.
        CHECK(TakeObjectTestCalls() == "frame disabled destroyed ");
        CHECK_FALSE(probe);
    }
    SUBCASE("destroyed at once")
    {
        object.DestroyNow();
        CHECK(TakeObjectTestCalls() == "disabled destroyed ");
    }
    SUBCASE("with its scene")
    {
        test.Running.Scenes().Load(0);
        // Load only makes a request. The old scene still gets its whole frame, late included, and
        // goes after that.
        CHECK(TakeObjectTestCalls().empty());
        test.Frames();
        CHECK(TakeObjectTestCalls() == "frame late disabled destroyed ");
    }
    SUBCASE("not with its scene when it survives scenes")
    {
        test.Running.Scenes().MakePersistent(object);
        test.Running.Scenes().Load(0);
        test.Frames();
        CHECK(TakeObjectTestCalls() == "frame late ");
    }
}

TEST_CASE("Object: an inactive one is created but neither enabled nor started")
{
    TestHost test;
    TakeObjectTestCalls();
    Object& parent = test.Make();
    // Switched off before the child exists, so the child is never active until the parent is
    // switched on.
    parent.SetActive(false);
    parent.AddChild("child").Add<ObjectTestProbe>();
    test.Frames();
    CHECK(TakeObjectTestCalls() == "created ");
    parent.SetActive(true);
    CHECK(TakeObjectTestCalls() == "enabled ");
}

TEST_CASE("Object: whole trees wake from the top, and are found before")
{
    TestHost test;
    TakeObjectTestCalls();
    Object& tree = test.Running.Scenes().Find()->AddQuietChild("tree");
    tree.AddQuietChild("branch").AttachQuietly(std::make_unique<ObjectTestProbe>("branch "));
    tree.AttachQuietly(std::make_unique<ObjectTestProbe>("tree "));
    CHECK(TakeObjectTestCalls().empty());
    // The search works on sleeping trees too. The probe on top is found although the one on the
    // branch was attached first.
    CHECK(test.Running.Scenes().FindComponent<ObjectTestProbe>()->Name == "tree ");
    tree.Wake();
    // Each component is created and enabled before the next one, and an object's own components
    // come before its children.
    CHECK(TakeObjectTestCalls() == "tree created tree enabled branch created branch enabled ");
}

TEST_CASE("Object: what is added to one after its end goes with it")
{
    TestHost test;
    Object& object = test.Make();
    object.Destroy();
    // The ended object is still in memory until the frame ends, so it can take a child, which then
    // ends with it.
    const ObjectRef<ObjectTestProbe> late = object.AddChild("late").Add<ObjectTestProbe>();
    test.Frames();
    CHECK_FALSE(late);
    TakeObjectTestCalls();
    test.Frames();
    CHECK(TakeObjectTestCalls().empty());
}

TEST_CASE("Object: one that moves may be destroyed by its old parent's listeners")
{
    // Destroys the child as soon as the row of its old parent changes, which is in the middle of
    // SetParent. The reference is empty afterwards, so a later call does nothing.
    struct Jealous : Component, IChildrenChanged
    {
        void OnChildrenChanged() override
        {
            if (Child) Child->Destroy();
        }
        ObjectRef<Object> Child;
    };
    TestHost test;
    Object& from = test.Make();
    const ObjectRef<Object> child = from.AddChild("child");
    from.Add<Jealous>().Child = child;
    child->SetParent(test.Make());
    CHECK_FALSE(child);
    test.Frames();
}

TEST_CASE("Object: found by class or interface, below and above")
{
    TestHost test;
    Object& top = test.Make("top");
    Object& middle = top.AddChild("middle");
    Object& low = middle.AddChild("low");
    low.SetActive(false);
    auto& probe = low.Add<ObjectTestProbe>();
    auto& above = top.Add<ObjectTestProbe>();
    CHECK(middle.Find<ObjectTestProbe>() == nullptr);
    // The object that holds the probe is inactive and is found all the same.
    CHECK(middle.FindBelow<IEveryFrame>() == static_cast<IEveryFrame*>(&probe));
    CHECK(middle.FindAbove<ObjectTestProbe>() == &above);
    CHECK(top.FindAllBelow<ObjectTestProbe>() == std::vector{&above, &probe});
    CHECK(top.FindChild("low") == &low);
    CHECK(top.FindChild("middle/low") == &low);
    // The second part is looked for below the first match, and low has nothing below it.
    CHECK(top.FindChild("low/middle") == nullptr);
}

TEST_CASE("Object: an error ends only its own callback")
{
    struct Faulty : Component
    {
        void OnCreated() override { throw std::runtime_error("broken"); }
    };
    TestHost test;
    TakeObjectTestCalls();
    Object& object = test.Make();
    object.Add<Faulty>();
    object.Add<ObjectTestProbe>();
    // The exception is caught and noted, Add returns as usual, and the probe added next gets its
    // callbacks.
    CHECK(test.TakeErrors() == std::vector<std::string>{"A callback failed: broken"});
    CHECK(TakeObjectTestCalls() == "created enabled ");
}

TEST_CASE("Object: re-parenting keeps or drops the world place")
{
    TestHost test;
    Object& from = test.Make();
    Object& to = test.Make();
    from.Place().SetLocalPosition(Vector3(10, 0, 1));
    to.Place().SetLocalPosition(Vector3(0, 5, 2));
    // The new parent mirrors and turns, which forces the negative determinant in SetParent. A
    // child whose world matrix has no turn and scale 1 gets the local columns (0, -0.5) and (-0.5,
    // 0): width 0.5, height -0.5 and a turn of -90 degrees.
    to.Place().SetScale({-2, 2, 1});
    to.Place().SetRotation(90);
    Object& child = from.AddChild("child");
    child.Place().SetLocalPosition(Vector3(1, 2, 3));

    const Matrix before = child.Place().ToWorld();
    child.SetParent(to);
    const Matrix after = child.Place().ToWorld();
    // The first parent's 1 plus the child's own 3, kept although the new parent lies at 2.
    CHECK(child.Place().Position().Z == doctest::Approx(4));
    for (const auto part : {&Matrix::A, &Matrix::B, &Matrix::C, &Matrix::D, &Matrix::X, &Matrix::Y})
        CHECK(after.*part == doctest::Approx(before.*part).epsilon(0.001));

    const Vector3 local = child.Place().LocalPosition();
    child.SetParent(from, Keep::LocalPlace);
    // Compared exactly, since LocalPlace leaves the local values untouched and nothing is rounded.
    CHECK(child.Place().LocalPosition() == local);
    CHECK(child.Parent() == &from);
    CHECK(to.Children().empty());
}

} // namespace engine
