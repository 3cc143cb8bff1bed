#include "bindings/liveops/LiveOpsUiAdapter.h"

#include "bindings/ModuleWindows.h"
#include "core/di/ProjectContext.h"
#include "modules/liveops/LiveOpsController.h"
#include "sound/PlaybackController.h"
#include "ui/kit/VellPopup.h"
#include "ui/windows/LoadingScreen.h"
#include "ui/windows/WindowsManager.h"

namespace bindings
{

using modules::liveops::LiveOpsAlertPopupType;

ui::IWindowsManager* LiveOpsUiAdapter::GetWindowsManager()
{
    return core::ProjectContext::GetInstance<ui::WindowsManager>();
}

void LiveOpsUiAdapter::OpenStartScreen()
{
    OpenMainMenu();
}

void LiveOpsUiAdapter::CloseStartScreen()
{
    if (auto* windows = GetWindowsManager()) windows->CloseAll();
}

void LiveOpsUiAdapter::OpenLoadingScreen()
{
    auto* windows = GetWindowsManager();
    if (!windows) return;
    m_isWaiting = true;
    windows->OpenWith<ui::LoadingScreen>(ui::Action([this] { m_isWaiting = false; }));
}

void LiveOpsUiAdapter::ReadyToShowEvent()
{
    if (!std::exchange(m_isWaiting, false)) return;

    using namespace modules::liveops;
    if (LiveOpsController::Instance()->Screens.OpenLiveOpsEventScreen(LiveOpsScreenPlacement::Banner))
        CloseStartScreen();
    else if (auto* windows = GetWindowsManager())
        windows->Close<ui::LoadingScreen>();
}

void LiveOpsUiAdapter::OpenAlertPopup(LiveOpsAlertPopupType type)
{
    auto* windows = GetWindowsManager();
    if (!windows) return;

    constexpr const char* Alerts[] = {"no_internet_popup", "storage_full_popup", "smth_wrong_popup"};
    const std::string alert = Alerts[std::size_t(type)];
    const auto answer = [windows](ui::Action then)
    {
        return [windows, then = std::move(then)]
        {
            sound::PlaybackController::PlaySound(sound::SoundType::BtnTap);
            windows->Close<ui::VellPopupController>();
            if (then) then();
        };
    };
    ui::VellPopupData data{.TitleKey = "um_" + alert + "_title",
        .TextKey = "um_" + alert + "_text",
        .ScreenId = alert,
        .Button1Data = {"common_ok", answer({})}};
    if (type == LiveOpsAlertPopupType::SomethingWrong)
        data.Button2Data = {"um_smth_wrong_popup_button", answer([this] { m_zendesk.ShowUserTickets(); })};
    windows->OpenWith<ui::VellPopupController>(data, true);
}

} // namespace bindings
