#include "platform/BetweenFrames.h"

#include "engine/Host.h"

namespace platform
{

namespace
{

class WaitingCalls
{
public:
    void Add(std::function<void()> call)
    {
        std::lock_guard lock(m_mutex);
        m_calls.push_back(std::move(call));
    }

private:
    void Run()
    {
        std::vector<std::function<void()>> calls;
        {
            std::lock_guard lock(m_mutex);
            calls.swap(m_calls); // what comes meanwhile waits for the next frame
        }
        for (const auto& call : calls)
            engine::Host::Current().Guard(call);
    }

    std::mutex m_mutex;
    std::vector<std::function<void()>> m_calls;
    engine::Subscription m_stageReached = engine::Host::Current().StageReached.Subscribe(
        [this](engine::Host::Stage stage)
        {
            if (stage == engine::Host::Stage::Messages) Run();
        });
};

} // namespace

JavaProxy::Handler BetweenFrames(JavaProxy::Handler handler)
{
    auto& waiting = engine::Host::Current().State<WaitingCalls>();
    return [&waiting, handler = std::move(handler)](std::string_view method, const JavaArguments& arguments)
    { waiting.Add([handler, method = std::string(method), arguments] { handler(method, arguments); }); };
}

} // namespace platform
