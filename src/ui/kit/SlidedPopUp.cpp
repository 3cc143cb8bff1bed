#include "ui/kit/SlidedPopUp.h"

#include "engine/Template.h"
#include "engine/canvas/Layout.h"
#include "engine/canvas/Text.h"

namespace ui
{

namespace
{

constexpr float ScrollDuration = 0.33f; // seconds

} // namespace

void SlidedPopUpBase::ShowLogic(const Action& onComplete)
{
    m_scrollAnimation.Kill();
    m_isAborted = false;
    ShowPages();
    ShowDots();
    m_currentSlideIndex = std::clamp(StartIndex(), 0, std::max(SlidesCount() - 1, 0));
    m_dotsLeadOn = true;
    MarkPage(m_currentSlideIndex);
    m_scroll->Stop();
    m_slidesContent->Place().SetAnchoredPosition({StripPositionOf(m_currentSlideIndex), 0});
    AbstractWindowViewController::ShowLogic(onComplete);
}

void SlidedPopUpBase::ShowPages()
{
    std::vector<ActivePage> shown;
    for (const SlidedPages::TutorialPage& page : Pages().Pages)
    {
        const auto built = std::ranges::find(m_slides, page.Id, &ActivePage::Id);
        if (built == m_slides.end())
            shown.push_back({page.Id, engine::MakeFromTemplate(page.Page, *m_slidesContent)});
        else
        {
            shown.push_back(*built);
            m_slides.erase(built);
        }
        shown.back().Page->SetAsLastSibling();
    }
    for (const ActivePage& left : std::exchange(m_slides, std::move(shown)))
        left.Page->Destroy();
    RefillPages();
}

void SlidedPopUpBase::RefillPages()
{
    for (int i = 0; i < SlidesCount(); ++i)
        FillPage(*m_slides[std::size_t(i)].Page, i);
    engine::RebuildLayout(*m_slidesContent);
}

void SlidedPopUpBase::ClearPages()
{
    for (const ActivePage& slide : std::exchange(m_slides, {}))
        slide.Page->Destroy();
}

void SlidedPopUpBase::SetButtonTexts(const std::string& next, const std::string& ok)
{
    m_activeButtonNextText->Find<engine::Text>()->SetText(next);
    m_activeButtonOkText->Find<engine::Text>()->SetText(ok);
}

void SlidedPopUpBase::ShowDots()
{
    engine::Object& row = *m_pageActiveDot->Parent();
    row.SetActive(SlidesCount() > 1);
    while (int(m_notActiveDots.size()) < SlidesCount() - 1)
        m_notActiveDots.push_back(engine::Copy(*m_notActiveDots.front(), row));
    for (int i = 0; i < int(m_notActiveDots.size()); ++i)
        m_notActiveDots[i]->SetActive(i < SlidesCount() - 1);
}

void SlidedPopUpBase::MarkPage(int index)
{
    const bool isLast = index + 1 == SlidesCount();
    m_pageActiveDot->SetSiblingIndex(index);
    m_activeButtonOkText->SetActive(isLast);
    m_activeButtonNextText->SetActive(!isLast);
    if (isLast)
        m_dotsLeadOn = false;
    else if (index == 0)
        m_dotsLeadOn = true;
    OnPageChanged(index);
}

float SlidedPopUpBase::StripPositionOf(int index) const
{
    float position = 0;
    for (int i = 0; i < index; ++i)
        position -= m_slides[i].Page->Place().Size().X;
    return position;
}

void SlidedPopUpBase::MoveContentToSlideIndex(int target, int from)
{
    MarkPage(target);
    SendOnBoardingStep(target + 1, from + 1);
    m_scrollAnimation.Kill();
    m_scrollAnimation = engine::Tween::MoveAnchored(
        m_slidesContent, {StripPositionOf(target), 0}, ScrollDuration, engine::Ease::OutQuad)
                            .RealTime();
}

void SlidedPopUpBase::Snap(int targetSlideIndex)
{
    m_currentSlideIndex = targetSlideIndex;
    ReturnToCurrentSlide();
    m_scrollAnimation.Complete();
}

void SlidedPopUpBase::MoveToNextSlide()
{
    if (m_currentSlideIndex + 1 < SlidesCount())
    {
        ++m_currentSlideIndex;
        RequestButtonSound();
        MoveContentToSlideIndex(m_currentSlideIndex, m_currentSlideIndex - 1);
    }
    else if (m_isAborted)
        ReturnToCurrentSlide();
}

void SlidedPopUpBase::MoveToPreviousSlide()
{
    if (m_currentSlideIndex > 0)
    {
        --m_currentSlideIndex;
        RequestButtonSound();
        MoveContentToSlideIndex(m_currentSlideIndex, m_currentSlideIndex + 1);
    }
    else if (m_isAborted)
        ReturnToCurrentSlide();
}

void SlidedPopUpBase::OnSubscribe()
{
    m_subscriptions.Listen(m_activeButton->Clicked, [this] { PressButton(); });
    if (m_dotsButton) m_subscriptions.Listen(m_dotsButton->Clicked, [this] { OnDotsClick(); });
    m_subscriptions.Listen(m_scroll->DragBegan, [this](const engine::Pointer&) { OnDragStarted(); });
    m_subscriptions.Listen(m_scroll->DragEnded, [this](const engine::Pointer&) { OnDragEnded(); });
    Manager().SetOnEscape([this] { MoveToPreviousSlide(); });
    // Covered in the middle of a drag, it would be left between two pages.
    if (!m_scrollAnimation.IsActive())
        m_slidesContent->Place().SetAnchoredPosition({StripPositionOf(m_currentSlideIndex), 0});
}

void SlidedPopUpBase::OnUnsubscribe()
{
    m_subscriptions.clear();
}

void SlidedPopUpBase::OnDestroyed()
{
    m_scrollAnimation.Kill();
    AbstractWindowViewController::OnDestroyed();
}

void SlidedPopUpBase::OnDotsClick()
{
    if (m_dotsLeadOn)
        MoveToNextSlide();
    else
        MoveToPreviousSlide();
}

void SlidedPopUpBase::PressButton()
{
    if (!IsOnLastPage()) return MoveToNextSlide();

    RequestButtonSound();
    ClosePopUp();
}

void SlidedPopUpBase::OnDragStarted()
{
    m_isAborted = m_scrollAnimation.IsActive();
    m_scrollAnimation.Kill();
    m_dragStart = m_slidesContent->Place().AnchoredPosition().X;
}

void SlidedPopUpBase::OnDragEnded()
{
    const float way = m_slidesContent->Place().AnchoredPosition().X - m_dragStart;
    if (way > 0)
        MoveToPreviousSlide();
    else if (way < 0)
        MoveToNextSlide();
    else if (m_isAborted)
        ReturnToCurrentSlide();
}

} // namespace ui
