#include "modules/awards/screen/AwardsWindowContentInnerTablet.h"

#include "core/di/ProjectContext.h"
#include "engine/Type.h"
#include "localization/LocalizationController.h"
#include "modules/awards/AwardTexts.h"
#include "modules/awards/AwardsAnalytics.h"
#include "ui/layout/DeviceSpecificValue.h"

namespace modules::awards
{

namespace
{

constexpr float IslandTabsHeight = 60; // with the space below them

} // namespace

void AwardsWindowContentInnerTablet::OnInit(const std::any&)
{
    m_awards = &core::Need<AwardsManager>();
    m_toast.emplace(*m_awards, *m_toastView);
}

void AwardsWindowContentInnerTablet::OnSubscribe()
{
    m_pageTabs->Subscribe();
    m_toast->Subscribe();
}

void AwardsWindowContentInnerTablet::OnUnsubscribe()
{
    m_pageTabs->Unsubscribe();
    m_toast->Unsubscribe();
}

void AwardsWindowContentInnerTablet::ShowLogic()
{
    AwardsAnalytics::Open();
    OnOrientationChanged();
    m_tabs = m_awards->GetAllTabs();
    m_awards->CheckUnwatched(true);
    if (m_currentIndex >= int(m_tabs.size())) m_currentIndex = 0;
    m_pageTabs->SetPanelState(m_tabs.size() > 1);
    ShowTitles();
    if (auto* texts = localization::LocalizationControllerBase::Instance())
        m_shownSubscriptions.Listen(texts->OnLanguageChange,
            [this]
            {
                ShowTitles();
                m_pageTabs->Subscribe();
                RefreshBadges();
            });
    m_toast->OnShowScreen();
    m_shownSubscriptions.Listen(
        m_viewer->PictureFailed, [this](AwardsTabType type) { m_toast->OnPictureFailed(type); });
    m_shownSubscriptions.Listen(m_awards->UnwatchedCountChanged, [this] { RefreshBadges(); });
    m_viewer->Place().SetOffsets({}, {0, m_tabs.size() > 1 ? -IslandTabsHeight : 0});
    m_viewer->ShowLogic(*m_awards, m_tabs, m_currentIndex);
    if (!m_tabs.empty())
    {
        m_awards->SetTabWatched(m_tabs[std::size_t(m_currentIndex)]);
        m_toast->AddAwardType(m_tabs[std::size_t(m_currentIndex)]);
    }
    RefreshBadges();
}

void AwardsWindowContentInnerTablet::ShowTitles()
{
    if (m_tabs.size() < 2) return;

    std::vector<ui::PageTab> segments;
    for (const AwardsTabType tab : m_tabs)
        segments.push_back({GetLocalizedTab(tab)});
    m_pageTabs->Init({.Segments = std::move(segments),
        .OnClick = [this](int index) { OnTabClick(index); },
        .Selection = m_currentIndex});
}

void AwardsWindowContentInnerTablet::HideLogic()
{
    m_shownSubscriptions.clear();
    m_toast->OnHideScreen(false);
    m_viewer->HideLogic();
}

void AwardsWindowContentInnerTablet::OnOrientationChanged()
{
    const float side = ui::DeviceSpecificValue<float>{0, 32, 112}.Value();
    m_innerContent->Place().SetOffsets({side, 0}, {-side, 0});
    if (m_toastView->Owner().IsActive()) m_toastView->OnOrientationChanged();
}

void AwardsWindowContentInnerTablet::OnTabClick(int index)
{
    m_awards->Sounds.SoundRequest(AwardsSoundPlacements::click);
    if (index == m_currentIndex) return;

    m_currentIndex = index;
    m_pageTabs->SelectControl(index, true);
    m_toast->SetAwardType(m_tabs[std::size_t(index)]);
    m_viewer->Select(index);
    m_awards->SetTabWatched(m_tabs[std::size_t(index)]);
    TabChanged.Raise();
}

void AwardsWindowContentInnerTablet::RefreshBadges()
{
    for (int i = 0; m_tabs.size() > 1 && i < int(m_tabs.size()); ++i)
    {
        const int count = m_awards->GetUnwatchedCountByTab(m_tabs[std::size_t(i)]);
        m_pageTabs->SetControlBadge(i, count == 0 ? std::string() : std::to_string(count));
    }
}

} // namespace modules::awards

template struct engine::Registered<modules::awards::AwardsWindowContentInnerTablet>;
