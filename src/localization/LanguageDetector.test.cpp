#include "localization/LanguageDetector.h"

#include "engine/TestHost.h"
#include "native_bridge/VellUtils.h"
#include "platform/Application.h"
#include "platform/phone/ScriptedPhone.h"

namespace localization
{

TEST_CASE("LanguageDetector: a language of the device, in all forms of its code")
{
    struct Case
    {
        std::string Device;
        LocalizationLanguage Language;
        std::vector<std::string> Codes;
    };
    const Case cases[] = {{"zh-CN-Hans", {"zh", "cn", "hans"}, {"zh_Hans", "zh_CN", "zh"}},
        {"en-US", {"en", "us"}, {"en_US", "en"}}, {"ar", {"ar"}, {"ar"}}};
    for (const Case& c : cases)
    {
        engine::TestHost host;
        platform::Application::Current().SetDataFolder("/");
        platform::JavaBridge::Connect(
            std::make_unique<platform::ScriptedPhone>(platform::ScriptedPhone::Settings{c.Device}));
        const native_bridge::VellUtils utils;
        const LanguageDetector detector(utils);
        CHECK(detector.GetLanguages() == std::vector{c.Language});
        CHECK(detector.GetLocalizationCodes() == c.Codes);
    }
}

} // namespace localization
