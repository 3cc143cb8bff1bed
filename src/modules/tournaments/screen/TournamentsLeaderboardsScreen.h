#pragma once

#include "modules/tournaments/screen/TournamentsLeaderboardsScreenView.h"

namespace modules::tournaments
{

class TournamentsLeaderboardsScreenController final
    : public ui::AbstractWindowController<TournamentsLeaderboardsScreenView>,
      public ui::IOpen<TournamentUISettings>,
      public ILeaderboardsView
{
public:
    std::string ScreenId() const override { return "tournaments_leaderboards"; }
    void Open(const TournamentUISettings& settings) override { m_settings = settings; }
    void ProceedTournamentFinished(ui::Action onShown) override;

protected:
    void OnShow(bool playAnimation, ui::Action onComplete) override;
    void OnHide(bool playAnimation, ui::Action onComplete) override;
    void OnSubscribe() override;
    void OnUnsubscribe() override { m_buttons.clear(); }
    void OnUnload() override { Forget(); }
    void OnLanguageChanged(const std::string&) override { GetViewAs().ShowTexts(); }

private:
    /// After a request that has failed: first it is told, then the screen closes.
    enum class ActionAfterRequest
    {
        None,
        Close,
        ShowFailPopUp,
    };

    void Forget();
    void OnRequestEnded(bool isSuccess);
    void FollowFailure();
    void OnTournamentUpdated();
    void Leave();
    void TellOpened();
    void Tell(TournamentsAnalytics::CloseAction action);

    TournamentsUiController& m_ui = *TournamentsUiController::Instance();
    TournamentUISettings m_settings;
    TournamentsAnalytics::PopupType m_type = TournamentsAnalytics::PopupType::tr_screen;
    ActionAfterRequest m_action = ActionAfterRequest::None;
    /// While it is shown: an answer that comes later counts no more.
    std::shared_ptr<int> m_showing;
    engine::Subscriptions m_buttons;
    engine::Subscription m_tournamentUpdated;
};

/// Closes a screen of the module as it has come.
void LeaveTournamentsScreen(ui::IWindowsManager& windows, bool isModal);

} // namespace modules::tournaments
