/*
 * Tells the program about its folders, network and versions, and passes its requests on to the
 * platform layer, the engine host or Java. The functions keep no state of their own; what they
 * know of the device comes from the current platform::Application. Versions and checksums are
 * worked out here without it. The last three functions fail on purpose.
 */
#include "core/ApplicationUtils.h"

#include "engine/Host.h"
#include "engine/text/Utf8.h"
#include "persistence/ParseValue.h"
#include "platform/Application.h"
#include "platform/JavaBridge.h"
#include "platform/files/IFiles.h"

#include <numeric>
#include <stdexcept>

namespace core
{

namespace
{

/// Cuts off what comes before the next point; "0" where nothing is left at all.
std::string_view TakeVersionPart(std::optional<std::string_view>& rest)
{
    // No rest and an empty rest differ: "1" is used up after its part and goes on as "1.0.0",
    // while "1." leaves an empty part, which is no number.
    if (!rest) return "0";

    const std::size_t point = rest->find('.');
    const std::string_view part = rest->substr(0, point);
    if (point == rest->npos)
        rest.reset();
    else
        rest->remove_prefix(point + 1);
    return part;
}

} // namespace

// Throws while the application has no data folder, and so do the folders built on this one.
std::filesystem::path ApplicationUtils::PersistentDirectory()
{
    return platform::Application::Current().PersistentFolder();
}

std::filesystem::path ApplicationUtils::AssetsDirectory()
{
    return PersistentDirectory().parent_path() / "VellmontData";
}

bool ApplicationUtils::CreateDirectory(const std::filesystem::path& directory, std::string& error)
{
    const std::error_code reason = platform::MakeFolders(*platform::CurrentFiles(), directory);
    error = reason ? reason.message() : std::string();
    return !reason;
}

bool ApplicationUtils::IsInternetConnection()
{
    return platform::Application::Current().HasNetwork();
}

int ApplicationUtils::CompareVersions(std::string_view first, std::string_view second)
{
    // An empty version is lower than any other: "" against "1.0" gives 1 - 0 = 1.
    if (first.empty() || second.empty()) return int(first.empty()) - int(second.empty());

    std::optional<std::string_view> firstRest = first, secondRest = second;
    while (firstRest || secondRest)
    {
        // Each round takes one part from both sides, which keeps them level. For "1.2.3" and
        // "1.10.0" the second round compares 2 with 10 and gives 1. A part too big for 32 bits
        // counts as no number.
        const auto firstPart = persistence::ParseValue<std::int32_t>(TakeVersionPart(firstRest));
        const auto secondPart = persistence::ParseValue<std::int32_t>(TakeVersionPart(secondRest));
        // What is no number is lower than any, and ends the comparison.
        if (!firstPart || !secondPart) return int(!firstPart) - int(!secondPart);
        if (*firstPart != *secondPart) return *secondPart > *firstPart ? 1 : -1;
    }
    return 0;
}

void ApplicationUtils::GoToBackground()
{
    platform::JavaBridge::CurrentActivity()->Call("moveTaskToBack", {true});
}

void ApplicationUtils::OpenURL(const std::string&, const std::string& webLink)
{
    platform::Application::Current().OpenLink(webLink);
}

void ApplicationUtils::Quit()
{
    engine::Host::Current().Quit();
}

int ApplicationUtils::CalculateChecksum(platform::BytesView data)
{
    // The start value's type is also the type of the sum, so it wraps at 256: 200 + 100 gives 44.
    // An int to start with would give 300.
    return std::accumulate(data.begin(), data.end(), std::uint8_t());
}

int ApplicationUtils::CalculateChecksum(std::string_view text)
{
    const std::u32string letters = engine::FromUtf8(text);
    return CalculateChecksum(platform::BytesView(
        reinterpret_cast<const std::uint8_t*>(letters.data()), letters.size() * sizeof(char32_t)));
}

void ApplicationUtils::TestNonfatal()
{
    throw std::runtime_error("TestNonfatal");
}

void ApplicationUtils::TestAnr()
{
    std::this_thread::sleep_for(std::chrono::seconds(7));
}

void ApplicationUtils::TestCrash()
{
    using platform::JavaBridge, platform::JavaObject;
    const JavaObject text =
        JavaBridge::FindClass("java.lang.String")->Make({"This is a test crash, ignore."});
    const JavaObject exception = JavaBridge::FindClass("java.lang.Exception")->Make({text});
    // The main looper leads to the main thread, whichever thread calls this.
    const auto looper = JavaBridge::FindClass("android.os.Looper")->Call("getMainLooper").To<JavaObject>();
    const auto thread = looper->Call("getThread").To<JavaObject>();
    const auto handler = thread->Call("getUncaughtExceptionHandler").To<JavaObject>();
    // The exception is handed over without being thrown, so no catch further up can stop it.
    handler->Call("uncaughtException", {thread, exception});
}

} // namespace core
