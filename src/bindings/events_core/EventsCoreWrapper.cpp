#include "bindings/events_core/EventsCoreWrapper.h"

#include "bindings/LevelWinWindowController.h"
#include "bindings/events_core/EventsCoreBannerHolder.h"
#include "core/di/ProjectContext.h"
#include "core/extensions/DateTimeExt.h"
#include "profile/ExtendedParams.h"
#include "shell/menu/MainMenuWindowController.h"
#include "ui/windows/WindowsManager.h"

namespace bindings
{

using namespace modules::events_core;
using ui::ProjectScenes, ui::SceneHelper;

EventsCoreWrapper::EventsCoreWrapper(modules::common::IPlayerAwards& awards, game::GameModeController& games,
    profile::UserProfileManager& profile, native_bridge::IVellAppController& app,
    native_bridge::IConfigController& config, native_bridge::IVellAbController& groups,
    native_bridge::IVellUtils& utils, native_bridge::VellZendesk& zendesk, net::VNetwork& network,
    shell::INotificationsController& notifications)
    : m_profile(profile), m_levels(games, profile),
      m_preparation(config, {.OverrideClickSoundId = std::string(engine::NameOf(sound::SoundType::BtnTap))}),
      m_events(
          {{&m_preparation}, *this, m_levels, *this, awards, app, config, groups, utils, network, &zendesk}),
      m_notifications(notifications,
          {"eventscore_notifications", "EventsCore notifications",
              shell::LocalNotificationsPriorities::EventsCore},
          [this] { return GetNotifications(); })
{
    m_levels.SetEvents(m_events.PublicApi);
    FollowAnyLevels(games);
    m_events.Initialize();
}

void EventsCoreWrapper::FollowAnyLevels(game::GameModeController& games)
{
    const auto follow = [&](auto& event, void (EventsPublicApiLevels::*tell)(const AnyLevel&) const)
    {
        m_anyLevels.push_back(event.Subscribe(
            [this, &games, tell]
            {
                const game::DefaultGameData& data = games.GameData();
                (m_events.PublicApi.Levels.*tell)({std::to_string(data.LevelId), int(data.Mode()), -1});
            }));
    };
    follow(games.AnyLevelStarted, &EventsPublicApiLevels::AnyLevelStarted);
    follow(games.AnyLevelCompleted, &EventsPublicApiLevels::AnyLevelCompleted);
    follow(games.AnyLevelLose, &EventsPublicApiLevels::AnyLevelLose);
}

std::vector<ModuleNotifications::Entry> EventsCoreWrapper::GetNotifications() const
{
    std::vector<ModuleNotifications::Entry> entries;
    for (const EventNotificationData& reminder : m_events.PublicApi.Events.GetNotifications())
        entries.push_back({std::uint32_t(1000 + entries.size()), reminder.Title, reminder.Text,
            core::FromUnixTimestamp(reminder.TimeUnixSec)});
    return entries;
}

void EventsCoreWrapper::InitializeBanners(shell::IBannerSlots& slots)
{
    m_banners.emplace(m_events,
        [&slots](const EventKey& event, std::uint32_t startDate) -> IBannerHolder&
        {
            shell::IBannerSlot& slot = slots.AddSlot({.Order = 20,
                .FocusPriority = 40,
                .Event = fmt::format("{}_{}", event.EventType, event.EventId),
                .StartDate = startDate});
            return slot.ContentParent().Add<EventsCoreBannerHolder>(slot);
        });
}

void EventsCoreWrapper::Subscribe()
{
    m_showPopupRequest = m_events.PublicApi.Ui.ShowPopupRequest.Subscribe([this] { TryShowPopUp(); });
}

ui::IWindowsManager* EventsCoreWrapper::GetWindowsManager()
{
    return core::ProjectContext::GetInstance<ui::WindowsManager>();
}

void EventsCoreWrapper::OpenStartScreen()
{
    ui::IWindowsManager* windows = GetWindowsManager();
    if (!windows || SceneHelper::Current().CurrentScene() != ProjectScenes::Menu)
        return SceneHelper::LoadScene(ProjectScenes::Menu);

    if (dynamic_cast<const shell::MainMenuWindowController*>(windows->GetTop())) return;
    if (windows->IsOpened<shell::MainMenuWindowController>())
        windows->BackToSelectWindow<shell::MainMenuWindowController>();
    else
        windows->Open<shell::MainMenuWindowController>();
}

void EventsCoreWrapper::ReturnToWinScreen()
{
    ui::IWindowsManager* windows = GetWindowsManager();
    if (windows && SceneHelper::Current().CurrentScene() == ProjectScenes::Game)
        windows->Open<LevelWinWindowController>();
    else
        OpenStartScreen();
}

void BindEventsCore(core::ContextBase& project)
{
    if (!core::Need<profile::ExtendedParams>().IsHolidaysEnabled()) return;

    using namespace native_bridge;
    project
        .Bind<EventsCoreWrapper(modules::common::IPlayerAwards&, game::GameModeController&,
            profile::UserProfileManager&, IVellAppController&, IConfigController&, IVellAbController&,
            IVellUtils&, VellZendesk&, net::VNetwork&, shell::INotificationsController&)>()
        .AsOneOf<shell::IMenuBanners>()
        .AsOneOf<shell::IPopupProvider>()
        .As<shell::IMenuEventsCore>();
}

std::shared_ptr<ui::UiSceneSettingsBase> EventsCoreSceneSettings()
{
    std::vector<std::shared_ptr<ui::UiSceneSettingsBase>> settings{shell::ActionSheetSceneSettings()};
    if (const auto* wrapper = core::ProjectContext::GetInstance<EventsCoreWrapper>())
        settings.push_back(wrapper->Events().Ui.SceneSettings());
    return std::make_shared<ui::UiSceneSettingsAggregate>(std::move(settings));
}

} // namespace bindings
