#pragma once

#include "modules/holidays/screen/HolidayLevelItem.h"
#include "ui/controls/RecycledListView.h"
#include "ui/windows/WindowContracts.h"

namespace modules::holidays
{

/// The strip of an event's stages. The first and the last one reach its middle too.
class HolidayLevelsPanel final : public engine::Component,
                                 public engine::ISizeChanged,
                                 public ui::IScrollerDataProvider
{
public:
    static void Describe(auto& type)
    {
        type("Group", &HolidayLevelsPanel::m_group);
        type("List", &HolidayLevelsPanel::m_list);
        type("Line", &HolidayLevelsPanel::m_line);
        type("ItemWidth", &HolidayLevelsPanel::m_itemWidth);
    }

    /// Whose colours the stages have.
    void SetEvent(const events_core::EventKey& event) { m_event = event; }
    void SetGift(const engine::Sprite& picture);
    /// Stages outside of the strip count as the nearest one.
    void Configure(std::vector<HolidayLevelData> stages, int index);
    /// What has changed fades over, while the strip moves.
    void MoveOn(std::vector<HolidayLevelData> stages, int index, double seconds);
    /// To a stage, whose ring then fills and whose gift appears.
    void RunStartAnimation(int index, ui::Action onComplete);
    void RunHideAnimation();
    /// All that moves is at its end.
    void StopAnimations();

    // Of all stages that are seen.
    void UpdateProgress();
    void SetGiftScale(float scale);

    /// It is on its way out of the strip: a copy of the gift, which comes to its own object. The strip has
    /// none until it moves on. Null for a stage that isn't seen.
    engine::Object* TakeGift(int index);

    void SetTakesFinger(bool takesFinger) { m_list->Scroll().SetTakesFinger(takesFinger); }
    /// Null for a stage that isn't seen.
    HolidayLevelItem* GetItem(int index) const;
    void OnSizeChanged() override;

private:
    // The list has a margin at both ends.
    int GetCount() const override { return int(m_stages.size()) + 2; }
    float GetItemSize(int row) const override;
    std::string GetItemReference(int row) const override;
    void FillItem(engine::Object& view, int row) override;
    bool IsMargin(int row) const { return row == 0 || row == GetCount() - 1; }

    std::vector<HolidayLevelItem*> Items() const;
    void ScrollTo(int index);

    engine::ObjectRef<engine::CanvasGroup> m_group;
    engine::ObjectRef<ui::RecycledListView> m_list;
    engine::ObjectRef<engine::Object> m_line;
    float m_itemWidth = 90;
    events_core::EventKey m_event;
    engine::Sprite m_gift;
    std::vector<HolidayLevelData> m_stages;
    int m_index = 0; ///< in the middle, or on the way there
    int m_openGift = -1;
    engine::Tween m_running;
};

} // namespace modules::holidays
