/*
 * Pins down at which point of which frame a delayed action runs, then checks downloads against a
 * local server and the box functions. The test component writes one letter for its frame callback
 * and one for drawing, and the action it hands out adds an exclamation mark, so a short string
 * shows the whole sequence.
 */
#include "core/extensions/ComponentExt.h"

#include "engine/TestHost.h"
#include "platform/LocalServer.h"
#include "platform/WebRequest.h"

namespace core
{

namespace
{

struct ComponentExtTestHost : engine::Component, engine::IEveryFrame
{
    void OnFrame() override
    {
        Order += 'f';
        // The exchange clears Start, so only the first frame starts an action. As the letter is
        // written before, an action that runs inside the call lands right behind the first f.
        if (auto start = std::exchange(Start, nullptr)) start(*this, [this] { Order += '!'; });
    }

    std::function<void(engine::Component&, std::function<void()>)> Start;
    std::string Order;
    // Declared after Order and so destroyed before it: the callback can't write to a string that
    // is gone.
    engine::Subscription Drawing = engine::Host::Current().StageReached.Subscribe(
        [this](engine::Host::Stage stage)
        {
            if (stage == engine::Host::Stage::Drawing) Order += 'd';
        });
};

} // namespace

TEST_CASE("ComponentExt: the frame in which a delayed action runs")
{
    const auto frames = [](int count) {
        return [=](engine::Component& host, std::function<void()> action)
        { DelayFrames(host, action, count); };
    };
    const auto seconds = [](float delay) {
        return [=](engine::Component& host, std::function<void()> action)
        { InvokeAction(host, action, delay); };
    };
    // Passes the action itself as the value, which selects the overload that waits for the end of
    // the frame when there is no delay.
    const auto secondsWithValue = [](float delay)
    {
        return [=](engine::Component& host, std::function<void()> action)
        {
            InvokeAction(
                host, [](std::function<void()> value) { value(); }, delay, action);
        };
    };
    struct Case
    {
        std::string_view Name;
        std::function<void(engine::Component&, std::function<void()>)> Start;
        std::string Order; // f: frame callbacks, d: drawing, !: the action
    };
    // Each string covers three frames. A delay of 0.0005 is below the shortest one and counts as
    // none. The last case takes 1/64 of a second as a frame, so its action follows the third f.
    const Case cases[] = {
        {"no frames", frames(0), "f!dfdfd"},
        {"the end of this frame", frames(1), "fd!fdfd"},
        {"the end of the next frame", frames(2), "fdfd!fd"},
        {"no delay", seconds(0), "fdf!dfd"},
        {"a negative delay", seconds(-1), "f!dfdfd"},
        {"no delay, with a value", secondsWithValue(0.0005f), "fd!fdfd"},
        {"a delay of two frames", secondsWithValue(2 / 64.f), "fdfdf!d"},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        // A new host for each case keeps routines and time from carrying over.
        engine::TestHost test;
        auto& host = test.Make().Add<ComponentExtTestHost>();
        host.Start = c.Start;
        test.Frames(3);
        CHECK(host.Order == c.Order);
    }
}

TEST_CASE("ComponentExt: a delay in real time goes on while the game's time stands still")
{
    engine::TestHost test;
    auto& host = test.Make().Add<ComponentExtTestHost>();
    std::string order;
    test.Running.GameTime().SetScale(0);
    InvokeAction(
        host, [&] { order += "game "; }, 1);
    InvokeAction(
        host, [&] { order += "real "; }, 1, DelayTime::Real);
    // Two seconds pass both delays of one second, so a missing "game" means that the action was
    // held and not merely late.
    test.Run(2);
    CHECK(order == "real ");
}

TEST_CASE("ComponentExt: a download")
{
    platform::LocalServer server;
    server.Server.Get("/file",
        [](const auto&, httplib::Response& response) { response.set_content("content", "text/plain"); });
    engine::TestHost test;
    auto& host = test.Make().Add<ComponentExtTestHost>();
    std::string order;
    const auto start = [&](std::string_view path)
    {
        Download(
            host, server.At(path), 10, [&](float) { order += "progress "; },
            [&](const std::string& error) { order += error; },
            [&](const platform::WebRequest& request)
            { order += std::string(request.Data().begin(), request.Data().end()); });
    };
    start("/file");
    // The first report comes inside the call, before any frame has run.
    CHECK(order == "progress ");
    test.Frames();
    // No second report is expected, so the request has to be finished when the routine first
    // resumes.
    CHECK(order == "progress content");
    order.clear();
    // An error status counts as a failure: the text must come through the error callback, not as
    // content.
    start("/nowhere");
    test.Frames();
    CHECK(order == "progress The server answered with status 404");
}

TEST_CASE("ComponentExt: boxes seen from the front")
{
    using engine::Box, engine::Vector3;
    // The second part is half the size, so the box reaches from -1 to 1 on both axes.
    const Box box{{0, 0, 5}, {1, 1, 1}};
    CHECK(ContainsXY(box, {1, -1, 100}));
    CHECK_FALSE(ContainsXY(box, {1.01f, 0, 5}));
    // The other box begins at 2 - 1 = 1, exactly on this one's edge, which counts. Moved by 0.5 it
    // begins at 1.5 and is clear.
    CHECK(IntersectsXY(box, {{2, 0.5f, 50}, {1, 1, 1}}));
    CHECK_FALSE(IntersectsXY(box, {{2, 0.5f, 5}, {1, 1, 1}}, {0.5f, 0}));

    // On X these span 2 to 4 and -1 to 1, which leaves a distance of 1 between them.
    const Box right{{3, 0}, {1, 1}}, left{{0, 0}, {1, 1}};
    struct Case
    {
        std::string_view Name;
        const Box& Still;
        const Box& Moving;
        Vector3 Move;
        engine::Vector2 Direction;
        Vector3 Allowed;
    };
    // A move of 1.5 would cross that distance, so 1 less the gap of 0.0085 is allowed. A move of
    // 0.5 stays short of the other box and gives zero, as does a direction that isn't along an
    // axis.
    const Case cases[] = {
        {"right, in the way", right, left, {1.5f, 0}, {1, 0}, {0.9915f, 0}},
        {"right, free", right, left, {0.5f, 0}, {1, 0}, {}},
        {"left, in the way", left, right, {-1.5f, 0}, {-1, 0}, {-0.9915f, 0}},
        {"slanting", right, left, {1.5f, 0}, {0.7f, 0.7f}, {}},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        CHECK(AllowableDistanceXY(c.Still, c.Moving, c.Move, c.Direction).X == doctest::Approx(c.Allowed.X));
    }
}

} // namespace core
