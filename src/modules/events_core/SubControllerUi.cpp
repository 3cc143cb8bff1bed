#include "modules/events_core/SubControllerUi.h"

#include "engine/Log.h"
#include "ui/kit/VellPopup.h"

namespace modules::events_core
{

namespace
{

struct EventAlert
{
    const char* Keys; ///< what those of its texts begin with
    const char* ScreenId;
    EventScreenType Screen;
};

const EventAlert& AlertOf(EventsAlertPopupType type)
{
    static constexpr EventAlert alerts[] = {
        {"um_smth_wrong_popup", "smth_wrong_popup", EventScreenType::g_event_smth_wrong},
        {"um_no_internet_popup", "no_internet_popup", EventScreenType::g_event_no_connection},
        {"um_storage_full_popup", "storage_full_popup", EventScreenType::g_event_full_storage},
    };
    return alerts[std::size_t(type)];
}

void CallAction(const ui::Action& action)
{
    if (action) action();
}

} // namespace

template <class Window, class Data>
bool SubControllerUi::TryOpen(const Data& data, bool isPopup)
{
    ui::IWindowsManager* windows = GetWindowsManager();
    if (!windows || windows->IsOpened<Window>()) return false; // it would keep the data that it has
    try
    {
        windows->OpenWith<Window>(data, isPopup);
        return true;
    }
    catch (const std::exception& error)
    {
        engine::LogWarning(fmt::format("A window of an event can't open: {}", error.what()));
        return false;
    }
}

bool SubControllerUi::ShowAlertPopup(
    EventsAlertPopupType type, const EventWindowReport& report, const EventAlertAnswers& answers)
{
    const EventAlert& alert = AlertOf(type);
    const std::string screen(engine::NameOf(alert.Screen));
    const auto answer = [this, report, screen, useBack = answers.UseBack](
                            ScreenActionType action, ui::Action own, ui::Action then = {})
    {
        return [=, this]
        {
            EventsCoreAnalytics::ScreenAction(report.Meta, screen, action, report.Segment, report.Additions);
            CallAction(own);
            CallAction(then);
            if (useBack) GetWindowsManager()->Back();
        };
    };
    ui::VellPopupData data{.TitleKey = fmt::format("{}_title", alert.Keys),
        .TextKey = fmt::format("{}_text", alert.Keys),
        .ScreenId = alert.ScreenId,
        .Button1Data = {"common_ok", answer(ScreenActionType::ok, answers.OnOk)},
        .SortingOrder = answers.SortingOrder ? answers.SortingOrder : m_sortingOrder};
    if (type == EventsAlertPopupType::SomethingWrong)
    {
        const auto openDesk = [this]
        {
            if (m_zendesk && m_zendesk->IsInitialized()) m_zendesk->ShowUserTickets();
        };
        data.Button2Data = {fmt::format("{}_button", alert.Keys),
            answer(ScreenActionType::contact_us, answers.OnContactUs, openDesk)};
    }
    if (!TryOpen<ui::VellPopupController>(data, true)) return false;

    EventsCoreAnalytics::Screen(report.Meta, screen, report.Placement, report.Segment, report.Additions);
    return true;
}

bool SubControllerUi::ShowLoadingScreen(ui::Action onClosed, const AnalyticsEventMeta& meta)
{
    if (!TryOpen<ui::LoadingScreen>(onClosed, false)) return false;

    EventsCoreAnalytics::ShowLoading(meta);
    return true;
}

template <class Window>
bool SubControllerUi::OpenPages(
    common::PagesPopupSettings settings, const EventWindowReport& report, const std::string& screenName)
{
    if (!settings.SortingOrder) settings.SortingOrder = m_sortingOrder;
    settings.OnOpen = [report, screenName, onOpen = std::move(settings.OnOpen)]
    {
        EventsCoreAnalytics::Screen(
            report.Meta, screenName, report.Placement, report.Segment, report.Additions);
        CallAction(onOpen);
    };
    settings.OnButtonPressed = [report, screenName, onPressed = std::move(settings.OnButtonPressed)](
                                   bool isLastPage)
    {
        const auto action = isLastPage ? ScreenActionType::ok : ScreenActionType::continue_;
        EventsCoreAnalytics::ScreenAction(report.Meta, screenName, action, report.Segment, report.Additions);
        if (onPressed) onPressed(isLastPage);
    };
    return TryOpen<Window>(settings, true);
}

bool SubControllerUi::OpenCommonTutorial(common::PagesPopupSettings settings, const EventWindowReport& report)
{
    if (settings.ScreenId.empty()) settings.ScreenId = "events_tutorial_common";
    return OpenPages<common::TutorialPopup>(settings, report, settings.ScreenId);
}

bool SubControllerUi::OpenCommonReward(common::PagesPopupSettings settings, const EventWindowReport& report)
{
    if (settings.ScreenId.empty()) settings.ScreenId = "events_reward_common";
    return OpenPages<common::RewardPopup>(settings, report, settings.ScreenId);
}

bool SubControllerUi::OpenCommonFinish(
    common::PagesPopupSettings settings, const EventWindowReport& report, bool isWon)
{
    const auto screen = isWon ? EventScreenType::g_event_win : EventScreenType::g_event_time_over;
    const std::string name =
        settings.ScreenId.empty() ? std::string(engine::NameOf(screen)) : settings.ScreenId;
    if (settings.ScreenId.empty()) settings.ScreenId = "events_finish_common";
    return OpenPages<common::FinishPopup>(std::move(settings), report, name);
}

bool SubControllerUi::OpenAvatarPromotion(
    common::PagesPopupSettings settings, const EventWindowReport& report)
{
    settings.ScreenId = "events_avatar_promo";
    return OpenPages<common::FinishPopup>(
        std::move(settings), report, std::string(engine::NameOf(EventScreenType::lo_avatar_prom)));
}

bool SubControllerUi::OpenAvatarReward(common::PagesPopupSettings settings, const EventWindowReport& report)
{
    settings.ScreenId = "events_avatar_reward";
    return OpenPages<common::FinishPopup>(
        std::move(settings), report, std::string(engine::NameOf(EventScreenType::lo_avatar_reward)));
}

} // namespace modules::events_core
