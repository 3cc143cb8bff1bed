#pragma once

#include "engine/Sequence.h"
#include "engine/Subscriptions.h"
#include "engine/canvas/CanvasGroup.h"
#include "modules/awards/screen/AwardsTab.h"

namespace modules::awards
{

/// Tabs of awards that lie on top of each other, on an island that ends where what is seen of them ends.
class AwardsTabsViewerInnerTablet final : public engine::Component, public engine::ILateFrame
{
public:
    static void Describe(auto& type) { type("Background", &AwardsTabsViewerInnerTablet::m_background); }

    void ShowLogic(AwardsManager& awards, const std::vector<AwardsTabType>& tabs, int index);
    /// The island takes the new tab's height, while one tab fades into the other.
    void Select(int index);
    void HideLogic();
    /// Of a tab that has been shown.
    engine::Event<AwardsTabsViewerInnerTablet, AwardsTabType> PictureFailed;

    void OnLateFrame() override;

private:
    void SetShown(AwardsTab& tab, bool isShown) const;
    float IslandHeight() const;
    void SetIslandHeight(float height) const;

    engine::ObjectRef<engine::Object> m_background;
    AwardsManager* m_awards = nullptr;
    std::map<AwardsTabType, engine::ObjectRef<AwardsTab>> m_instantiatedTabs;
    std::vector<AwardsTabType> m_tabs;
    engine::ObjectRef<AwardsTab> m_current;
    engine::Tween m_sequence;
    engine::Subscriptions m_failed;
};

} // namespace modules::awards
