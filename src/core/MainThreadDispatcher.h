#pragma once

#include "engine/Component.h"

namespace core
{

/// Runs on the main thread what was posted from any thread. There is one, made when the first scene has
/// loaded; what is posted earlier waits for its first frame.
class MainThreadDispatcher final : public engine::Component, public engine::IEarlyFrame
{
public:
    static void EnqueueStatic(std::function<void()> action);

private:
    void OnCreated() override;
    void OnStarted() override { OnEarlyFrame(); }
    void OnEarlyFrame() override;
};

} // namespace core
