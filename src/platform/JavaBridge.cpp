#include "platform/JavaBridge.h"

#include "engine/Host.h"

#include <fmt/format.h>

namespace platform
{

namespace
{

struct JavaConnection
{
    std::unique_ptr<IJavaHost> Host;
};

std::shared_ptr<IJavaClass> TryFindJavaClass(std::string_view name)
{
    const auto& host = engine::Host::Current().State<JavaConnection>().Host;
    return host ? host->FindClass(name) : nullptr;
}

} // namespace

JavaValue IJavaObject::Get(std::string_view field)
{
    throw JavaException(fmt::format("There is no field {}", field));
}

void IJavaObject::Set(std::string_view field, const JavaValue&)
{
    throw JavaException(fmt::format("There is no field {}", field));
}

void JavaBridge::Connect(std::unique_ptr<IJavaHost> host)
{
    engine::Host::Current().State<JavaConnection>().Host = std::move(host);
}

std::shared_ptr<IJavaClass> JavaBridge::FindClass(std::string_view name)
{
    auto found = TryFindJavaClass(name);
    if (!found) throw JavaException(fmt::format("There is no class {}", name));
    return found;
}

bool JavaBridge::HasClass(std::string_view name)
{
    return TryFindJavaClass(name) != nullptr;
}

JavaObject JavaBridge::CurrentActivity()
{
    return FindClass("com.vellmont.engine.EnginePlayer")->Get("currentActivity").To<JavaObject>();
}

} // namespace platform
