#include "modules/awards/screen/AwardsTabsViewerInnerTablet.h"

#include "engine/Template.h"
#include "engine/Type.h"

namespace modules::awards
{

namespace
{

constexpr double AnimInnerTotalDuration = 0.3, AnimInnerChangeDuration = 0.15, AnimInnerChangeDelay = 0.15;
constexpr engine::Ease AnimInnerEase = engine::Ease::InOutCubic;

} // namespace

void AwardsTabsViewerInnerTablet::ShowLogic(
    AwardsManager& awards, const std::vector<AwardsTabType>& tabs, int index)
{
    m_awards = &awards;
    m_tabs = tabs;
    for (const AwardsTabType type : tabs)
    {
        auto& tab = m_instantiatedTabs[type];
        if (tab) continue;
        tab = engine::MakeFromTemplate("awards/island_tab", Owner()).Find<AwardsTab>();
        m_failed.Listen(tab->PictureFailed, [this, type] { PictureFailed.Raise(type); });
    }
    for (const auto& [type, tab] : m_instantiatedTabs)
        SetShown(*tab, false);
    if (tabs.empty()) return;

    const AwardsTabType type = tabs[std::size_t(index)];
    m_current = m_instantiatedTabs.at(type);
    m_current->OnShow(awards, type, 0);
    SetShown(*m_current, true);
}

void AwardsTabsViewerInnerTablet::Select(int index)
{
    const AwardsTabType type = m_tabs[std::size_t(index)];
    const auto next = m_instantiatedTabs.at(type);
    if (next == m_current) return;

    m_sequence.Kill(); // the tabs then are as at its end
    const auto last = std::exchange(m_current, next);
    const float height = m_background->Place().Size().Y;
    next->OnShow(*m_awards, type, 0);
    auto& lastGroup = *last->Owner().Find<engine::CanvasGroup>();
    auto& nextGroup = *next->Owner().Find<engine::CanvasGroup>();
    lastGroup.SetBlocksTouches(false);
    nextGroup.SetBlocksTouches(true);
    const auto resize = [this](float value) { SetIslandHeight(value); };
    m_sequence = engine::Sequence(this)
                     .Append(engine::Tween::Value(
                         height, IslandHeight(), AnimInnerTotalDuration, resize, AnimInnerEase))
                     .Insert(0, engine::Tween::Fade(&lastGroup, 0, AnimInnerChangeDuration, AnimInnerEase))
                     .Insert(AnimInnerChangeDelay,
                         engine::Tween::Fade(&nextGroup, 1, AnimInnerChangeDuration, AnimInnerEase))
                     .OnKill(
                         [this, last, next]
                         {
                             SetShown(*last, false);
                             SetShown(*next, true);
                         });
}

void AwardsTabsViewerInnerTablet::HideLogic()
{
    m_sequence.Kill();
    for (const auto& [type, tab] : m_instantiatedTabs)
        tab->OnHide();
}

void AwardsTabsViewerInnerTablet::OnLateFrame()
{
    if (m_current && m_current->IsShowed() && !m_sequence.IsActive()) SetIslandHeight(IslandHeight());
}

void AwardsTabsViewerInnerTablet::SetShown(AwardsTab& tab, bool isShown) const
{
    auto& group = *tab.Owner().Find<engine::CanvasGroup>();
    group.SetOpacity(isShown ? 1 : 0);
    group.SetBlocksTouches(isShown);
}

float AwardsTabsViewerInnerTablet::IslandHeight() const
{
    return std::min(m_current->EndOfContent(), Place().Size().Y);
}

void AwardsTabsViewerInnerTablet::SetIslandHeight(float height) const
{
    m_background->Place().SetAnchors({0, 1}, {1, 1});
    m_background->Place().SetOffsets({0, -height}, {});
}

} // namespace modules::awards

template struct engine::Registered<modules::awards::AwardsTabsViewerInnerTablet>;
