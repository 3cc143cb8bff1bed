/*
 * Gives the scripted phone its answers about screen, keyboard, languages, deep link, storage and
 * activity. AddDeviceModules needs a current host and application, as it makes the keyboard and
 * reads the data folder and the languages at once. Those two readings stay as they were at
 * registration, while screen sizes, link and free space are found anew at each call. What lasts
 * between calls, such as the keyboard and the orientation handler, lives in shared objects held by
 * the registered functions.
 */
#include "engine/Screen.h"
#include "platform/Application.h"
#include "platform/Surroundings.h"
#include "platform/phone/Modules.h"
#include "platform/phone/PhoneKeyboard.h"

#include <SDL_locale.h>
#include <nlohmann/json.hpp>

namespace platform
{

namespace
{

engine::Screen& PhoneScreen()
{
    return engine::Host::Current().State<engine::Screen>();
}

JavaValue GetStatusBarHeight(const JavaArguments&)
{
    // The safe area's Y counts from the lower edge, so what is left above it is the bar: 2400 -
    // 100 - 2200 gives 100.
    const engine::Rect area = PhoneScreen().SafeArea();
    return std::int32_t(PhoneScreen().Height() - area.Y - area.Height);
}

JavaValue PointsToPixels(const JavaArguments& arguments)
{
    // Halves round away from zero: 3 points at 2.5 pixels each are 7.5 and give 8.
    return std::int32_t(
        std::lround(float(arguments.at(0).To<std::int32_t>()) * PhoneScreen().PixelsPerUnit()));
}

/// Tells its handler when the screen is turned.
class OrientationReport
{
public:
    JavaValue SetHandler(const JavaArguments& arguments)
    {
        // Taken before subscribing, so that the first report needs a real turn and not just some
        // change of the screen.
        m_wasLandscape = PhoneScreen().IsLandscape();
        m_changed = PhoneScreen().Changed.Subscribe(
            [this, handler = arguments.at(0).To<JavaObject>()]
            {
                const bool isLandscape = PhoneScreen().IsLandscape();
                // Stores the new state and compares it with the old in one step; a resize that
                // keeps the orientation calls nobody.
                if (std::exchange(m_wasLandscape, isLandscape) != isLandscape)
                    handler->Call("OnOrientationChanged", {isLandscape ? Landscape : Portrait});
            });
        return {};
    }
    JavaValue RemoveHandler()
    {
        m_changed = {};
        return {};
    }

private:
    static constexpr std::int32_t Portrait = 1;
    static constexpr std::int32_t Landscape = 2;

