#include "native_bridge/VellDispatcher.h"

#include "platform/phone/PhoneRun.h"

namespace native_bridge
{

TEST_CASE("VellDispatcher: every listener hears every message, unless one before it fails")
{
    platform::PhoneRun run;
    std::string heard;
    const auto listen = [&](char name)
    {
        return VellDispatcher::RegisterListener(
            [&heard, name](const std::string& message, const std::string& data)
            {
                if (name == 'b' && message == "Broken") throw std::runtime_error("can't read it");
                heard += name + message + data + ' ';
            });
    };
    const auto first = listen('a');
    CHECK(run.TakeCalls() ==
          std::vector<std::string>{"EnginePlugin.GetModuleVersion() = 1.0.0",
              R"(WrapperAndroid.SetEngineMessageHandler({"logs":False}, JavaMessageHandler))"});
    {
        const auto second = listen('b'), third = listen('c');
        CHECK(run.TakeCalls().empty());
        run.Phone->Send("Broken", "");
        run.Phone->Send("Known", "1");
        run.Host.Frames();
        CHECK(std::exchange(heard, {}) == "aBroken aKnown1 bKnown1 cKnown1 ");
        CHECK(run.Host.TakeErrors() == std::vector<std::string>{"A callback failed: can't read it"});
    }
    run.Phone->Send("Late", "");
    run.Host.Frames();
    CHECK(heard == "aLate ");
}

} // namespace native_bridge
