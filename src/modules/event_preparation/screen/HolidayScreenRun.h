#pragma once

#include "core/di/ProjectContext.h"
#include "engine/Assets.h"
#include "modules/event_preparation/EventPreparationController.h"
#include "run/HeadlessGame.h"
#include "services/EventsTestGame.h"
#include "services/Services.h"
#include "shell/gallery/GalleryWindows.h"
#include "ui/windows/WindowsManager.h"

namespace modules::event_preparation
{

/// For tests: a holiday that has just begun, with the gallery in the place of the menu.
struct HolidayScreenRun
{
    static constexpr std::uint32_t EventId = 5;

    /// The fault is that of the server for the event's resources.
    explicit HolidayScreenRun(
        shell::Options options = {}, const std::string& holiday = "lantern_night", services::Fault fault = {})
        : Game(InGallery(std::move(options)))
    {
        Game.Run(1);
        Adapter.Windows = &Windows();
        m_backToMenu = Adapter.StartScreenOpened.Subscribe(
            [this] { Windows().BackToSelectWindow<shell::GalleryWindow>(); });
        SetPackage(EventPackageType::Banner, holiday + "_banner.bundle");
        SetPackage(EventPackageType::Resources, holiday + "_resources.bundle");
        SetPackage(EventPackageType::Levels, holiday + "_levels.qpx");
        services::FindServices()->Events.SetEvent({.Meta = {.EventType = Constants::EventTypeId,
                                                       .EventId = EventId,
                                                       .AnalyticsId = holiday,
                                                       .DurationSec = 4 * 86400 + 12 * 3600 + 60},
            .Packages = {{.PackageType = EventPackageType::Banner, .PackageId = EventId},
                {.PackageType = EventPackageType::Resources, .PackageId = EventId},
                {.PackageType = EventPackageType::Levels, .PackageId = EventId}},
            .Awards = {{.AwardId = 1}}});
        Events = std::make_unique<events_core::EventsController>(
            events_core::EventsControllerInitializationManagers{{&Module}, Adapter, Adapter, Adapter, Adapter,
                Adapter, Adapter, Adapter, m_config, Adapter, Adapter, m_network, nullptr, {}});
        Windows().AddUiSceneSettings(Events->Ui.SceneSettings());
        SetFault(fault);
        Events->Initialize();
        Game.Run(5);
    }
    ~HolidayScreenRun() { Windows().Unload(); }

    void SetPackage(EventPackageType type, const std::string& file, std::uint32_t version = 1)
    {
        services::FindServices()->Events.SetPackage(
            type, EventId, version, engine::ReadAsset("packages/" + file));
    }
    void SetFault(services::Fault fault)
    {
        for (const char* mirror : {"first", "second"})
            services::FindServices()->Server.SetFault(
                fmt::format("/events/{}/2/{}/1", mirror, EventId), fault);
    }
    ui::WindowsManager& Windows() { return core::Need<ui::WindowsManager>(); }
    PreparationEvent& Event() { return *Module.Processor.GetEvent(EventId); }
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
    services::EventsTestGame Adapter;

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
    EventPreparationController Module{m_config, {.OverrideClickSoundId = "BtnTap"}};
    std::unique_ptr<events_core::EventsController> Events;
};

} // namespace modules::event_preparation