    bool m_wasLandscape = false;
    engine::Subscription m_changed;
};

/// A code's parts tell by their length what they are: "zh-Hans-CN".
nlohmann::json PhoneLanguage(std::string_view code)
{
    constexpr std::size_t ScriptLength = 4;
    const std::size_t end = std::min(code.find_first_of("-_"), code.size());
    nlohmann::json language{{"Code", code.substr(0, end)}, {"Country", ""}, {"Script", ""}};
    for (std::string_view rest = code.substr(end); !rest.empty();)
    {
        rest.remove_prefix(1);
        const std::string_view part = rest.substr(0, rest.find_first_of("-_"));
        // From "zh-Hans-CN" the code is "zh"; "Hans" has four letters and becomes the script, "CN"
        // the country. A part of another length counts as country, and a later one replaces an
        // earlier.
        language[part.size() == ScriptLength ? "Script" : "Country"] = part;
        rest.remove_prefix(part.size());
    }
    return language;
}

/// In the player's order. On virtual time they are the same on every computer.
std::string PreferredLanguages(const std::string& chosen)
{
    auto languages = nlohmann::json::array();
    if (!chosen.empty())
        languages.push_back(PhoneLanguage(chosen));
    else if (!engine::Host::Current().WorldClock().IsVirtual())
    {
        // SDL hands over one block, freed by a single SDL_free, whose list ends at an entry with a
        // null language. The list itself may be null, which the loop also checks.
        const std::unique_ptr<SDL_Locale, void (*)(void*)> locales(SDL_GetPreferredLocales(), SDL_free);
        for (const SDL_Locale* locale = locales.get(); locale && locale->language; ++locale)
            languages.push_back({{"Code", locale->language},
                {"Country", locale->country ? locale->country : ""}, {"Script", ""}});
    }
    if (languages.empty()) languages.push_back(PhoneLanguage("en-US"));
    return nlohmann::json{{"Languages", languages}}.dump();
}

/// Where the program keeps its files. From any thread.
std::int64_t FreeBytes(std::filesystem::path folder)
{
    std::error_code error;
    auto space = std::filesystem::space(folder, error);
    // Climbs to the nearest folder that exists: for /data/a/b it tries /data/a, then /data, and
    // the root last.
    while (error && folder.has_relative_path()) // not made yet
    {
        folder = folder.parent_path();
        space = std::filesystem::space(folder, error);
    }
    // If even the root fails, the standard library leaves the greatest value in available, which
    // becomes -1 here.
    return std::int64_t(space.available);
}

JavaValue GetDeeplink(const JavaArguments&)
{
    const std::string& link = Surroundings::Current().Link;
    return link.empty() ? JavaValue() : JavaValue(link);
}

JavaValue ResetDeeplink(const JavaArguments&)
{
    // The link stays until this is called; GetDeeplink alone doesn't use it up.
    Surroundings::Current().Link.clear();
    return {};
}

/// Takes any fields, as the attributes of a window.
class PhoneFields final : public IJavaObject
{
public:
    JavaValue Call(std::string_view, const JavaArguments&) override { return {}; }
    void Set(std::string_view, const JavaValue&) override {}
};

/// The activity that shows the program.
JavaObject PhoneActivity()
{
    // Made without a note, so calls on the window and the activity aren't noted.
    const auto window = std::make_shared<PhoneClass>(
        "Window", PhoneClass::Methods{{"getAttributes", Always(JavaObject(std::make_shared<PhoneFields>()))},
                      {"setAttributes", Nothing}});
    // Here runOnUiThread calls run at once on the caller's thread, so it has finished when the
    // call returns.
    return std::make_shared<PhoneClass>("Activity",
        PhoneClass::Methods{{"moveTaskToBack",
                                [](const JavaArguments&)
                                {
                                    Application::Current().SendToBackground();
                                    return true;
                                }},
            {"runOnUiThread",
                [](const JavaArguments& arguments) { return arguments.at(0).To<JavaObject>()->Call("run"); }},
            {"getWindow", Always(JavaObject(window))}});
}

} // namespace

void AddDeviceModules(ScriptedPhone& phone)
{
    const auto keyboard = std::make_shared<PhoneKeyboard>();
    phone.AddMethods("com.vellmont.core.CoreEngineUtils",
        {
            {"GetStatusBarHeight", GetStatusBarHeight},
            {"GetKeyboardHeight",
                [keyboard](const JavaArguments&) { return std::int32_t(keyboard->Height()); }},
            {"PointsToPixels", PointsToPixels},
        });
    const auto orientation = std::make_shared<OrientationReport>();
    phone.AddMethods("com.vellmont.core.OrientationListener",
        {
            {"SetHandler",
                [orientation](const JavaArguments& arguments) { return orientation->SetHandler(arguments); }},
            {"RemoveHandler", [orientation](const JavaArguments&) { return orientation->RemoveHandler(); }},
        });
    phone.AddMethods(
        "com.vellmont.modules.engine.EnginePlugin", {{"ShowStatusBar", Nothing}, {"HideStatusBar", Nothing}});
    phone.AddMethods("com.vellmont.engine.EnginePlayer", {{"currentActivity", Always(PhoneActivity())}});
    phone.AddMethods("com.vellmont.engine.Haptics", {{"Play", Nothing}});
    phone.AddMethods("android.util.Log", {{"i", Nothing}, {"e", Nothing}});
    phone.AddMethods("com.vellmont.wrappers.VellUtils",
        {
            {"SetStatusBarStyle", Nothing},
            {"GetDeeplink", GetDeeplink},
            {"ResetDeeplink", ResetDeeplink},
            {"GetPreferredLanguages", Always(PreferredLanguages(phone.Chosen().Language))},
            {"RequestNotificationPermission",
                phone.Answers("VPermissionRequestResult",
                    R"({"permission":"android.permission.POST_NOTIFICATIONS","result":true})")},
        });
    // The folder is copied now, so that a call from another thread doesn't have to ask the
    // Application.
    phone.AddMethods("com.vellmont.stability.engine.StabilityPlugin",
        {{"GetAvailableDiskMemoryBytes", [folder = Application::Current().DataFolder()](const JavaArguments&)
            { return FreeBytes(folder); }}});
}

} // namespace platform
