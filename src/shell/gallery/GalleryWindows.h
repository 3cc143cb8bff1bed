#pragma once

#include "engine/Subscriptions.h"
#include "shell/gallery/GalleryControls.h"
#include "ui/controls/VellToggle.h"
#include "ui/kit/BaseBanner.h"
#include "ui/kit/SlidedPopUp.h"
#include "ui/kit/TabBarController.h"
#include "ui/kit/ToastController.h"

namespace shell
{

/// A banner that is there or not.
class GalleryBanner final : public ui::BaseBanner<engine::Component>
{
private:
    void OnInitialize() override { SetBannerView(this); }
    void OnBecomeVisible() override {}
    void OnSubscribe() override {}
    void OnUnsubscribe() override {}
    void OnFocused() override {}
    void UpdateBannerState() override { SetBannerState(ui::BannerState::Active); }
};

/// The first page: its buttons are named after what they open.
class GalleryWindow final : public ui::AbstractWindowViewController
{
public:
    static void Describe(auto& type)
    {
        AbstractWindowViewController::Describe(type);
        type("Texts", &GalleryWindow::m_textsButton);
        type("Popup", &GalleryWindow::m_popupButton);
        type("Sheet", &GalleryWindow::m_sheetButton);
        type("Pages", &GalleryWindow::m_pagesButton);
        type("Loading", &GalleryWindow::m_loadingButton);
        type("Toast", &GalleryWindow::m_toastButton);
        type("ToastCard", &GalleryWindow::m_toast);
        type("BannerToggle", &GalleryWindow::m_bannerToggle);
        type("Banner", &GalleryWindow::m_banner);
        type("SoundToggle", &GalleryWindow::m_soundToggle);
        type("ActionSheet", &GalleryWindow::m_actionSheetButton);
        type("Difficulty", &GalleryWindow::m_difficultyButton);
        type("TabBar", &GalleryWindow::m_tabBar);
        type("Events", &GalleryWindow::m_eventsButton);
        type("Controls", &GalleryWindow::m_controlsButton);
    }

    std::string ScreenId() const override { return "gallery"; }

protected:
    void OnInit() override;
    void ApplyLocalization(const std::string& languageCode) override;
    void OnSubscribe() override;
    void OnUnsubscribe() override;

private:
    void OpenActionSheet();

    engine::ObjectRef<engine::Button> m_textsButton;
    engine::ObjectRef<engine::Button> m_popupButton;
    engine::ObjectRef<engine::Button> m_sheetButton;
    engine::ObjectRef<engine::Button> m_pagesButton;
    engine::ObjectRef<engine::Button> m_loadingButton;
    engine::ObjectRef<engine::Button> m_toastButton;
    engine::ObjectRef<ui::ToastController> m_toast;
    engine::ObjectRef<ui::VellToggle> m_bannerToggle;
    engine::ObjectRef<GalleryBanner> m_banner;
    engine::ObjectRef<ui::VellToggle> m_soundToggle;
    engine::ObjectRef<engine::Button> m_actionSheetButton;
    engine::ObjectRef<engine::Button> m_difficultyButton;
    engine::ObjectRef<ui::TabBarController> m_tabBar;
    engine::ObjectRef<engine::Button> m_eventsButton;
    engine::ObjectRef<engine::Button> m_controlsButton;
    std::optional<GalleryControls> m_controls;
    engine::Subscriptions m_subscriptions;
};

class GallerySheet final : public ui::AbstractWindowViewController
{
public:
    static void Describe(auto& type)
    {
        AbstractWindowViewController::Describe(type);
        type("DoneButton", &GallerySheet::m_doneButton);
    }

    std::string ScreenId() const override { return "gallery_sheet"; }

protected:
    void OnSubscribe() override;
    void OnUnsubscribe() override { m_done = {}; }

private:
    engine::ObjectRef<engine::Button> m_doneButton;
    engine::Subscription m_done;
};

class GalleryPages final : public ui::SlidedPopUp<ui::PagesSettings>
{
public:
    std::string ScreenId() const override { return "gallery_pages"; }

protected:
    void RequestButtonSound() override;
    void SendOnBoardingStep(int, int) override {}
};

} // namespace shell
