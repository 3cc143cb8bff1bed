#include "modules/tournaments/screen/TournamentsLeaderboardsScreen.h"

#include "core/extensions/ComponentExt.h"
#include "ui/kit/SheetTransitions.h"

namespace modules::tournaments
{

using CloseAction = TournamentsAnalytics::CloseAction;
using PopupType = TournamentsAnalytics::PopupType;

void LeaveTournamentsScreen(ui::IWindowsManager& windows, bool isModal)
{
    if (isModal)
        windows.Back(std::make_shared<ui::WindowSwipeTransitionBack>(ui::VSwipeAnimationType::DownUp, 0.4f));
    else
        windows.Back();
}

template <class View>
void TournamentsLeaderboardsController<View>::OnShow(bool playAnimation, ui::Action onComplete)
{
    TournamentEvent& tournament = *m_settings.Tournament;
    tournament.VisitScreen();
    tournament.VisitLeaderboards();
    GetViewAs().PlayButton().Owner().SetActive(!m_settings.IsModal);
    Base::OnShow(playAnimation, std::move(onComplete));
    GetViewAs().ConfigureView(m_settings.Tournament, m_settings.IsModal);
    m_ui.SetLeaderboards(this);
    m_type = tournament.Leaderboards().size() == 1 ? PopupType::tr_screen : PopupType::tr_screen_sum_tab;
    if (IsSwappingView()) return;

    TellOpened();
    m_showing = std::make_shared<int>();
    if (m_settings.SendRequest)
        m_ui.Tournaments.Backend.RequestTournamentInfo(RequestReason::click,
            [this, showing = std::weak_ptr(m_showing)](bool isSuccess)
            {
                if (!showing.expired()) OnRequestEnded(isSuccess);
            });
    m_tournamentUpdated =
        m_ui.Tournaments.Events.TournamentUpdated.Subscribe([this] { OnTournamentUpdated(); });
}

template <class View>
void TournamentsLeaderboardsController<View>::OnHide(bool playAnimation, ui::Action onComplete)
{
    if (!IsSwappingView()) Forget();
    Base::OnHide(playAnimation, std::move(onComplete));
}

template <class View>
void TournamentsLeaderboardsController<View>::Forget()
{
    if (!std::exchange(m_showing, nullptr)) return;

    m_action = ActionAfterRequest::None;
    m_tournamentUpdated = {};
    m_ui.SetLeaderboards(nullptr);
}

template <class View>
void TournamentsLeaderboardsController<View>::OnSubscribe()
{
    const auto listen = [this](engine::Button& button, CloseAction action, ui::Action call)
    {
        m_buttons.Listen(button.Clicked,
            [this, action, call = std::move(call)]
            {
                Tell(action);
                call();
            });
    };
    const CloseAction back = m_settings.IsModal ? CloseAction::done : CloseAction::back;
    listen(GetViewAs().BackButton(), back, [this] { Leave(); });
    if (engine::Button* beside = GetViewAs().BesideButton()) listen(*beside, back, [this] { Leave(); });
    listen(GetViewAs().HelpButton(), CloseAction::info, [this] { m_ui.ShowTutorialPopUp(); });
    listen(GetViewAs().PlayButton(), CloseAction::play,
        [this] { m_ui.Tournaments.Services.AppStateSender.PlayLevelRequested(); });
    m_buttons.Listen(GetViewAs().TabClicked,
        [this](int index)
        {
            m_type = index == 0 ? PopupType::tr_screen_sum_tab : PopupType::tr_screen_best_tab;
            TellOpened();
            m_ui.Adapter.RequestClickSound();
        });
    Manager().SetOnEscape(
        [this, back]
        {
            Tell(back);
            Leave();
        });
    const bool hasFailed = m_action != ActionAfterRequest::None;
    if (!hasFailed && (m_settings.IsModal || m_ui.IsTutorialPopUpShown())) return;
    core::DelayFrames(
        GetViewAs(),
        [this, hasFailed]
        {
            if (!IsSubscribed()) return;
            if (hasFailed)
                FollowFailure();
            else
                m_ui.ShowTutorialPopUp();
        },
        1);
}

template <class View>
void TournamentsLeaderboardsController<View>::OnRequestEnded(bool isSuccess)
{
    if (isSuccess || !IsShown()) return;

    m_action = ActionAfterRequest::ShowFailPopUp;
    if (IsSubscribed()) FollowFailure();
}

template <class View>
void TournamentsLeaderboardsController<View>::FollowFailure()
{
    const ActionAfterRequest action = std::exchange(m_action, ActionAfterRequest::None);
    if (action == ActionAfterRequest::Close) Leave();
    if (action != ActionAfterRequest::ShowFailPopUp) return;

    m_action = ActionAfterRequest::Close; // when the pop-up has gone
    m_ui.ShowUpdateFail({});
}

template <class View>
void TournamentsLeaderboardsController<View>::OnTournamentUpdated()
{
    if (m_ui.Tournaments.Events.Current() == m_settings.Tournament) return GetViewAs().UpdateLeaderboards();

    Tell(CloseAction::close);
    Manager().template Close<TournamentsLeaderboardsController>();
}

template <class View>
void TournamentsLeaderboardsController<View>::ProceedTournamentFinished(ui::Action onShown)
{
    m_action = ActionAfterRequest::None;
    if (IsSubscribed()) // nothing leads away from the last places
    {
        this->Unsubscribe();
        Manager().SetOnEscape([] {});
    }
    GetViewAs().FinishTournament(std::move(onShown));
}

template <class View>
void TournamentsLeaderboardsController<View>::Leave()
{
    if constexpr (std::is_same_v<View, TournamentsLeaderboardsModalScreenView>)
        Manager().Back(ui::SheetGoes(Manager()));
    else
        LeaveTournamentsScreen(Manager(), m_settings.IsModal);
}

template <class View>
void TournamentsLeaderboardsController<View>::TellOpened()
{
    TournamentsAnalytics::TournamentScreen(m_settings.Tournament->Name(), m_type, m_settings.Placement);
}

template <class View>
void TournamentsLeaderboardsController<View>::Tell(CloseAction action)
{
    TournamentsAnalytics::TournamentScreenAction(m_settings.Tournament->Name(), m_type, action);
}

template class TournamentsLeaderboardsController<TournamentsLeaderboardsScreenView>;
template class TournamentsLeaderboardsController<TournamentsLeaderboardsModalScreenView>;

} // namespace modules::tournaments
