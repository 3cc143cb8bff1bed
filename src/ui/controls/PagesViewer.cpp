/*
 * Lays pages out on a strip and turns them by moving that strip. The scroll view reports where a
 * drag begins and ends; the way between decides whether to turn a page or go back. The current
 * index is already the goal while a move still runs.
 */
#include "ui/controls/PagesViewer.h"

#include "engine/Type.h"

namespace ui
{

void PagesViewer::OnCreated()
{
    m_dragBegan = Scroll().DragBegan.Subscribe([this](const engine::Pointer&) { OnDragStarted(); });
    m_dragEnded = Scroll().DragEnded.Subscribe([this](const engine::Pointer&) { OnDragEnded(); });
}

void PagesViewer::Show(std::vector<engine::ObjectRef<engine::Object>> pages, int current)
{
    m_pages = std::move(pages);
    m_isAborted = false;
    ArrangePages();
    PlaceAt(current);
}

void PagesViewer::SetMargin(float margin)
{
    m_margin = margin;
    OnSizeChanged();
}

void PagesViewer::ArrangePages()
{
    if (!m_placesPages) return;

    // In a window 200 wide with margin 20 and gap 8, pages are 160 wide and begin at 20, 188 and
    // 356. The strip is then 536 wide.
    const float width = Place().Size().X - 2 * m_margin;
    float left = m_margin;
    for (const auto& page : m_pages)
    {
        if (!page) continue;
        page->Place().SetAnchors({0, 0}, {0, 1});
        page->Place().SetOffsets({left, 0}, {left + width, 0});
        left += width + m_gap;
    }
    engine::Placement& strip = Strip().Place();
    strip.SetPivot({0, 0.5f});
    strip.SetAnchors({0, 0}, {0, 1});
    strip.SetSizeDelta({left - m_gap + m_margin, 0});
}

void PagesViewer::OnSizeChanged()
{
    if (!m_placesPages || m_pages.empty()) return;

    ArrangePages();
    PlaceAt(m_currentIndex);
}

float PagesViewer::StripPositionOf(int index) const
{
    if (m_pages.empty()) return 0;

    const auto leftOf = [this](int i)
    {
        const engine::Placement& place = m_pages[std::size_t(i)]->Place();
        // The left edge, wherever the pivot lies.
        return place.LocalPosition().X + place.OwnRect().X;
    };
    return leftOf(0) - leftOf(index);
}

void PagesViewer::PlaceAt(int index)
{
    m_scrollAnimation.Kill();
    Scroll().Stop();
    // The inner maximum keeps the range valid when there are no pages; the index is then 0.
    m_currentIndex = std::clamp(index, 0, std::max(Count() - 1, 0));
    Strip().Place().SetAnchoredPosition({StripPositionOf(m_currentIndex), 0});
}

void PagesViewer::MoveToPage(int index)
{
    const int from = std::exchange(m_currentIndex, std::clamp(index, 0, std::max(Count() - 1, 0)));
    m_scrollAnimation.Kill();
    Scroll().Stop();
    m_scrollAnimation = engine::Tween::MoveAnchored(
        Strip(), {StripPositionOf(m_currentIndex), 0}, m_duration, engine::Ease::OutQuad)
                            .RealTime();
    // Raised last, so listeners find the new index and the motion already set.
    PageChanged.Raise(m_currentIndex, from);
}

void PagesViewer::MoveToNextPage()
{
    if (m_currentIndex + 1 < Count())
        MoveToPage(m_currentIndex + 1);
    else if (m_isAborted)
        ReturnToCurrentPage();
}

void PagesViewer::MoveToPreviousPage()
{
    if (m_currentIndex > 0)
        MoveToPage(m_currentIndex - 1);
    else if (m_isAborted)
        ReturnToCurrentPage();
}

void PagesViewer::OnDragStarted()
{
    // Must be read before the kill, which ends the animation.
    m_isAborted = m_scrollAnimation.IsActive();
    m_scrollAnimation.Kill();
    m_dragStart = Strip().Place().AnchoredPosition().X;
}

void PagesViewer::OnDragEnded()
{
    // A strip moved to the right uncovers the previous page.
    const float way = Strip().Place().AnchoredPosition().X - m_dragStart;
    if (std::abs(way) < m_threshold)
        ReturnToCurrentPage();
    else if (way > 0)
        MoveToPreviousPage();
    else if (way < 0)
        MoveToNextPage();
    else if (m_isAborted)
        ReturnToCurrentPage();
}

} // namespace ui

template struct engine::Registered<ui::PagesViewer>;
