#include "localization/TextOf.h"
#include "modules/common/AwardPage.h"
#include "modules/common/FinishNews.h"
#include "modules/tournaments/screen/TournamentsTitle.h"
#include "modules/tournaments/screen/TournamentsUiController.h"
#include "ui/kit/VellPopup.h"

namespace modules::tournaments
{

namespace
{

using PopupType = TournamentsAnalytics::PopupType;
using CloseAction = TournamentsAnalytics::CloseAction;

constexpr const char* TutorialShownKey = "TournamentsTutorialShown";

common::LocalizedText TournamentText(std::string key)
{
    return [key = std::move(key)] { return localization::TextOf(key); };
}

common::PopupPage PageWithText(const std::string& name, const std::string& key)
{
    return {TournamentsBundleData::TemplateName(name), common::PicturePage({}, TournamentText(key)).Fill};
}

/// Each step from one page to another.
std::function<void(int)> TellSteps(const std::string& name, PopupType type, const std::string& placement)
{
    return [name, type, placement, step = 1](int index) mutable
    {
        const int from = std::exchange(step, index + 1);
        if (from == step) return;
        TournamentsAnalytics::TournamentScreenActionWithStep(
            name, type, from < step ? CloseAction::continue_ : CloseAction::back, from);
        TournamentsAnalytics::TournamentScreenWithStep(name, type, placement, step);
    };
}

/// One page and one button.
common::PagesPopupSettings MakeFinishPopUp(TournamentsUiController& ui, std::string screenId, PopupType type,
    const std::string& texts, std::vector<common::PopupPage> pages)
{
    const CloseAction lastAction = pages.size() > 1 ? CloseAction::collect : CloseAction::ok;
    const std::string name = ui.Tournaments.Events.Current()->Name();
    const auto* top = ui.Adapter.GetWindowsManager()->GetTop();
    TournamentsAnalytics::TournamentScreen(name, type, top ? top->ScreenId() : "");
    return {.ScreenId = std::move(screenId),
        .Title = TournamentText(texts + "_title"),
        .ButtonNext = TournamentText("onboarding_button_next"),
        .ButtonDone = TournamentText("tournaments_ok"),
        .Pages = std::move(pages),
        .SortingOrder = ui.Tournaments.Services.Settings.PopUpOrder(),
        .OnButtonPressed =
            [name, type, lastAction](bool isLastPage)
        {
            if (isLastPage) TournamentsAnalytics::TournamentScreenAction(name, type, lastAction);
        },
        .OnPageChanged = TellSteps(name, type, {})};
}

} // namespace

bool TournamentsUiController::IsTutorialPopUpShown() const
{
    return Tournaments.Services.Values.GetValue(TutorialShownKey, false);
}

void TournamentsUiController::ShowTutorialPopUp()
{
    ui::IWindowsManager* windows = WindowsManager();
    if (!windows || !CanShowUi()) return;

    Tournaments.Services.Values.SetValue(TutorialShownKey, true);
    const std::string name = Tournaments.Events.Current()->Name(), placement = TopScreen();
    std::vector<common::PopupPage> pages;
    for (const std::string& page : Tournaments.Events.Resources().Data()->TutorialPages)
        pages.push_back(
            PageWithText(page, fmt::format("tournaments_tutorial_description_{}", pages.size() + 1)));
    const int count = int(pages.size());
    TournamentsAnalytics::TournamentScreenWithStep(name, PopupType::tr_onboarding, placement, 1);
    const common::PagesPopupSettings settings{.ScreenId = "tournaments_tutorial_popup",
        .Title = TournamentText(TournamentTitleKey),
        .ButtonNext = TournamentText("onboarding_button_next"),
        .ButtonDone = TournamentText("tournaments_ok"),
        .Pages = std::move(pages),
        .SortingOrder = Tournaments.Services.Settings.PopUpOrder(),
        .OnButtonPressed =
            [name, count](bool isLastPage)
        {
            if (isLastPage)
                TournamentsAnalytics::TournamentScreenActionWithStep(
                    name, PopupType::tr_onboarding, CloseAction::ok, count);
        },
        .OnPageChanged = TellSteps(name, PopupType::tr_onboarding, placement)};
    windows->OpenWith<common::TutorialPopup>(settings, true);
}

void TournamentsUiController::ShowCalibrationFinished()
{
    const auto current = Tournaments.Events.Current();
    if (!current->IsCalibrated() || !current->NeedsCalibrationPopup()) return;

    current->SetNeedsCalibrationPopup(false);
    WindowsManager()->OpenWith<common::FinishPopup>(
        MakeFinishPopUp(*this, "tournaments_calibration_finished_pop_up", PopupType::tr_event_calibration,
            "tournaments_calibration_finish",
            {PageWithText("calibration_passed", "tournaments_calibration_finish_description_points")}),
        true);
}

void TournamentsUiController::ShowFinishPopUp()
{
    m_requested = PopUp::None;
    Adapter.CancelRequestShowPopup();
    const auto current = Tournaments.Events.Current();
    if (!current || current->IsSilent() || !current->IsFinished() || current->SkipTournamentUpdate) return;

    std::vector<std::uint32_t> medals;
    for (const AchievementInfo& achievement : current->Achievements())
        if (achievement.AwardId != 0) medals.push_back(achievement.AwardId);
    const bool isRecent =
        Tournaments.Time.ServerTimeStamp() - current->FinishDate() <= common::FinishNewsSeconds;
    const bool wasThere = current->HasPoints() || current->Progress().VisitedLeaderboards;
    if (!WindowsManager() || !current->IsCalibrated())
        Tournaments.Events.FinishEvent();
    else if (!medals.empty())
        ShowAwards(medals);
    else if (current->Achievements().empty() && (current->ForceShowFinishPopUp || (isRecent && wasThere)))
        ShowNextTime();
    else
        Tournaments.Events.FinishEvent();
}

void TournamentsUiController::ShowAwards(const std::vector<std::uint32_t>& medals)
{
    const bool isOne = medals.size() == 1;
    const std::string page =
        TournamentsBundleData::TemplateName(Tournaments.Events.Resources().Data()->AwardPage);
    const char* text =
        isOne ? "tournaments_finish_award_description" : "tournaments_finish_awards_description";
    std::vector<common::PopupPage> pages;
    for (const std::uint32_t medal : medals)
        pages.push_back(common::AwardPage(Tournaments.Services.Awards, medal, TournamentText(text), page));
    common::PagesPopupSettings settings =
        MakeFinishPopUp(*this, isOne ? "tournaments_finish_award" : "tournaments_finish_awards",
            PopupType::tr_event_reward, "tournaments_finish", std::move(pages));
    settings.OnClosed = [this] { Tournaments.Events.FinishEvent(); };
    WindowsManager()->OpenWith<common::RewardPopup>(settings, true);
    Tournaments.Events.OnEventEndedPopUpShown();
}

void TournamentsUiController::ShowNextTime()
{
    common::PagesPopupSettings settings =
        MakeFinishPopUp(*this, "tournaments_tournament_next_time_pop_up", PopupType::tr_event_next_time,
            "tournaments_next_time", {PageWithText("next_time", "tournaments_next_time_description")});
    settings.OnClosed = [this] { Tournaments.Events.FinishEvent(); };
    WindowsManager()->OpenWith<common::FinishPopup>(settings, true);
    Tournaments.Events.OnEventEndedPopUpShown();
}

void TournamentsUiController::ShowUpdateFail(ui::Action onClosed)
{
    ShowAlert(Alert::LeaderboardUpdateFail, std::move(onClosed));
}

void TournamentsUiController::ShowAlert(Alert alert, ui::Action onClosed)
{
    ui::IWindowsManager* windows = Adapter.GetWindowsManager();
    if (!windows) return;

    const auto close = [this, onClosed = std::move(onClosed)]
    {
        if (auto* manager = Adapter.GetWindowsManager()) manager->Back();
        if (onClosed) onClosed();
    };
    ui::VellPopupData data{.TitleKey = "tournaments_no_internet_title",
        .TextKey = alert == Alert::NoInternet ? "tournaments_no_internet_description"
                                              : "tournaments_no_internet_description_leaderboards",
        .ScreenId = "tournaments_no_internet_pop_up",
        .Button1Data = {"tournaments_ok", close}};
    data.SortingOrder = Tournaments.Services.Settings.PopUpOrder();
    if (alert == Alert::SmthWrong)
    {
        data.TitleKey = "tournaments_smth_wrong_popup_title";
        data.TextKey = "tournaments_smth_wrong_popup_text";
        data.ScreenId = "tournaments_issue_waiting_results";
        data.Button2Data = {"tournaments_smth_wrong_popup_button", [this, close]
            {
                close();
                Adapter.ShowHelpCenter();
            }};
    }
    windows->OpenWith<ui::VellPopupController>(data, true);
}

} // namespace modules::tournaments
