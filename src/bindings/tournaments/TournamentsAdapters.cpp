#include "bindings/tournaments/TournamentsAdapters.h"

#include "ads/AdsPlacements.h"
#include "core/di/ProjectContext.h"
#include "profile/RoundSettings.h"
#include "shell/menu/MainMenuWindowController.h"
#include "sound/PlaybackController.h"
#include "ui/windows/WindowsManager.h"

namespace bindings
{

void TournamentsAppStateSender::PlayLevelRequested()
{
    m_profile.SetDefaultSaveKey();
    const bool hasProgress = m_profile.HasRoundOrLevelProgress();
    constexpr int ShortestTarget = 2, UsualTarget = 5;
    if (m_params.IsNoOnePointGameEnabled() && !hasProgress &&
        m_profile.RoundSettings.TargetPoints <= ShortestTarget)
        m_profile.RoundSettings.TargetPoints = UsualTarget;
    m_games.StartGame(std::make_shared<game::DefaultGameData>(), {},
        hasProgress ? ads::AdsPlacements::GameContinueInter : ads::AdsPlacements::GameStartInter);
}

ui::IWindowsManager* TournamentsUiAdapter::GetWindowsManager()
{
    return core::ProjectContext::GetInstance<ui::WindowsManager>();
}

void TournamentsUiAdapter::RequestShowPopUp()
{
    ui::IWindowsManager* windows = GetWindowsManager();
    const auto* menu =
        windows ? dynamic_cast<const shell::MainMenuWindowController*>(windows->GetTop()) : nullptr;
    m_isPending = !menu || !menu->CanShowPopup();
    if (!m_isPending) modules::tournaments::TournamentsUiController::Instance()->TryShowPendingPopUp();
}

void TournamentsUiAdapter::RequestClickSound()
{
    sound::PlaybackController::PlaySound(sound::SoundType::BtnTap);
}

} // namespace bindings
