#include "native_bridge/VellDispatcher.h"

#include "engine/Host.h"
#include "native_bridge/AndroidInvoker.h"
#include "platform/BetweenFrames.h"

namespace native_bridge
{

namespace
{

class MessageDelivery
{
public:
    engine::Subscription Register(VellDispatcher::Listener listener)
    {
        std::lock_guard lock(m_mutex);
        if (!std::exchange(m_isConnected, true)) Connect();
        return m_received.Subscribe(std::move(listener));
    }

private:
    void Connect()
    {
        AndroidInvoker::TellStatic(
            AndroidModule::ModulesPlugin, "GetModuleVersion"); // for those who read the log of calls
        const auto onMessage = [this](std::string_view, const platform::JavaArguments& arguments)
        {
            std::lock_guard lock(m_mutex);
            m_received.RaiseOrThrow(arguments.at(0).To<std::string>(), arguments.at(1).To<std::string>());
        };
        AndroidInvoker::CallStatic(AndroidModule::WrapperAndroid, "SetEngineMessageHandler",
            {R"({"logs":False})",
                std::make_shared<platform::JavaProxy>(
                    "com.vellmont.engine.JavaMessageHandler", platform::BetweenFrames(onMessage))});
    }

    std::recursive_mutex m_mutex; // listeners may register others
    bool m_isConnected = false;
    engine::Event<MessageDelivery, const std::string&, const std::string&> m_received;
};

} // namespace

engine::Subscription VellDispatcher::RegisterListener(Listener listener)
{
    return engine::Host::Current().State<MessageDelivery>().Register(std::move(listener));
}

} // namespace native_bridge
