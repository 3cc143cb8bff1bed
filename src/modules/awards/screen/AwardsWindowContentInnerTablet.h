#pragma once

#include "engine/Subscriptions.h"
#include "modules/awards/screen/AwardsTabsViewerInnerTablet.h"
#include "modules/awards/screen/AwardsToastController.h"
#include "ui/controls/PageTabs.h"
#include "ui/windows/AbstractWindowContent.h"

namespace modules::awards
{

/// The awards as a page of another window, which has the way back.
class AwardsWindowContentInnerTablet final : public ui::AbstractWindowContent
{
public:
    static void Describe(auto& type)
    {
        type("Tabs", &AwardsWindowContentInnerTablet::m_pageTabs);
        type("Viewer", &AwardsWindowContentInnerTablet::m_viewer);
        type("Inner", &AwardsWindowContentInnerTablet::m_innerContent);
        type("Toast", &AwardsWindowContentInnerTablet::m_toastView);
    }

    void OnInit(const std::any&) override;
    void OnSubscribe() override;
    void OnUnsubscribe() override;
    void ShowLogic() override;
    void HideLogic() override;
    void OnUnload() override { m_toastView->OnUnload(); }
    void OnOrientationChanged() override;

    /// By the player.
    engine::Event<AwardsWindowContentInnerTablet> TabChanged;

private:
    void ShowTitles();
    void OnTabClick(int index);
    void RefreshBadges();

    engine::ObjectRef<ui::PageTabs> m_pageTabs;
    engine::ObjectRef<AwardsTabsViewerInnerTablet> m_viewer;
    engine::ObjectRef<engine::Object> m_innerContent;
    engine::ObjectRef<ui::ToastController> m_toastView;
    std::optional<AwardsToastController> m_toast;
    AwardsManager* m_awards = nullptr;
    std::vector<AwardsTabType> m_tabs;
    int m_currentIndex = 0; ///< kept while the page is away
    engine::Subscriptions m_shownSubscriptions;
};

} // namespace modules::awards
