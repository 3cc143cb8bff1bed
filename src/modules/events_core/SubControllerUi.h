#pragma once

#include "modules/common/PagesPopup.h"
#include "modules/events_core/EventsCoreAnalytics.h"
#include "modules/events_core/EventsSceneSettings.h"
#include "native_bridge/VellZendesk.h"
#include "ui/windows/IWindowsManager.h"
#include "ui/windows/LoadingScreen.h"

namespace modules::events_core
{

/// What the game does for events on its screens.
class IEventsAdapterUi
{
public:
    virtual ~IEventsAdapterUi() = default;

    /// Null where no event can be shown.
    virtual ui::IWindowsManager* GetWindowsManager() = 0;
    /// The menu, wherever the player is.
    virtual void OpenStartScreen() = 0;
    virtual void ReturnToWinScreen() = 0;
};

enum class EventsAlertPopupType
{
    SomethingWrong = 0,
    NoInternet = 1,
    NoDiskSpace = 2,
};

/// What the statistics want to know about a window of an event.
struct EventWindowReport
{
    AnalyticsEventMeta Meta;
    std::uint32_t Segment = 0;
    std::string Placement; ///< where the player comes from
    EventsCoreAnalytics::Additions Additions;
};

/// How an alert is answered. Without anything the pop-up stays.
struct EventAlertAnswers
{
    ui::Action OnOk;
    ui::Action OnContactUs;
    bool UseBack = true; ///< closes it after that
    /// To lift it above other canvases than all that events show.
    std::optional<int> SortingOrder = {};
};

/// The way of events to the game's windows. Nothing waits: what can't open now doesn't, and the answer is
/// false.
class SubControllerUi
{
public:
    /// Without a support desk nothing opens for those who want to write.
    SubControllerUi(
        IEventsAdapterUi& adapter, native_bridge::VellZendesk* zendesk, std::optional<int> sortingOrder = {})
        : m_adapter(adapter), m_zendesk(zendesk), m_sortingOrder(sortingOrder)
    {
    }

    /// Of all that events show, unless they say otherwise. None leaves it to the templates.
    std::optional<int> SortingOrder() const { return m_sortingOrder; }

    ui::IWindowsManager* GetWindowsManager() const { return m_adapter.GetWindowsManager(); }
    void OpenStartScreen() { m_adapter.OpenStartScreen(); }
    void ReturnToWinScreen() { m_adapter.ReturnToWinScreen(); }
    bool ShowAlertPopup(
        EventsAlertPopupType type, const EventWindowReport& report, const EventAlertAnswers& answers = {});

    bool ShowLoadingScreen(ui::Action onClosed, const AnalyticsEventMeta& meta);
    bool CloseLoadingScreen() { return TryClose<ui::LoadingScreen>(true); }

    bool OpenCommonTutorial(common::PagesPopupSettings settings, const EventWindowReport& report);
    bool OpenCommonReward(common::PagesPopupSettings settings, const EventWindowReport& report);
    /// Won, or out of time.
    bool OpenCommonFinish(common::PagesPopupSettings settings, const EventWindowReport& report, bool isWon);
    bool CloseCommonTutorial(bool withOpenPrevious)
    {
        return TryClose<common::TutorialPopup>(withOpenPrevious);
    }
    bool CloseCommonReward(bool withOpenPrevious) { return TryClose<common::RewardPopup>(withOpenPrevious); }
    bool CloseCommonFinish(bool withOpenPrevious) { return TryClose<common::FinishPopup>(withOpenPrevious); }
    /// An avatar that can be won, or has been.
    bool OpenAvatarPromotion(common::PagesPopupSettings settings, const EventWindowReport& report);
    bool OpenAvatarReward(common::PagesPopupSettings settings, const EventWindowReport& report);

    /// The templates that the windows manager finds for events.
    const std::shared_ptr<EventsSceneSettings>& SceneSettings() const { return m_sceneSettings; }

private:
    template <class Window, class Data>
    bool TryOpen(const Data& data, bool isPopup);
    template <class Window>
    bool TryClose(bool withOpenPrevious)
    {
        ui::IWindowsManager* windows = GetWindowsManager();
        return windows && windows->IsOpened<Window>() && windows->Close<Window>(withOpenPrevious);
    }
    template <class Window>
    bool OpenPages(
        common::PagesPopupSettings settings, const EventWindowReport& report, const std::string& screenName);

    IEventsAdapterUi& m_adapter;
    native_bridge::VellZendesk* m_zendesk;
    std::optional<int> m_sortingOrder;
    std::shared_ptr<EventsSceneSettings> m_sceneSettings = std::make_shared<EventsSceneSettings>();
};

} // namespace modules::events_core
