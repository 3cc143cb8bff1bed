#pragma once

#include "engine/Subscriptions.h"
#include "engine/canvas/Button.h"
#include "modules/awards/screen/AwardsTab.h"
#include "modules/awards/screen/AwardsToastController.h"
#include "ui/controls/PageTabs.h"
#include "ui/controls/PagesViewer.h"
#include "ui/windows/AbstractWindowViewController.h"
#include "ui/windows/Transitions.h"
#include "ui/windows/UiSceneSettings.h"

namespace modules::awards
{

struct AwardsScreenData
{
    /// How the screen goes.
    ui::Transition CloseTransition;
    /// A way back in the place of "Done".
    bool IsBackButtonType = false;
};

/// All that the player has won: a tab of cups and one of medals. Opened tabs count as seen.
class AwardsScreen final : public ui::AbstractWindowViewController, public ui::IOpen<AwardsScreenData>
{
public:
    static void Describe(auto& type)
    {
        AbstractWindowViewController::Describe(type);
        type("BackButton", &AwardsScreen::m_backButton);
        type("DoneButton", &AwardsScreen::m_doneButton);
        type("Tabs", &AwardsScreen::m_pageTabs);
        type("Pages", &AwardsScreen::m_viewer);
        type("Toast", &AwardsScreen::m_toastView);
    }

    std::string ScreenId() const override { return "awards_screen"; }
    void Open(const AwardsScreenData& data) override { m_data = data; }

protected:
    void OnInit() override;
    void ShowLogic(const ui::Action& onComplete) override;
    void HideLogic(const ui::Action& onComplete) override;
    void OnSubscribe() override;
    void OnUnsubscribe() override;
    void OnOrientationChanged(ui::VellScreenOrientation orientation) override;
    void ApplyLocalization(const std::string& languageCode) override;
    void OnUnload() override { m_toastView->OnUnload(); }

private:
    void ShowTabs();
    void ShowSegments();
    void ShowTab(int index);
    void OnDone();
    void OnTabClick(int index);
    void OnPageChanged(int index);
    void SelectTab(int index);
    void OnDragStarted();
    void RefreshBadges();
    std::string BadgeOf(AwardsTabType tab) const;
    bool HasSegments() const { return m_tabs.size() > 1; }
    AwardsTab& TabAt(int index) const { return *m_tabObjects.at(m_tabs[std::size_t(index)]); }

    engine::ObjectRef<engine::Button> m_backButton;
    engine::ObjectRef<engine::Button> m_doneButton;
    engine::ObjectRef<ui::PageTabs> m_pageTabs;
    engine::ObjectRef<ui::PagesViewer> m_viewer;
    engine::ObjectRef<ui::ToastController> m_toastView;
    float m_pagesTop = 0; ///< below the tabs; without them the pages reach further up
    AwardsManager* m_awards = nullptr;
    AwardsScreenData m_data;
    std::vector<AwardsTabType> m_tabs;
    std::map<AwardsTabType, engine::ObjectRef<AwardsTab>> m_tabObjects;
    int m_currentIndex = 0; ///< kept while the screen is away
    std::optional<AwardsToastController> m_toast;
    engine::Subscriptions m_subscriptions;
    engine::Subscriptions m_shownSubscriptions;
};

/// The screen, for a windows manager.
std::shared_ptr<ui::UiSceneSettingsBase> AwardsSceneSettings();

} // namespace modules::awards
