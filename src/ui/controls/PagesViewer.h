#pragma once

#include "engine/Tween.h"
#include "engine/canvas/ScrollView.h"

namespace ui
{

/// Pages side by side on a strip: the content of the scroll view on the same object, of which the finger
/// turns one page at a time.
class PagesViewer final : public engine::Component, public engine::ISizeChanged
{
public:
    static void Describe(auto& type)
    {
        type("PlacesPages", &PagesViewer::m_placesPages);
        type("Gap", &PagesViewer::m_gap);
        type("Margin", &PagesViewer::m_margin);
        type("Threshold", &PagesViewer::m_threshold);
        type("Duration", &PagesViewer::m_duration);
    }

    /// The new page and the one before it, as the strip sets off; the same twice when a page goes back to its
    /// place.
    engine::Event<PagesViewer, int, int> PageChanged;

    /// The strip's children, in their order; a page that isn't there is the nearest that is.
    void Show(std::vector<engine::ObjectRef<engine::Object>> pages, int current);
    void SetMargin(float margin);
    int Count() const { return int(m_pages.size()); }
    int CurrentIndex() const { return m_currentIndex; }
    engine::Object& Strip() const { return *Scroll().Content(); }
    engine::ScrollView& Scroll() const { return *Owner().Find<engine::ScrollView>(); }

    /// At an end they only put a page back that the finger has stopped on its way.
    void MoveToNextPage();
    void MoveToPreviousPage();
    void MoveToPage(int index);
    void ReturnToCurrentPage() { MoveToPage(m_currentIndex); }
    /// Without a motion, and without telling.
    void PlaceAt(int index);
    bool IsMoving() const { return m_scrollAnimation.IsActive(); }

    void OnSizeChanged() override;

protected:
    void OnCreated() override;

private:
    void ArrangePages();
    float StripPositionOf(int index) const;
    void OnDragStarted();
    void OnDragEnded();

    /// Side by side, each as wide as the window without its margins. Else the strip's own layout does it.
    bool m_placesPages = true;
    float m_gap = 0;
    /// At both sides of a page, where its neighbours are seen.
    float m_margin = 0;
    /// A page that was dragged less goes back.
    float m_threshold = 5;
    float m_duration = 0.33f;
    std::vector<engine::ObjectRef<engine::Object>> m_pages;
    int m_currentIndex = 0;
    /// The last drag has stopped a page on its way.
    bool m_isAborted = false;
    engine::Tween m_scrollAnimation;
    float m_dragStart = 0;
    engine::Subscription m_dragBegan;
    engine::Subscription m_dragEnded;
};

} // namespace ui
