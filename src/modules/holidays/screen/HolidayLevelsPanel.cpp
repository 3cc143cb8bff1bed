/*
 * Lays an event's stages out as rows of a recycled list and moves that strip. Row 0 and the last
 * row are margins, so stage i sits in row i + 1. The stage data lives in m_stages, while views may
 * exist for just some of the rows; calls that go through the views skip stages without one, and
 * FillItem brings a view up to date when it is given a row. Configure, MoveOn and both animations
 * first finish what is still running, since they share m_running.
 */
#include "modules/holidays/screen/HolidayLevelsPanel.h"

#include "engine/Template.h"
#include "engine/Type.h"
#include "modules/events_core/EventParts.h"

namespace modules::holidays
{

namespace
{

constexpr float ScrollingDuration = 0.6f; // seconds
constexpr float LevelsPanelHideDuration = 0.2f;

} // namespace

float HolidayLevelsPanel::GetItemSize(int row) const
{
    // Half of what a stage leaves free: with a panel 390 wide and stages of 90, a margin is 150,
    // and the first stage's centre lies at 150 + 45 = 195, the panel's middle.
    return IsMargin(row) ? (Place().Size().X - m_itemWidth) / 2 : m_itemWidth;
}

std::string HolidayLevelsPanel::GetItemReference(int row) const
{
    return IsMargin(row) ? "events/preparation_margin" : "events/preparation_stage";
}

void HolidayLevelsPanel::FillItem(engine::Object& view, int row)
{
    if (IsMargin(row)) return;

    events_core::SetEventOf(view, m_event);
    auto& item = *view.Find<HolidayLevelItem>();
    item.SetGift(m_gift);
    item.Show(m_stages[std::size_t(row - 1)]);
    // Views are used again for other rows, so this switches the box on as well as off; the stage
    // whose gift was taken stays without one.
    item.GiftBox().SetActive(row - 1 != m_openGift);
}

void HolidayLevelsPanel::SetGift(const engine::Sprite& picture)
{
    m_gift = picture;
    for (HolidayLevelItem* item : Items())
        item->SetGift(picture);
}

void HolidayLevelsPanel::Configure(std::vector<HolidayLevelData> stages, int index)
{
    StopAnimations();
    m_stages = std::move(stages);
    m_index = index;
    m_openGift = -1;
    OnSizeChanged();
}

/// Stages that are new to the list have everything but their rings.
void HolidayLevelsPanel::OnSizeChanged()
{
    // Also keeps size() - 1 below from wrapping around, as it is unsigned.
    if (m_stages.empty()) return;

    m_list->UpdateScroll(*this);
    // From the middle of the first stage to that of the last one.
    m_line->Place().SetSize(engine::Axis::Horizontal, m_itemWidth * float(m_stages.size() - 1));
    ScrollTo(m_index);
}

void HolidayLevelsPanel::ScrollTo(int index)
{
    // An index of -1, one before the first stage, becomes 0 and so row 1.
    m_list->SetPosition(m_list->PositionOf(std::max(index, 0) + 1, ui::ListPlace::Middle));
}

std::vector<HolidayLevelItem*> HolidayLevelsPanel::Items() const
{
    std::vector<HolidayLevelItem*> items;
    for (int i = 0; i < int(m_stages.size()); ++i)
        if (HolidayLevelItem* item = GetItem(i)) items.push_back(item);
    return items;
}

HolidayLevelItem* HolidayLevelsPanel::GetItem(int index) const
{
    const engine::Object* view = m_list->GetItem(index + 1);
    return view ? view->Find<HolidayLevelItem>() : nullptr;
}

void HolidayLevelsPanel::UpdateProgress()
{
    for (HolidayLevelItem* item : Items())
        item->UpdateProgress();
}

void HolidayLevelsPanel::SetGiftScale(float scale)
{
    for (HolidayLevelItem* item : Items())
        item->GiftBox().Place().SetScale(scale);
}

void HolidayLevelsPanel::MoveOn(std::vector<HolidayLevelData> stages, int index, double seconds)
{
    StopAnimations();
    m_stages = std::move(stages);
    m_index = index;
    m_openGift = -1;
    for (int i = 0; i < int(m_stages.size()); ++i)
        if (HolidayLevelItem* item = GetItem(i))
        {
            item->ShowSlowly(m_stages[std::size_t(i)], seconds);
            item->GiftBox().SetActive(true);
            item->UpdateProgress();
        }
    m_running = m_list->MoveTo(index + 1, ui::ListPlace::Middle, seconds);
}

void HolidayLevelsPanel::RunStartAnimation(int index, ui::Action onComplete)
{
    StopAnimations();
    const auto finish = [this, onComplete = std::move(onComplete)]
    {
        SetGiftScale(1);
        SetTakesFinger(true);
        if (onComplete) onComplete();
    };
    // Without a view there is no ring to fill; the caller still gets its callback, at once.
    if (!GetItem(index)) return finish();

    m_index = index;
    const float way = m_list->PositionOf(index + 1, ui::ListPlace::Middle) - m_list->Position();
    engine::Sequence running(*this);
    // Within half a unit the strip counts as there, and the ring starts without the scrolling
    // time.
    if (std::abs(way) > 0.5f)
        running.Append(m_list->MoveTo(index + 1, ui::ListPlace::Middle, ScrollingDuration));
    m_running = running.Append(GetItem(index)->FillRing())
                    .Append(GetItem(index)->ShowGift())
                    .OnComplete(finish)
                    .RealTime();
}

engine::Object* HolidayLevelsPanel::TakeGift(int index)
{
    const HolidayLevelItem* item = GetItem(index);
    if (!item) return nullptr;

    // A turn of the device may give its stage another place on the way.
    engine::Object& gift = item->GiftBox();
    engine::Object& room = gift.Parent()->AddChild("FlyingGift");
    room.Place().SetSize(gift.Parent()->Place().Size());
    // Under the panel instead of the stage, the room no longer depends on a view that the list may
    // use for another row.
    room.SetParent(Owner());
    engine::Copy(gift, room);
    gift.SetActive(false);
    // FillItem reads this, so the box stays hidden if the row is filled again during the flight.
    m_openGift = index;
    return &room;
}

void HolidayLevelsPanel::RunHideAnimation()
{
    StopAnimations();
    m_running = engine::Tween::Fade(m_group, 0, LevelsPanelHideDuration).RealTime();
}

void HolidayLevelsPanel::StopAnimations()
{
    m_running.Complete();
    for (HolidayLevelItem* item : Items())
        item->StopAnimation();
    m_list->Scroll().Stop();
}

} // namespace modules::holidays

template struct engine::Registered<modules::holidays::HolidayLevelsPanel>;
