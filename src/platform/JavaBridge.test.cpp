#include "platform/JavaBridge.h"

#include "engine/TestHost.h"
#include "platform/LocalNotifications.h"

namespace platform
{

namespace
{

/// Echoes its calls, and calls the first argument back when that is an object.
struct JavaBridgeTestClass : IJavaClass
{
    JavaValue Call(std::string_view method, const JavaArguments& arguments) override
    {
        if (method == "GetVersion") return "1.2";
        if (method == "GetNothing") return {};
        if (method != "SetHandler") throw JavaException("no such method");

        arguments.at(0).To<JavaObject>()->Call("onMessage", {"VConsent", true});
        return {};
    }
    JavaObject Make(const JavaArguments&) override { return std::make_shared<JavaBridgeTestClass>(); }
};

struct JavaBridgeTestHost : IJavaHost
{
    std::shared_ptr<IJavaClass> FindClass(std::string_view name) override
    {
        return name == "com.vellmont.Test" ? std::make_shared<JavaBridgeTestClass>() : nullptr;
    }
};

} // namespace

TEST_CASE("JavaBridge: calls in both directions")
{
    engine::TestHost test;
    CHECK_THROWS_AS(JavaBridge::FindClass("com.vellmont.Test"), JavaException);
    JavaBridge::Connect(std::make_unique<JavaBridgeTestHost>());
    CHECK_THROWS_AS(JavaBridge::FindClass("com.vellmont.Other"), JavaException);
    CHECK_FALSE(JavaBridge::HasClass("com.vellmont.Other"));
    CHECK(JavaBridge::HasClass("com.vellmont.Test"));
    CHECK(AndroidApiLevel() == 0);
    CHECK(LocalNotifications::GetOpened() == -1);

    const auto java = JavaBridge::FindClass("com.vellmont.Test");
    CHECK(java->Call("GetVersion").To<std::string>() == "1.2");
    CHECK(java->Call("GetNothing").To<std::string>().empty());
    CHECK_THROWS_AS(java->Call("GetVersion").To<bool>(), JavaException);
    CHECK_THROWS_AS(java->Get("currentActivity"), JavaException);

    std::string heard;
    java->Call("SetHandler", {std::make_shared<JavaProxy>("com.vellmont.Handler",
                                 [&](std::string_view method, const JavaArguments& arguments)
                                 {
                                     heard = fmt::format("{} {} {}", method,
                                         arguments.at(0).To<std::string>(), arguments.at(1).To<bool>());
                                 })});
    CHECK(heard == "onMessage VConsent true");
}

} // namespace platform
