#pragma once

#include "bindings/tournaments/TournamentsAdapters.h"
#include "bindings/tournaments/TournamentsBanner.h"
#include "core/di/ContextBase.h"
#include "net/requests/HttpRequestProvider.h"
#include "table/results/WinScreenWidgetsProvider.h"

namespace bindings
{

/// The tournaments within the game.
class TournamentsWrapper final : public shell::IMenuBanners,
                                 public shell::IPopupProvider,
                                 public shell::IMenuTournaments,
                                 public table::ITournamentsWrapper
{
public:
    TournamentsWrapper(native_bridge::IVellAppController& app, native_bridge::IVellAbController& groups,
        native_bridge::IConfigController& config, persistence::IDataProvider& values,
        net::ResourcesProvider& resources, modules::common::IPlayerAwards& awards,
        game::GameModeController& games, profile::UserProfileManager& profile,
        profile::ExtendedParams& params, native_bridge::VellZendesk& zendesk);

    void InitializeBanners(shell::IBannerSlots& slots) override { m_banner.SetSlots(slots); }
    void ShowBanners() override { m_banner.SetShown(true); }
    void HideBanners() override { m_banner.SetShown(false); }
    void SubscribeBanners() override { m_banner.SetSubscribed(true); }
    void UnsubscribeBanners() override { m_banner.SetSubscribed(false); }

    bool TryShowPopUp() override;
    // What gets ready later asks by itself.
    void Subscribe() override {}
    void Unsubscribe() override {}
    bool TryOpenByDeeplink(const std::string& link) override { return m_ui.OpenFromDeeplink(link); }

    bool HasActiveAndVisibleTournament() const override
    {
        return m_tournaments.Events.HasActiveAndVisibleTournament();
    }
    std::string WinScreenWidget() const override { return "tournaments/widget"; }

private:
    TournamentsAppStateSender m_appStateSender;
    TournamentsUiAdapter m_uiAdapter;
    net::HttpRequestProvider m_requests;
    modules::tournaments::TournamentsController m_tournaments;
    modules::tournaments::TournamentsUiController m_ui;
    TournamentsBanner m_banner;
};

/// Where the maker hasn't switched them off.
void BindTournaments(core::ContextBase& project);

} // namespace bindings
