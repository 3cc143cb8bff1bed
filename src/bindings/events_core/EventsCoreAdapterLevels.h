#pragma once

#include "game/GameModeController.h"
#include "modules/events_core/EventsController.h"
#include "shell/action_sheet/ActionSheetWindowWrapper.h"

namespace bindings
{

/// Plays the levels of events, and counts matches for those that wait for some.
class EventsCoreAdapterLevels final : public modules::events_core::IEventsAdapterLevels
{
public:
    using EventPlayRequest = modules::events_core::EventPlayRequest;

    EventsCoreAdapterLevels(game::GameModeController& games, profile::UserProfileManager& profile);
    /// Before any level is played: it is told of each.
    void SetEvents(modules::events_core::SubControllerPublicApi& events) { m_events = &events; }

    std::uint32_t CompletedLevelsCount() const override;
    engine::EventSource<std::uint32_t>& CompletedLevelsCountChanged() override { return m_countChanged; }
    /// Asks first how to go on when the level is begun already.
    void RequestLevelStart(const EventPlayRequest& request) override;

private:
    void StartLevel(bool isContinued);

    game::GameModeController& m_games;
    profile::UserProfileManager& m_profile;
    modules::events_core::SubControllerPublicApi* m_events = nullptr;
    EventPlayRequest m_request; ///< the sheet may still have the buttons of an earlier one
    shell::ActionSheetWindowWrapper m_actionSheet;
    engine::Event<EventsCoreAdapterLevels, std::uint32_t> m_countChanged;
    engine::Subscription m_matchFinished;
};

} // namespace bindings
