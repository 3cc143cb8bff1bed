#pragma once

#include "bindings/ModuleNotifications.h"
#include "bindings/awards/AwardsAdapters.h"
#include "bindings/daily_challenge/DailyChallengeAppStateSender.h"
#include "core/ILocalizationListener.h"
#include "core/di/ContextBase.h"
#include "modules/daily_challenge/DailyChallengeController.h"
#include "shell/menu/MenuModules.h"

namespace bindings
{

/// The daily challenge within the game.
class DailyChallengeWrapper final : public shell::IMenuDailyChallenge
{
public:
    using ShowCalendarPlacement = modules::daily_challenge::ShowCalendarPlacement;

    DailyChallengeWrapper(native_bridge::IVellAppController& app, native_bridge::IVellAbController& groups,
        native_bridge::IVellUtils& utils, game::GameModeController& games,
        profile::UserProfileManager& profile, core::ILocalizationListener& localization,
        native_bridge::VellZendesk& zendesk, modules::awards::AwardsManager& awards,
        AwardsAdapterChallenges& awardsScreen, shell::INotificationsController& notifications);

    DailyChallengeAppStateSender& AppStateSender() { return m_appStateSender; }
    modules::daily_challenge::DailyChallengeController& Controller() { return m_controller; }

    bool OpenCalendar(ShowCalendarPlacement placement, bool resetsSelectedMonth) override;

private:
    ui::IWindowsManager& m_windows;
    DailyChallengeAppStateSender m_appStateSender;
    modules::daily_challenge::DailyChallengeController m_controller;
    ModuleNotifications m_notifications;
    engine::Subscription m_calendarShowRequest;
};

void BindDailyChallenge(core::ContextBase& project);

} // namespace bindings
