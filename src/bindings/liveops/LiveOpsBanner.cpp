#include "bindings/liveops/LiveOpsBanner.h"

#include "core/ApplicationUtils.h"
#include "core/VTime.h"
#include "core/extensions/DateTimeExt.h"
#include "engine/Template.h"
#include "modules/common/BannerType.h"

namespace bindings
{

using namespace modules::liveops;
using Analytics = LiveOpsAnalytics;
using Progress = LiveOpsEventProgress;

LiveOpsBanner::LiveOpsBanner(LiveOpsController& controller, native_bridge::IVellAppController& app)
    : m_controller(controller), m_popups(controller)
{
    LiveOpsCurrentEvent& events = controller.Events;
    m_subscriptions.Listen(events.EventChanged, [this] { Update(); });
    m_subscriptions.Listen(events.EventInitializationStateChanged, [this](const LiveOpsEvent&) { Update(); });
    m_subscriptions.Listen(events.EventStateChanged, [this](const LiveOpsEvent&) { Update(); });
    m_subscriptions.Listen(app.EngineFocusChanged(),
        [this](bool hasFocus)
        {
            if (hasFocus && m_isSubscribed) Update(); // who knows how long it was
        });
}

void LiveOpsBanner::SetShown(bool isShown)
{
    m_slot.SetMenuShown(isShown);
    Update();
}

void LiveOpsBanner::SetSubscribed(bool isSubscribed)
{
    m_isSubscribed = isSubscribed;
    ListenToClicks();
    if (!isSubscribed) return;

    Update();
    // Not before: who comes from a level only passes through the menu on the way back to the event.
    const LiveOpsEvent* event = m_controller.CurrentEvent();
    if (event && event->Resources().ResourcePack) event->Resources().ResourcePack->PutPicturesAside();
}

void LiveOpsBanner::ListenToClicks()
{
    m_clicks.clear();
    if (!m_isSubscribed || !m_view) return;

    for (engine::Button* button : m_view->Buttons())
        m_clicks.Listen(button->Clicked, [this] { OnClick(); });
}

void LiveOpsBanner::Update()
{
    if (!m_slot.IsMenuShown()) return;

    LiveOpsEvent* event = m_controller.CurrentEvent();
    if (!event || !event->CanShowBanner()) return Hide();

    const bool isMissed = event->State() == LiveOpsEventState::Missed;
    if (event->State() == LiveOpsEventState::Started)
        ShowRunning(*event);
    else if (event->State() == LiveOpsEventState::Idle ||
             (isMissed && event->CanShowFullUi() && !event->IsCustomValue(Progress::BannerShown)))
        Hide();
    else
        ShowEnded(*event);
}

void LiveOpsBanner::ShowRunning(LiveOpsEvent& event)
{
    if (event.FinishDate() < core::VTime::Now()) return m_controller.Events.UpdateState(true);

    const bool isFirstTime = !event.IsCustomValue(Progress::BannerShown);
    const bool isReady = event.CanShowFullUi();
    if (isFirstTime || (isReady && event.GetCustomValue(Progress::BannerShown).empty()))
    {
        event.SetCustomValue(Progress::BannerShown, isReady ? std::optional<std::string>("1") : std::nullopt);
        m_controller.BannersAnalytics.ResetSessionFlag();
    }
    Show(event, isFirstTime);
}

void LiveOpsBanner::ShowEnded(const LiveOpsEvent& event)
{
    const int id = event.Id();
    const bool isToBeTold = m_popups.IsNeedToShowPopup();
    if (!m_controller.CurrentEvent() || m_controller.CurrentEvent()->Id() != id)
        return; // nobody needs to hear

    Show(event, false);
    if (isToBeTold) RequestToShowPopup.Raise();
}

bool LiveOpsBanner::MakeView(const LiveOpsEvent& event)
{
    const std::string id = std::to_string(event.Id());
    if (m_slot.IsFor(id)) return true;

    shell::IBannerSlot& slot = m_slot.Make({.Order = 30,
        .FocusPriority = 20,
        .Event = id,
        .StartDate = std::uint32_t(core::ToUnixTimestamp(event.StartDate()))});
    const bool isTablet = m_controller.Game().Windows.IsTablet();
    const std::string& view = event.Resources().BannerData.GetBannerPath(isTablet);
    engine::Host::Current().Guard([&]
        { m_view = engine::MakeFromTemplate(view, slot.ContentParent()).FindBelow<LiveOpsMenuBanner>(); });
    if (!m_view)
    {
        Analytics::LiveOpsHandledException("banner", "LiveOpsBanner.TryCreateBanner",
            fmt::format("there is no banner template: {}", view),
            native_bridge::HandledExceptionReason::invalid_usage);
        return false;
    }
    m_ofView.clear();
    m_ofView.Listen(slot.FocusedChanged(),
        [this](bool isFocus) { m_controller.BannersAnalytics.OnFocusChanged(isFocus); });
    m_ofView.Listen(m_view->Timer().Finished, [this] { OnTimerFinished(); });
    ListenToClicks();
    return true;
}

void LiveOpsBanner::Show(const LiveOpsEvent& event, bool isFirstTime)
{
    if (!MakeView(event)) return Hide();

    m_view->ShowEvent(event);
    m_slot.Show(isFirstTime);
}

void LiveOpsBanner::Hide()
{
    m_clicks.clear();
    m_ofView.clear();
    m_view = {};
    m_slot.Remove();
    m_controller.BannersAnalytics.OnFocusChanged(false);
}

void LiveOpsBanner::OnTimerFinished()
{
    LiveOpsEvent* event = m_controller.CurrentEvent();
    if (!m_slot.IsMenuShown() || !event) return;
    event->SetCustomValue(Progress::LastLevel);
    m_controller.Events.UpdateState(true);
}

void LiveOpsBanner::OnClick()
{
    m_controller.Sounds.PlaySound(LiveOpsSubControllerSounds::SoundPlacement::ButtonClick);
    if (!m_controller.CurrentEvent()) return;

    const LiveOpsEventPtr event = m_controller.CurrentEvent()->shared_from_this();
    const bool isReady = event->CanShowFullUi();
    m_controller.Screens.OnBannerClicked();
    if (isReady && m_controller.Screens.OpenLiveOpsEventScreen(LiveOpsScreenPlacement::Banner))
        m_controller.Game().Ui.CloseStartScreen();
    else
        ExplainDelay(*event);
    Analytics::LiveopsBannerClick(event->AnalyticsMeta(),
        isReady ? Analytics::BannerState::ready : Analytics::BannerState::loading,
        std::string(modules::common::BannerType), event->Progress().EventStage);
}

/// Why an event that is there can't be played yet.
void LiveOpsBanner::ExplainDelay(const LiveOpsEvent& event)
{
    const auto alert = [&](Analytics::PopupType type, LiveOpsAlertPopupType popup)
    {
        Analytics::LiveopsPopupOpen(event.AnalyticsMeta(), type, Analytics::OpenPlacement::g_startscreen);
        m_controller.Game().Ui.OpenAlertPopup(popup);
    };
    const auto& packages = event.PackagesValidation();
    using enum Analytics::PopupType;
    if (event.CanShowFullUi())
        alert(g_event_smth_wrong, LiveOpsAlertPopupType::SomethingWrong); // there is no screen for it
    else if (!core::ApplicationUtils::IsInternetConnection())
        alert(g_event_no_connection, LiveOpsAlertPopupType::NoInternet);
    else if (m_controller.Resources.IsNoDiskSpace())
        alert(g_event_full_storage, LiveOpsAlertPopupType::NoDiskSpace);
    else if (packages.IsPackagesDownloadedAll() && packages.HasBrokenPackage())
        alert(g_event_smth_wrong, LiveOpsAlertPopupType::SomethingWrong);
    else
    {
        Analytics::LiveopsShowLoading(event.AnalyticsMeta());
        m_controller.Game().Ui.OpenLoadingScreen();
        m_controller.AskAnew();
    }
}

} // namespace bindings
