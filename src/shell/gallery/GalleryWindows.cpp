#include "shell/gallery/GalleryWindows.h"

#include "engine/Type.h"
#include "localization/TextOf.h"
#include "shell/action_sheet/ActionSheetWindowController.h"
#include "shell/gallery/GalleryEvents.h"
#include "shell/gallery/GalleryTexts.h"
#include "shell/menu/UnlockDifficultyWindow.h"
#include "sound/PlaybackController.h"
#include "ui/kit/SheetTransitions.h"
#include "ui/kit/VellPopup.h"
#include "ui/windows/LoadingScreen.h"

namespace shell
{

using sound::PlaybackController;

namespace
{

constexpr const char* GalleryMuteReason = "gallery";

void PlayTap()
{
    PlaybackController::PlaySound(sound::SoundType::BtnTap);
}

} // namespace

void GalleryWindow::OnInit()
{
    m_controls.emplace(Manager());
    m_toast->OnInit({.OnClickEvent = [this] { m_toast->PlayHide(); }});
    m_toast->PlayHide({}, false);
    m_toast->OnSubscribe();
    m_banner->Initialize();
    m_banner->Hide();
    m_soundToggle->Init(true);
    m_tabBar->SetButtons(
        {ui::TabBarButtonType::Main, ui::TabBarButtonType::DailyChallenge}, ui::TabBarButtonType::Main);
    m_tabBar->Show();
}

void GalleryWindow::OpenActionSheet()
{
    const auto close = [this] { Manager().Back(); };
    Manager().OpenWith<ActionSheetWindowController>(
        ActionSheetWindowSettings{"gallery_action_sheet", m_actionSheetButton->Owner(),
            {{localization::TextOf("common_continue"), close},
                {.Title = localization::TextOf("common_restart"),
                    .OnClick = close,
                    .Caption = localization::TextOf("gallery_page")},
                {localization::TextOf("common_cancel"), close, true}}},
        true);
}

void GalleryWindow::ApplyLocalization(const std::string& languageCode)
{
    AbstractWindowViewController::ApplyLocalization(languageCode);
    m_toast->OnLanguageChange(localization::TextOf("um_awards_toast_network_no_title"),
        localization::TextOf("um_awards_toast_network_no_desc"));
}

void GalleryWindow::OnSubscribe()
{
    Manager().SetOnEscape([] {}); // nothing lies below it
    const auto listen = [this](engine::Button& button, auto action)
    { m_subscriptions.Listen(button.Clicked, action); };
    listen(*m_textsButton, [this] { Manager().Open<GalleryTexts>(SheetComes(Manager())); });
    listen(*m_controlsButton, [this] { m_controls->Open(); });
    listen(*m_eventsButton, [this] { Manager().Open<GalleryEvents>(SheetComes(Manager())); });
    listen(*m_sheetButton, [this] { Manager().Open<GallerySheet>(SheetComes(Manager())); });
    listen(*m_popupButton,
        [this]
        {
            const auto close = [this]
            {
                PlayTap();
                Manager().Back();
            };
            Manager().OpenWith<ui::VellPopupController>(
                ui::VellPopupData{.TitleKey = "dc_no_internet_popup_title",
                    .TextKey = "dc_no_internet_popup_text",
                    .ScreenId = "gallery_popup",
                    .Button1Data = {"common_try_again", close},
                    .Button2Data = ui::VellPopupButtonData{"common_later", close}},
                true);
        });
    listen(*m_pagesButton,
        [this]
        {
            const auto pages = std::make_shared<ui::SlidedPages>();
            for (int id = 1; id <= 3; ++id)
                pages->Pages.push_back({id, "gallery/page_" + std::to_string(id)});
            Manager().OpenWith<GalleryPages>(ui::PagesSettings{pages}, true);
        });
    listen(*m_loadingButton, [this] { Manager().Open<ui::LoadingScreen>(); });
    listen(*m_toastButton, [this] { m_toast->PlayShow(); });
    listen(*m_actionSheetButton, [this] { OpenActionSheet(); });
    listen(*m_difficultyButton,
        [this]
        {
            Manager().OpenWith<UnlockDifficultyWindowController>(
                UnlockDifficultyWindowSettings{
                    .UnlockedDifficulty = 2, .MaxDifficulty = 3, .WonGamesCount = 5},
                true);
        });
    m_subscriptions.Listen(m_bannerToggle->Switched, [this](bool isOn)
        { m_banner->SetBannerState(isOn ? ui::BannerState::Active : ui::BannerState::Hidden); });
    m_subscriptions.Listen(m_soundToggle->Switched,
        [](bool isOn)
        {
            if (isOn)
                PlaybackController::RemoveSoundMuteReason(GalleryMuteReason);
            else
                PlaybackController::AddSoundMuteReason(GalleryMuteReason);
        });
    m_tabBar->Subscribe([](ui::TabBarButtonType) {}, PlayTap);
}

void GalleryWindow::OnUnsubscribe()
{
    m_subscriptions.clear();
    m_tabBar->Unsubscribe();
}

void GallerySheet::OnSubscribe()
{
    const auto close = [this] { Manager().Back(SheetGoes(Manager())); };
    m_done = m_doneButton->Clicked.Subscribe(close);
    Manager().SetOnEscape(close);
}

void GalleryPages::RequestButtonSound()
{
    PlayTap();
}

} // namespace shell

template struct engine::Registered<shell::GalleryBanner>;
template struct engine::Registered<shell::GalleryWindow>;
template struct engine::Registered<shell::GallerySheet>;
template struct engine::Registered<shell::GalleryPages>;
