#include "run/GameStart.h"

#include "engine/DeviceKind.h"
#include "engine/input/Input.h"
#include "native_bridge/analytics/AnalyticsAndroid.h"
#include "platform/Application.h"
#include "platform/Surroundings.h"
#include "run/DataFolder.h"
#include "services/Services.h"
#include "shell/GameScenes.h"
#include "shell/launch/FrameRateConfigurator.h"

#include <fmt/format.h>

#ifdef __GLIBC__
#include <malloc.h>
#endif

namespace run
{

namespace
{

/// Pictures come and go in blocks of megabytes, on several threads. Some systems would keep those for the
/// next ones.
void GiveFreedMemoryBack()
{
#ifdef __GLIBC__
    constexpr int LargeBlock = 256 << 10;
    mallopt(M_MMAP_THRESHOLD, LargeBlock);
    mallopt(M_TRIM_THRESHOLD, 4 * LargeBlock);
    mallopt(M_ARENA_MAX, 2);
#endif
}

platform::ScriptedPhone& ConnectPhone(const shell::Options& options, platform::CallNote note)
{
    const auto noteCall = [note = std::move(note), isPrinted = options.LogsNative](std::string_view call)
    {
        if (note) note(call);
        if (!isPrinted) return;
        fmt::print("{}\n", call);
        std::fflush(stdout); // for those who watch it live
    };
    auto phone = std::make_unique<platform::ScriptedPhone>(
        platform::ScriptedPhone::Settings{options.Language, options.ShowsAds, noteCall});
    auto& connected = *phone;
    platform::JavaBridge::Connect(std::move(phone));
    native_bridge::SetAnalytics(std::make_shared<native_bridge::AnalyticsAndroid>());
    return connected;
}

} // namespace

platform::ScriptedPhone& StartGame(engine::Host& host, const shell::Options& options, platform::CallNote note)
{
    GiveFreedMemoryBack();
    host.State<shell::Options>() = options;
    auto& application = platform::Application::Current();
    application.SetDataFolder(
        options.Data.empty() ? UserDataFolder() : std::filesystem::absolute(options.Data));
    application.SetNetwork(!options.IsOffline);
    if (!options.IsOffline) services::StartServices(options.Services);
    host.State<platform::Surroundings>().Config = options.Config;
    auto& screen = host.State<engine::Screen>();
    screen.SetModel(options.Device);
    // A phone stays upright; its window is a wide one.
    if (options.IsLandscape && engine::IsTablet(options.Device))
        screen.Turn(engine::Orientation::LandscapeLeft);
    host.State<engine::Input>();
    auto& phone = ConnectPhone(options, std::move(note));
    shell::FrameRateConfigurator::OnInitializeBeforeSceneLoad();
    host.Scenes().SetList(shell::GameScenes());
    host.Scenes().Load(options.Scene.empty() ? shell::GameScenes().front().Name : options.Scene);
    return phone;
}

} // namespace run
