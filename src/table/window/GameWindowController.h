#pragma once

#include "ads/InterstitialOverlay.h"
#include "engine/Subscriptions.h"
#include "game/Game.h"
#include "native_bridge/AdsManager.h"
#include "native_bridge/VellZendesk.h"
#include "table/window/GameWindowView.h"
#include "ui/windows/AbstractWindowController.h"

namespace table
{

struct GameWindowSettings
{
    bool IsNewOnboardingEnabled = false;
    bool HideMoveLeftPanel = false;
    /// Leaves the game.
    ui::Action OnBack;
    /// Without it there is no button for the settings.
    ui::Action OnSettings;
};

/// Shows how the match stands, and lets the player leave. While it is covered, what the computer plays for
/// the user waits.
class GameWindowController final : public ui::AbstractWindowController<GameWindowView>,
                                   public ui::IOpen<GameWindowSettings>
{
public:
    std::string ScreenId() const override { return "game_screen"; }
    void Open(const GameWindowSettings& settings) override;
    /// Once it has been made: shows everything, and follows it.
    void ShowGame(game::Game& game);
    /// There is no way out of a lesson.
    void SetIsTutorialRunning(bool isRunning);
    /// A text box takes the banner's place.
    void SetIsExplaining(bool isExplaining);
    /// A video is offered, above this window.
    void SetIsOffering(bool isOffering);
    bool IsUnderAdvertisement() const { return m_isUnderAdvertisement; }

    GameWindowView& View() const { return GetViewAs(); }

protected:
    void OnInit() override;
    void OnSubscribe() override;
    void OnUnsubscribe() override;
    void AfterShow() override;
    void AfterHide() override;
    void OnFinalize() override;

private:
    void GoBack();
    void ListenToBackKey();
    void OnInterstitialStateChanged(native_bridge::AdState state);
    void TryBanner();
    void UpdateCube();

    profile::UserProfileManager* m_profile = nullptr;
    // None in a program without them.
    native_bridge::AdsManager* m_ads = nullptr;
    ads::InterstitialOverlay* m_overlay = nullptr;
    native_bridge::VellZendesk* m_zendesk = nullptr;
    GameWindowSettings m_settings;
    game::OwnerTypes m_userColor = game::OwnerTypes::White;
    bool m_isTutorialRunning = false;
    bool m_isExplaining = false;
    bool m_isOffering = false;
    bool m_isUnderAdvertisement = false;
    bool m_isGameFinished = false;
    bool m_isAutocompleteActive = false;
    float m_cachedTimeScale = 1;
    engine::Subscriptions m_gameSubscriptions;
    engine::Subscriptions m_subscriptions;
};

} // namespace table
