#pragma once

#include "core/bundles/PackBundle.h"
#include "modules/events_core/EventsTestGame.h"
#include "native_bridge/VellAppController.h"
#include "net/ServiceLinks.h"
#include "platform/WorkQueues.h"
#include "platform/phone/PhoneRun.h"
#include "services/Services.h"

namespace modules::events_core
{

using namespace services;

/// For tests: runs of a program that plays the stand-in's events of one kind.
template <class EventType>
struct EventsRunOf : platform::PhoneRun
{
    explicit EventsRunOf(
        std::shared_ptr<platform::MemoryFiles> files = std::make_shared<platform::MemoryFiles>())
        : PhoneRun({}, std::move(files))
    {
        net::ServiceLinks::SetAddress(All.Server.Url());
    }

    /// The program begins, once more if it has run before.
    void Begin()
    {
        End();
        Network = std::make_unique<net::VNetwork>(App, Config);
        Type = MakeType();
        Controller = std::make_unique<EventsController>(Game.Managers(*Type, Config, *Network));
        Controller->Initialize();
    }
    void End()
    {
        Controller.reset();
        Type.reset();
        Network.reset();
        platform::WorkQueues::Current().WaitForAll();
    }

    virtual std::unique_ptr<EventType> MakeType() = 0;

    native_bridge::TestConfig Config;
    native_bridge::VellAppController App;
    EventsTestGame Game;
    std::unique_ptr<net::VNetwork> Network;
    std::unique_ptr<EventType> Type;
    std::unique_ptr<EventsController> Controller;
    Services All; // last member: its threads use all others
};

/// Its events only say what is in their package.
struct EventsRun : EventsRunOf<TestEventType>
{
    using EventsRunOf::EventsRunOf;
    std::unique_ptr<TestEventType> MakeType() override { return std::make_unique<TestEventType>(); }

    /// What happened to events since the last time.
    std::string TakeNotes() { return fmt::format("{}", fmt::join(Type->TakeNotes(), ", ")); }

    /// An event of one package, which says what it is. `SetPackage` says what is in it.
    void SetEvent(
        std::uint32_t id, persistence::Dictionary<std::uint32_t, std::uint32_t> startConditions = {})
    {
        All.Events.SetEvent({.Meta = {.EventType = TestEventType::TypeId,
                                 .EventId = id,
                                 .AnalyticsId = fmt::format("test{}", id),
                                 .DurationSec = 100,
                                 .StartConditions = std::move(startConditions)},
            .Packages = {{.PackageType = EventPackageType::Resources, .PackageId = id}}});
    }
    void SetPackage(std::uint32_t id, std::uint32_t version, const std::string& content)
    {
        const platform::Bytes bundle = core::PackBundle({{"Content.txt", content}});
        All.Events.SetPackage(EventPackageType::Resources, id, version, {bundle.begin(), bundle.end()});
    }
};

} // namespace modules::events_core
