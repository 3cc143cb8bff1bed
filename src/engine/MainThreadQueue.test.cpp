/*
 * Lets actions append letters to a string, so that the string shows which drain ran what, and in
 * which order.
 */
#include "engine/MainThreadQueue.h"

#include <doctest/doctest.h>

#include <stdexcept>
#include <string>

namespace engine
{

TEST_CASE("MainThreadQueue: what is posted during a drain")
{
    MainThreadQueue queue;
    std::string order;
    queue.Post(
        [&]
        {
            order += 'a';
            // Queued behind b, which was there when the drain began, so the first drain gives abc.
            queue.Post([&] { order += 'c'; });
            // Would never end if the queue's lock were held while an action runs.
            std::thread([&] { queue.Post([&] { order += 'd'; }); }).join();
        });
    queue.Post([&] { order += 'b'; });
    queue.Post(nullptr);

    queue.Drain();
    CHECK(order == "abc");
    queue.Drain();
    CHECK(order == "abcd");
}

TEST_CASE("MainThreadQueue: an action that throws leaves the rest for the next drain")
{
    MainThreadQueue queue;
    std::string order;
    queue.Post(
        [&]
        {
            queue.Post([&] { order += 'c'; });
            throw std::runtime_error("no");
        });
    queue.Post([&] { order += 'b'; });
    // When the action throws, b still waits and c stands behind it; the next drain therefore gives
    // bc.
    CHECK_THROWS_AS(queue.Drain(), std::runtime_error);
    CHECK(order.empty());
    queue.Drain();
    CHECK(order == "bc");
    CHECK(queue.IsEmpty());
}

} // namespace engine
