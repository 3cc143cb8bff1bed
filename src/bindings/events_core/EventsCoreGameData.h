#pragma once

#include "game/GameData.h"
#include "modules/events_core/EventsController.h"

namespace bindings
{

/// A level of an event.
class EventsCoreGameData final : public game::DefaultGameData
{
public:
    using EventPlayRequest = modules::events_core::EventPlayRequest;

    EventsCoreGameData(modules::events_core::SubControllerPublicApi& events,
        profile::UserProfileManager& profile, EventPlayRequest request);

    game::GameModeType Mode() const override { return game::GameModeType::EventsCore; }
    void SetSaveKey(profile::UserProfileManager& profile) const override;
    std::string_view AnalyticsName() const override { return "events_core"; }
    std::optional<std::string_view> AnalyticsPlacement() const override;
    int RateUsPlacement() const override { return 2; }

    void StartLevel() override;
    void UpdateLevelProgress() override;
    void WinLevel() override;
    /// The next attempt begins anew.
    void LoseLevel() override;

    bool OpenWinWindow(const game::WinWindowSettings& result) override;
    bool ReturnToModule(ui::IWindowsManager& menu) override;

private:
    std::uint32_t Seconds() const;

    modules::events_core::SubControllerPublicApi& m_events;
    profile::UserProfileManager& m_profile;
    EventPlayRequest m_request;
};

} // namespace bindings
