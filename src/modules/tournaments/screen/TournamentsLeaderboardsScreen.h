#pragma once

#include "modules/tournaments/screen/TournamentsLeaderboardsScreenView.h"

namespace modules::tournaments
{

/// The leaderboards, with one of their views.
template <class View>
class TournamentsLeaderboardsController final : public ui::AbstractWindowController<View>,
                                                public ui::IOpen<TournamentUISettings>,
                                                public ILeaderboardsView
{
public:
    std::string ScreenId() const override { return "tournaments_leaderboards"; }
    void Open(const TournamentUISettings& settings) override { m_settings = settings; }
    void ProceedTournamentFinished(ui::Action onShown) override;

    // For a game that shows the screen in a world of its own: the sparks of who climbs, as they would be at
    // this scale.
    void SetParticleScale(float worldScale) { GetViewAs().SetParticleScale(worldScale); }
    void SetParticleGravityModifierMultiplier(float worldScale)
    {
        GetViewAs().SetParticleGravityModifierMultiplier(worldScale);
    }

protected:
    void OnShow(bool playAnimation, ui::Action onComplete) override;
    void OnHide(bool playAnimation, ui::Action onComplete) override;
    void OnSubscribe() override;
    void OnUnsubscribe() override { m_buttons.clear(); }
    void OnUnload() override { Forget(); }
    void OnLanguageChanged(const std::string&) override { GetViewAs().ShowTexts(); }

private:
    using Base = ui::AbstractWindowController<View>;
    using Base::GetViewAs, Base::Manager, Base::IsSubscribed, Base::IsShown, Base::IsSwappingView;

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

using TournamentsLeaderboardsScreenController =
    TournamentsLeaderboardsController<TournamentsLeaderboardsScreenView>;
using TournamentsLeaderboardsModalScreenController =
    TournamentsLeaderboardsController<TournamentsLeaderboardsModalScreenView>;

/// Closes a screen of the module as it has come.
void LeaveTournamentsScreen(ui::IWindowsManager& windows, bool isModal);

} // namespace modules::tournaments
