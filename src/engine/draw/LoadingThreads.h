#pragma once

#include <functional>

namespace engine
{

/// What the next picture waits for is loaded here: on all processors but the main thread's, and in the order
/// in which it was asked for.
class LoadingThreads
{
public:
    static void Run(std::function<void()> work);
};

} // namespace engine
