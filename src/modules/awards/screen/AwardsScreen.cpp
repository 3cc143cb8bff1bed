#include "modules/awards/screen/AwardsScreen.h"

#include "core/di/ProjectContext.h"
#include "engine/Template.h"
#include "engine/Type.h"
#include "modules/awards/AwardTexts.h"
#include "modules/awards/AwardsAnalytics.h"
#include "ui/windows/SafeAreaContent.h"

namespace modules::awards
{

namespace
{

constexpr float AwardsTabsHeight = 48;

} // namespace

void AwardsScreen::OnInit()
{
    m_awards = &core::Need<AwardsManager>();
    m_toast.emplace(*m_awards, *m_toastView);
    m_pagesTop = m_viewer->Place().OffsetMax().Y;
}

void AwardsScreen::ShowLogic(const ui::Action& onComplete)
{
    m_backButton->Owner().SetActive(m_data.IsBackButtonType);
    m_doneButton->Owner().SetActive(!m_data.IsBackButtonType);
    AwardsAnalytics::Open();
    m_tabs = m_awards->GetAllTabs();
    m_awards->CheckUnwatched(true);
    if (m_currentIndex >= int(m_tabs.size())) m_currentIndex = 0;
    AbstractWindowViewController::ShowLogic(onComplete);

    ShowSegments();
    m_shownSubscriptions.Listen(m_awards->UnwatchedCountChanged,
        [this]
        {
            if (!m_tabs.empty()) m_awards->SetTabWatched(m_tabs[std::size_t(m_currentIndex)]);
            RefreshBadges();
        });
    m_toast->OnShowScreen();
    ShowTabs();
}

void AwardsScreen::ShowSegments()
{
    m_pageTabs->SetPanelState(HasSegments());
    if (!HasSegments()) return;

    std::vector<ui::PageTab> segments;
    for (const AwardsTabType tab : m_tabs)
        segments.push_back({GetLocalizedTab(tab), BadgeOf(tab)});
    m_pageTabs->Init({.Segments = std::move(segments),
        .OnClick = [this](int index) { OnTabClick(index); },
        .Selection = m_currentIndex,
        .Subscribed = IsSubscribed()});
}

void AwardsScreen::ShowTabs()
{
    std::vector<engine::ObjectRef<engine::Object>> pages;
    for (const AwardsTabType type : m_tabs)
    {
        auto& tab = m_tabObjects[type];
        if (!tab)
            tab = engine::MakeFromTemplate(
                Manager().IsTablet() ? "awards/tab_tablet" : "awards/tab_phone", m_viewer->Strip())
                      .Find<AwardsTab>();
        m_shownSubscriptions.Listen(tab->PictureFailed, [this, type] { m_toast->OnPictureFailed(type); });
        pages.push_back(tab->Owner());
    }
    for (const auto& [type, tab] : m_tabObjects)
        tab->Owner().SetActive(std::ranges::find(m_tabs, type) != m_tabs.end());
    engine::Placement& window = m_viewer->Place();
    window.SetOffsets(window.OffsetMin(),
        {window.OffsetMax().X, HasSegments() ? m_pagesTop : m_pagesTop + AwardsTabsHeight});
    m_viewer->Show(std::move(pages), m_currentIndex);
    m_viewer->Scroll().SetTakesFinger(HasSegments() && m_awards->Settings.EnabledSwipes);
    if (m_tabs.empty()) return;

    m_awards->SetTabWatched(m_tabs[std::size_t(m_currentIndex)]);
    m_toast->AddAwardType(m_tabs[std::size_t(m_currentIndex)]);
    ShowTab(m_currentIndex);
}

void AwardsScreen::ShowTab(int index)
{
    const auto* safeArea = Owner().FindBelow<ui::SafeAreaContent>();
    TabAt(index).OnShow(*m_awards, m_tabs[std::size_t(index)], safeArea ? safeArea->BottomSafeAreaSize() : 0);
}

void AwardsScreen::HideLogic(const ui::Action& onComplete)
{
    m_toast->OnHideScreen(false);
    m_shownSubscriptions.clear();
    for (const auto& [type, tab] : m_tabObjects)
        tab->OnHide();
    AbstractWindowViewController::HideLogic(onComplete);
}

void AwardsScreen::OnSubscribe()
{
    m_pageTabs->Subscribe();
    m_toast->Subscribe();
    m_subscriptions.Listen(m_viewer->PageChanged, [this](int index, int) { OnPageChanged(index); });
    m_subscriptions.Listen(m_viewer->Scroll().DragBegan, [this](const engine::Pointer&) { OnDragStarted(); });
    m_subscriptions.Listen(m_backButton->Clicked, [this] { OnDone(); });
    m_subscriptions.Listen(m_doneButton->Clicked, [this] { OnDone(); });
    Manager().SetOnEscape([this] { OnDone(); });
}

void AwardsScreen::OnUnsubscribe()
{
    m_subscriptions.clear();
    m_pageTabs->Unsubscribe();
    m_toast->Unsubscribe();
    Manager().SetOnEscape(nullptr);
}

void AwardsScreen::OnOrientationChanged(ui::VellScreenOrientation orientation)
{
    AbstractWindowViewController::OnOrientationChanged(orientation);
    m_toastView->OnOrientationChanged();
}

void AwardsScreen::ApplyLocalization(const std::string& languageCode)
{
    AbstractWindowViewController::ApplyLocalization(languageCode);
    if (!IsShown()) return;

    ShowSegments();
    for (const auto& [type, tab] : m_tabObjects)
        tab->SetupScroller();
}

void AwardsScreen::OnDone()
{
    m_awards->Sounds.SoundRequest(AwardsSoundPlacements::click);
    AwardsAnalytics::Action(AwardsAnalytics::AwardsActions::back);
    Manager().Back(m_data.CloseTransition);
    m_toast->OnHideScreen(true);
}

void AwardsScreen::OnTabClick(int index)
{
    m_awards->Sounds.SoundRequest(AwardsSoundPlacements::click);
    if (index == m_currentIndex) return;

    SelectTab(index);
    m_viewer->MoveToPage(index);
}

void AwardsScreen::OnPageChanged(int index)
{
    if (index == m_currentIndex) return;

    m_awards->Sounds.SoundRequest(AwardsSoundPlacements::click);
    SelectTab(index);
}

void AwardsScreen::SelectTab(int index)
{
    m_currentIndex = index;
    m_pageTabs->SelectControl(index, true);
    m_toast->SetAwardType(m_tabs[std::size_t(index)]);
    ShowTab(index);
    RefreshBadges();
    m_awards->SetTabWatched(m_tabs[std::size_t(index)]);
}

void AwardsScreen::OnDragStarted()
{
    for (const int neighbour : {m_currentIndex + 1, m_currentIndex - 1})
    {
        if (neighbour < 0 || neighbour >= int(m_tabs.size())) continue;
        m_toast->AddAwardType(m_tabs[std::size_t(neighbour)]);
        ShowTab(neighbour);
    }
}

std::string AwardsScreen::BadgeOf(AwardsTabType tab) const
{
    const int count = m_awards->GetUnwatchedCountByTab(tab);
    return count == 0 ? std::string() : std::to_string(count);
}

void AwardsScreen::RefreshBadges()
{
    if (!HasSegments()) return;

    for (int i = 0; i < int(m_tabs.size()); ++i)
        m_pageTabs->SetControlBadge(i, BadgeOf(m_tabs[std::size_t(i)]));
}

std::shared_ptr<ui::UiSceneSettingsBase> AwardsSceneSettings()
{
    const ui::UiSceneSettingsLazy::DevicePrefabsLazy both{
        .ViewControllers = {{"awards/awards_screen", "AwardsScreen"}}};
    return std::make_shared<ui::UiSceneSettingsLazy>(both, both);
}

} // namespace modules::awards

template struct engine::Registered<modules::awards::AwardsScreen>;
