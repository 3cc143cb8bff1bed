#pragma once

#include "modules/events_core/EventTypeControllerBase.h"
#include "modules/events_core/SubControllerUi.h"
#include "modules/events_core/packages/PackagesDownloader.h"

namespace modules::holidays
{

class HolidayController;
class Holiday;
struct HolidayScreenUiSettings;

/// What holidays show: their screen, and pop-ups about them.
class HolidayWindows final : public events_core::IEventTypeProviderUi
{
public:
    explicit HolidayWindows(HolidayController& controller) : m_controller(controller) {}

    std::string GetEventTitle(std::uint32_t eventId) override;
    std::optional<events_core::EventWinScreenData> GetWinScreenData(std::uint32_t eventId) override;
    std::optional<events_core::EventActionSheetData> GetActionSheetData(std::uint32_t eventId) override;
    bool TryShowPopup(OnClosed onClosed) override;
    bool OpenEventScreen(
        std::uint32_t eventId, const std::string& placement, bool isBackToWinScreen) override;

    /// Behind a loading screen, where the event's packages are still to come. Else the player is told why it
    /// can't be had.
    void OpenFromBanner(Holiday& event);
    /// Back to the menu: the event's package turned out to be of no use.
    void OnPicturesMissing(Holiday& event);

    // False when they can't open.

    /// Won, or out of time.
    bool OpenFinishPopup(Holiday& event, bool isWinPopup, OnClosed onClosed);
    bool OpenFinishWinPopup(Holiday& event, const std::string& placement, OnClosed onClosed);
    bool OpenTutorialPopup(const HolidayScreenUiSettings& screen);

private:
    bool OpenFinishLosePopup(
        Holiday& event, const std::string& picture, const std::string& placement, OnClosed onClosed);
    void OnResourcesLoaded(events_core::PackageCallbackReason reason, std::uint32_t eventId);
    void TryOpenEventScreenFromBanner(events_core::PackageCallbackReason reason, std::uint32_t eventId);
    void StopWaiting();
    bool IsFinishOrTutorialOnTop() const;
    bool IsEventScreenOnTop() const;
    common::PagesPopupSettings PopupOf(const Holiday& event, const char* titleKey) const;
    common::LocalizedText TextOf(const Holiday& event, std::string key) const;
    /// Each colour by the key of the event's theme; false when one is missing.
    bool GetColours(
        std::uint32_t eventId, std::initializer_list<std::pair<const char*, engine::Colour*>> colours) const;

    HolidayController& m_controller;
    // Of a player who waits behind the loading screen.
    engine::Subscription m_resourcesLoaded;
    engine::DateTime m_startLoadingTime;
    engine::Tween m_opening;
};

} // namespace modules::holidays
