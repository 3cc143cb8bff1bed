#pragma once

#include "bindings/LiveModules.h"
#include "bindings/events_core/EventsCoreWrapper.h"
#include "core/di/ProjectContext.h"
#include "engine/Assets.h"
#include "modules/events_core/EventsTestGame.h"
#include "modules/holidays/HolidayController.h"
#include "run/HeadlessGame.h"
#include "services/Services.h"
#include "shell/gallery/GalleryWindows.h"
#include "ui/windows/WindowsManager.h"

namespace modules::holidays
{

struct HolidaySetup
{
    std::string Name = "lantern_night";
    services::Fault Fault = {}; ///< of the server, when it is asked for the resources
    std::string Resources = {}; ///< others than the holiday's own
    HolidaySettings Settings = {.OverrideClickSoundId = "BtnTap"};
    std::optional<int> SortingOrder = {}; ///< of all that events show
};

/// For tests: a holiday that has just begun, with the gallery in the place of the menu.
struct HolidayScreenRun
{
    static constexpr std::uint32_t EventId = 5;

    explicit HolidayScreenRun(shell::Options options = {}, const HolidaySetup& setup = {})
        : Game(InGallery(std::move(options))), Module(m_config, setup.Settings)
    {
        bindings::LeaveOut(bindings::BindEventsCore);
        Game.Run(1);
        Adapter.Windows = &Windows();
        Adapter.SortingOrder = setup.SortingOrder;
        m_backToMenu = Adapter.StartScreenOpened.Subscribe(
            [this] { Windows().BackToSelectWindow<shell::GalleryWindow>(); });
        const auto read = [&](const char* what)
        { return engine::ReadAsset("packages/" + setup.Name + what); };
        SetPackage(EventPackageType::Banner, read("_banner.bundle"));
        SetPackage(EventPackageType::Resources,
            setup.Resources.empty() ? read("_resources.bundle") : setup.Resources);
        SetPackage(EventPackageType::Levels, read("_levels.qpx"));
        services::FindServices()->Events.SetEvent({.Meta = {.EventType = Constants::EventTypeId,
                                                       .EventId = EventId,
                                                       .AnalyticsId = setup.Name,
                                                       .DurationSec = 4 * 86400 + 12 * 3600 + 60},
            .Packages = {{.PackageType = EventPackageType::Banner, .PackageId = EventId},
                {.PackageType = EventPackageType::Resources, .PackageId = EventId},
                {.PackageType = EventPackageType::Levels, .PackageId = EventId}},
            .Awards = {{.AwardId = 1}}});
        Events =
            std::make_unique<events_core::EventsController>(Adapter.Managers(Module, m_config, m_network));
        Windows().AddUiSceneSettings(Events->Ui.SceneSettings());
        SetFault(setup.Fault);
        Events->Initialize();
        Game.Run(5);
    }
    ~HolidayScreenRun() { Windows().Unload(); }

    void SetPackage(EventPackageType type, std::string content)
    {
        services::FindServices()->Events.SetPackage(type, EventId, 1, std::move(content));
    }
    void SetFault(services::Fault fault)
    {
        for (const char* mirror : {"first", "second"})
            services::FindServices()->Server.SetFault(
                fmt::format("/events/{}/2/{}/1", mirror, EventId), fault);
    }
    ui::WindowsManager& Windows() { return core::Need<ui::WindowsManager>(); }
    Holiday& Event() { return *Module.Processor.GetEvent(EventId); }
    /// Without the tutorial, which comes by itself the first time.
    bool Open(double seconds)
    {
        Module.Processor.SetTutorialPopUpShown();
        const bool isOpen = Module.Ui.OpenEventScreen(EventId, "banner", false);
        Game.Run(seconds);
        return isOpen;
    }
    void Win(int levels)
    {
        for (int i = 0; i < levels; ++i)
            Event().LevelCompleted();
    }

    run::HeadlessGame Game;
    events_core::EventsTestGame Adapter;

private:
    static shell::Options InGallery(shell::Options options)
    {
        options.Scene = "Gallery";
        return options;
    }

    native_bridge::TestConfig m_config;
    net::VNetwork m_network{
        *core::ProjectContext::GetInstance<native_bridge::IVellAppController>(), m_config};
    engine::Subscription m_backToMenu;

public:
    HolidayController Module;
    std::unique_ptr<events_core::EventsController> Events;
};

} // namespace modules::holidays
