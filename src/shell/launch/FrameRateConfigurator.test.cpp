#include "shell/launch/FrameRateConfigurator.h"

#include "engine/TestHost.h"
#include "platform/Application.h"
#include "platform/phone/ScriptedPhone.h"

namespace shell
{

namespace
{

using platform::JavaArguments, platform::JavaObject, platform::JavaValue, platform::PhoneClass;

struct FrameRateTestAttributes : platform::IJavaObject
{
    JavaValue Call(std::string_view, const JavaArguments&) override { return {}; }
    void Set(std::string_view field, const JavaValue& value) override
    {
        Fields += fmt::format("{}={}", field, value.To<float>());
    }

    std::string Fields;
};

struct FrameRateTestPhone : platform::IJavaHost
{
    std::shared_ptr<platform::IJavaClass> FindClass(std::string_view name) override
    {
        return name == "android.util.Log" ? Log : Player;
    }

    std::shared_ptr<PhoneClass> Log, Player;
};

} // namespace

TEST_CASE("FrameRateConfigurator: the screen follows where the phone lets it")
{
    for (const bool hasWindow : {true, false})
    {
        CAPTURE(hasWindow);
        engine::TestHost test;
        std::string logged;
        const auto attributes = std::make_shared<FrameRateTestAttributes>();
        const auto answer = [](JavaValue value) { return [value](const JavaArguments&) { return value; }; };
        const auto log = [&logged](std::string_view level)
        {
            return [&logged, level](const JavaArguments& arguments)
            {
                logged += fmt::format("{}: {}", level, arguments.at(1).To<std::string>());
                return JavaValue();
            };
        };
        const auto window = std::make_shared<PhoneClass>(
            "Window", PhoneClass::Methods{
                          {"getAttributes", answer(JavaObject(attributes))}, {"setAttributes", answer({})}});
        const auto activity = std::make_shared<PhoneClass>(
            "Activity", PhoneClass::Methods{{"runOnUiThread", [](const JavaArguments& arguments)
                            { return arguments.at(0).To<JavaObject>()->Call("run"); }}});
        if (hasWindow) activity->Add({{"getWindow", answer(JavaObject(window))}});
        auto phone = std::make_unique<FrameRateTestPhone>();
        phone->Log =
            std::make_shared<PhoneClass>("Log", PhoneClass::Methods{{"i", log("i")}, {"e", log("e")}});
        phone->Player = std::make_shared<PhoneClass>(
            "EnginePlayer", PhoneClass::Methods{{"currentActivity", answer(JavaObject(activity))}});
        platform::JavaBridge::Connect(std::move(phone));

        FrameRateConfigurator::OnInitializeBeforeSceneLoad();
        CHECK(platform::Application::Current().TargetFrameRate() == 60);
        CHECK(attributes->Fields == (hasWindow ? "preferredRefreshRate=60" : ""));
        CHECK(logged.starts_with(
            hasWindow ? "i: [framerate] Frame rate set to 60" : "e: [framerate] Failed to set frame rate: "));
    }
}

} // namespace shell
