#pragma once

#include "game/GameModeController.h"
#include "modules/tournaments/screen/TournamentsUiController.h"
#include "native_bridge/VellZendesk.h"
#include "profile/UserProfileManager.h"

namespace bindings
{

/// Who plays, and the matches.
class TournamentsAppStateSender final : public modules::tournaments::ITournamentsAppStateSender
{
public:
    TournamentsAppStateSender(const native_bridge::IVellAppController& app, game::GameModeController& games,
        profile::UserProfileManager& profile, const profile::ExtendedParams& params)
        : m_token(app.Vuid()), m_games(games), m_profile(profile), m_params(params)
    {
    }

    modules::tournaments::AuthUserInfo GetAuthUserInfo() const override { return {{}, m_token}; }
    engine::EventSource<>& OnAuthenticated() override { return m_authenticated; }
    engine::EventSource<int>& OnLevelCompleted() override { return m_games.MatchFinished; }
    /// A usual match, the begun one first.
    void PlayLevelRequested() override;

private:
    std::string m_token;
    game::GameModeController& m_games;
    profile::UserProfileManager& m_profile;
    const profile::ExtendedParams& m_params;
    engine::Event<TournamentsAppStateSender> m_authenticated; ///< the player never changes
};

/// Windows and sounds. A pop-up waits until the menu is on top.
class TournamentsUiAdapter final : public modules::tournaments::ITournamentsUiAdapter
{
public:
    explicit TournamentsUiAdapter(native_bridge::VellZendesk& zendesk) : m_zendesk(zendesk) {}

    ui::IWindowsManager* GetWindowsManager() override;
    void RequestShowPopUp() override;
    void CancelRequestShowPopup() override { m_isPending = false; }
    void RequestClickSound() override;
    void ShowHelpCenter() override { m_zendesk.ShowHelpCenter(); }

    void ShowPendingPopUp()
    {
        if (m_isPending) RequestShowPopUp();
    }

private:
    native_bridge::VellZendesk& m_zendesk;
    bool m_isPending = false;
};

} // namespace bindings
