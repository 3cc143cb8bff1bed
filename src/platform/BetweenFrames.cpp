#include "platform/BetweenFrames.h"

#include "engine/Alarm.h"
#include "engine/Host.h"

namespace platform
{

namespace
{

/// Java may still call when the host has gone.
struct SentCalls
{
    std::mutex Mutex;
    std::vector<std::function<void()>> List;
};

class WaitingCalls
{
public:
    std::shared_ptr<SentCalls> Sent = std::make_shared<SentCalls>();

private:
    void Run()
    {
        std::vector<std::function<void()>> calls;
        {
            std::lock_guard lock(Sent->Mutex);
            calls.swap(Sent->List); // what comes meanwhile waits for the next frame
        }
        if (!calls.empty()) engine::Host::Current().State<engine::Alarm>().RingIn(0);
        for (const auto& call : calls)
            engine::Host::Current().Guard(call);
    }

    engine::Subscription m_stageReached = engine::Host::Current().StageReached.Subscribe(
        [this](engine::Host::Stage stage)
        {
            if (stage == engine::Host::Stage::Messages) Run();
        });
};

} // namespace

JavaProxy::Handler BetweenFrames(JavaProxy::Handler handler)
{
    return [sent = std::weak_ptr(engine::Host::Current().State<WaitingCalls>().Sent),
               handler = std::move(handler)](std::string_view method, const JavaArguments& arguments)
    {
        const auto calls = sent.lock();
        if (!calls) return;
        {
            std::lock_guard lock(calls->Mutex);
            calls->List.push_back(
                [handler, method = std::string(method), arguments] { handler(method, arguments); });
        }
        engine::Alarm::Ring();
    };
}

} // namespace platform
