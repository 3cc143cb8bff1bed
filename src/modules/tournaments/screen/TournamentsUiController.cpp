#include "modules/tournaments/screen/TournamentsUiController.h"

#include "core/DeviceTypeProvider.h"
#include "modules/common/DeepLink.h"
#include "modules/common/PagesPopup.h"
#include "modules/tournaments/screen/TournamentsBannerView.h"
#include "modules/tournaments/screen/TournamentsCalibrationScreen.h"
#include "modules/tournaments/screen/TournamentsLeaderboardsScreen.h"
#include "platform/Application.h"
#include "ui/kit/SheetTransitions.h"
#include "ui/kit/VellPopup.h"
#include "ui/windows/LoadingScreen.h"
#include "ui/windows/Transitions.h"

namespace modules::tournaments
{

TournamentsUiController::TournamentsUiController(
    TournamentsController& tournaments, ITournamentsUiAdapter& adapter)
    : Tournaments(tournaments), Adapter(adapter)
{
    BecomeInstance();
    m_subscriptions.Listen(
        tournaments.Events.CalibrationPassed, [this] { Request(PopUp::CalibrationPassed); });
    m_subscriptions.Listen(tournaments.Events.TournamentEnded, [this] { ProceedEventFinish(); });
    tournaments.Events.IsPackageInUse = [this] { return IsScreenOpened(); };
}

TournamentsUiController::~TournamentsUiController()
{
    Tournaments.Events.IsPackageInUse = {};
}

ui::IWindowsManager* TournamentsUiController::WindowsManager()
{
    ui::IWindowsManager* windows = Adapter.GetWindowsManager();
    const auto& settings = Tournaments.Events.Resources().SceneSettings();
    if (windows && m_sceneSettings && m_sceneSettings != settings)
        windows->RemoveSceneSettings(*m_sceneSettings);
    m_sceneSettings = settings;
    if (windows && settings) windows->AddUiSceneSettings(settings);
    return windows;
}

std::string TournamentsUiController::TopScreen()
{
    ui::IWindowsManager* windows = Adapter.GetWindowsManager();
    return windows && windows->GetTop() ? windows->GetTop()->ScreenId() : std::string();
}

bool TournamentsUiController::IsScreenOpened()
{
    ui::IWindowsManager* windows = Adapter.GetWindowsManager();
    return windows && (windows->IsOpened<TournamentsCalibrationScreenController>() ||
                          windows->IsOpened<TournamentsLeaderboardsScreenController>() ||
                          windows->IsOpened<TournamentsLeaderboardsModalScreenController>());
}

bool TournamentsUiController::CanShowUi() const
{
    const auto& current = Tournaments.Events.Current();
    return current && !current->IsSilent() && Tournaments.Events.Resources().Data();
}

std::string TournamentsUiController::BannerTemplate() const
{
    const auto& settings = Tournaments.Events.Resources().SceneSettings();
    if (!CanShowUi() || !settings) return {};
    const auto type = Tournaments.Services.NeedsRoundBanner
                          ? ui::TemplateType::Of<TournamentsBannerRoundView>()
                          : ui::TemplateType::Of<TournamentsBannerView>();
    return settings->GetPrefab(type, core::DeviceTypeProvider().IsTablet());
}

void TournamentsUiController::OnBannerShown()
{
    constexpr const char* Key = "TournamentsBannerShown";
    if (Tournaments.Services.Values.GetValue(Key, false)) return;
    Tournaments.Services.Values.SetValue(Key, true);
    BannerShownFirst.Raise();
}

void TournamentsUiController::OnBannerClicked()
{
    const auto current = Tournaments.Events.Current();
    if (!current || current->State() == TournamentState::Pending) return;

    TournamentsAnalytics::ClickBanner(current->Name());
    OpenCurrent(TopScreen(), true);
}

void TournamentsUiController::OpenLeaderboardWithClientTransition(ui::Transition transition)
{
    const auto current = Tournaments.Events.Current();
    if (!current || current->State() == TournamentState::Pending) return;

    using Analytics = TournamentsAnalytics;
    Analytics::TournamentScreenAction(
        current->Name(), Analytics::PopupType::tr_game, Analytics::CloseAction::back);
    OpenCurrent(TopScreen(), true, std::move(transition));
}

void TournamentsUiController::OnWidgetClicked()
{
    const auto current = Tournaments.Events.Current();
    if (!current || !current->IsActiveAndVisible() || IsScreenOpened()) return;

    if (IsUnreachable(*current)) return ShowAlert(Alert::NoInternet);
    if (!current->IsCalibrated() || !current->Leaderboards().empty())
        OpenScreen({current, TopScreen(), true, true});
}

bool TournamentsUiController::OpenFromDeeplink(const std::string& link)
{
    const auto parsed = common::DeepLink::Parse(link);
    const bool isMeant = parsed && (parsed->Target == "tournaments" || parsed->Target == "universal");
    if (!isMeant || !Adapter.GetWindowsManager()) return false;
    if (m_leaderboards) return true;

    const bool isOpened = OpenCurrent("deeplink", true);
    TournamentsAnalytics::Deeplink(parsed->Target, isOpened);
    return isOpened;
}

bool TournamentsUiController::IsUnreachable(const TournamentEvent& tournament) const
{
    return !tournament.Progress().VisitedTournamentScreen && !platform::Application::Current().HasNetwork();
}

bool TournamentsUiController::OpenCurrent(
    const std::string& placement, bool sendsRequest, ui::Transition transition)
{
    const auto current = Tournaments.Events.Current();
    if (!CanShowUi() || current->State() == TournamentState::Pending) return false;

    const bool isOver = current->State() == TournamentState::Finished;
    if (isOver && current->IsFinished())
    {
        current->ForceShowFinishPopUp = true;
        ShowFinishPopUp();
    }
    else if (isOver ? !platform::Application::Current().HasNetwork() : IsUnreachable(*current))
        ShowAlert(Alert::NoInternet);
    else if (!isOver && (!current->IsCalibrated() || !current->Leaderboards().empty()))
        OpenScreen({current, placement, sendsRequest}, std::move(transition));
    else if (sendsRequest)
        OpenLoadingScreen(placement);
    else
        ShowAlert(Alert::SmthWrong); // the service has just answered, and there is still nothing
    return true;
}

void TournamentsUiController::OpenScreen(const TournamentUISettings& settings, ui::Transition transition)
{
    ui::IWindowsManager* windows = WindowsManager();
    if (!windows || IsScreenOpened()) return;

    if (settings.IsModal)
        transition = std::make_shared<ui::VellTransition>(
            ui::VellTransitionType::Forward, ui::VellTransitionDirection::DownToUp);
    if (settings.Tournament->IsCalibrated() && settings.IsModal && windows->IsTablet())
        windows->OpenWith<TournamentsLeaderboardsModalScreenController>(
            settings, ui::SheetComes(*windows), true);
    else if (settings.Tournament->IsCalibrated())
        windows->OpenWith<TournamentsLeaderboardsScreenController>(settings, transition);
    else
        windows->OpenWith<TournamentsCalibrationScreenController>(settings, transition);
}

void TournamentsUiController::OpenLoadingScreen(const std::string& placement)
{
    ui::IWindowsManager* windows = WindowsManager();
    if (!windows) return;

    const int number = ++m_loading;
    const auto current = Tournaments.Events.Current();
    Tournaments.Events.SetListening(false);
    windows->OpenWith<ui::LoadingScreen>(ui::Action(
                                             [this, number]
                                             {
                                                 if (number != m_loading) return;
                                                 ++m_loading; // the player doesn't wait any more
                                                 Tournaments.Events.SetListening(true);
                                             }),
        true);
    Tournaments.Backend.RequestTournamentInfo(RequestReason::click,
        [this, number, placement, current](bool isSuccess)
        {
            if (number != m_loading) return;
            ++m_loading;
            Tournaments.Events.SetListening(true);
            if (auto* manager = Adapter.GetWindowsManager()) manager->Close<ui::LoadingScreen>();
            if (!isSuccess) return ShowAlert(Alert::SmthWrong);

            const auto& response = Tournaments.Backend.Response();
            const bool isOver = response && response->tournament_result;
            current->ForceShowFinishPopUp = isOver; // the player has asked for it
            if (response) Tournaments.Events.OnResponseUpdated(BackendSingleResponse(*response));
            if (!isOver && Tournaments.Events.Current()) OpenCurrent(placement, false);
        });
}

void TournamentsUiController::Request(PopUp type)
{
    m_requested = type;
    Adapter.RequestShowPopUp();
}

void TournamentsUiController::TryShowPendingPopUp()
{
    if (m_requested == PopUp::None || !CanShowUi() || !Adapter.GetWindowsManager()) return;

    const PopUp type = std::exchange(m_requested, PopUp::None);
    Adapter.CancelRequestShowPopup();
    if (type == PopUp::CalibrationPassed) ShowCalibrationFinished();
    if (type == PopUp::TournamentEnded) ShowFinishPopUp();
}

void TournamentsUiController::ProceedEventFinish()
{
    if (m_leaderboards)
    {
        Request(PopUp::TournamentEnded); // the player may leave them first
        m_leaderboards->ProceedTournamentFinished([this] { ShowFinishPopUp(); });
    }
    else if (Tournaments.Events.Current()->ForceShowFinishPopUp && Adapter.GetWindowsManager())
        ShowFinishPopUp();
    else
        Request(PopUp::TournamentEnded);
}

} // namespace modules::tournaments
