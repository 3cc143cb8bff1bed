#pragma once

#include "modules/awards/AwardsManager.h"
#include "modules/awards/screen/AwardsCell.h"
#include "modules/awards/screen/AwardsRowView.h"
#include "modules/awards/screen/RetryRowView.h"
#include "ui/controls/RecycledListView.h"

namespace modules::awards
{

/// A page of the awards screen: years, each with its cups or its medals. Without any it says why.
class AwardsTab final : public engine::Component,
                        public ui::IScrollerDataProvider,
                        public IPictureFailed,
                        public engine::ISizeChanged
{
public:
    static void Describe(auto& type)
    {
        type("List", &AwardsTab::m_list);
        type("Empty", &AwardsTab::m_empty);
        type("Retry", &AwardsTab::m_retry);
        type("Scale", &AwardsTab::m_scale);
        type("Side", &AwardsTab::m_side);
        type("Gap", &AwardsTab::m_gap);
        type("CountInRowSideways", &AwardsTab::m_countInRowSideways);
    }

    /// A picture can't be had.
    engine::Event<AwardsTab> PictureFailed;

    void OnShow(AwardsManager& awards, AwardsTabType type, float bottomSafeArea);
    /// All pictures go out of memory.
    void OnHide();
    bool IsShowed() const { return m_awards != nullptr; }
    AwardsTabType Type() const { return m_type; }
    /// After any change.
    void SetupScroller(RetryRowView::Download download = RetryRowView::Download::IfNeeded);

    /// From the upper edge, as far as it is scrolled; a notice takes all of the page.
    float EndOfContent() const;

    void OnSizeChanged() override;
    void OnPictureFailed() override { PictureFailed.Raise(); }

protected:
    void OnCreated() override;

private:
    struct Item
    {
        const char* Template;
        float Size;
        std::function<void(engine::Object&)> Fill = {};
    };

    int GetCount() const override { return int(m_items.size()); }
    float GetItemSize(int index) const override { return m_items[std::size_t(index)].Size; }
    std::string GetItemReference(int index) const override { return m_items[std::size_t(index)].Template; }
    void FillItem(engine::Object& row, int index) override;
    /// Its pictures may be wanted no more.
    void WillRecycle(engine::Object& row) override;

    void FitList();
    void ShowChallenges();
    void ShowEvents();
    void AddSpace(float size);
    /// A year, and its awards in rows.
    template <class Cell>
    void AddSection(int year, const auto& awards, float spaceBetweenRows, float spaceBefore);
    AwardsRowView::Spaces Spaces() const;

    engine::ObjectRef<ui::RecycledListView> m_list;
    engine::ObjectRef<engine::Object> m_empty;
    engine::ObjectRef<RetryRowView> m_retry;
    /// Tablets show the phone's shelves larger, where there is room. Spaces are the same on both.
    float m_scale = 1;
    float m_fittingScale = 1;
    float m_side = 16;
    float m_gap = 8;
    int m_countInRowSideways = 3; ///< on a tablet that is held so
    AwardsManager* m_awards = nullptr;
    AwardsTabType m_type = AwardsTabType::None;
    float m_bottomSafeArea = 0;
    std::vector<Item> m_items;
    engine::Subscription m_changed;
    engine::Subscription m_catalogUpdated;
};

} // namespace modules::awards
