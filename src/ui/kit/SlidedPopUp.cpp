/*
 * Runs a paged pop-up on top of a pages viewer. ShowLogic builds the pages, hands them to the
 * viewer and subscribes to its page changes, which then lead through OnSlideMoves to the sound,
 * the marks and the onboarding step. The built pages stay in m_slides in the order shown, and its
 * size is the page count used throughout.
 */
#include "ui/kit/SlidedPopUp.h"

#include "engine/Template.h"
#include "engine/canvas/Layout.h"
#include "engine/canvas/Text.h"

namespace ui
{

void SlidedPopUpBase::ShowLogic(const Action& onComplete)
{
    ShowPages();
    std::vector<engine::ObjectRef<engine::Object>> pages;
    for (const ActivePage& slide : m_slides)
        pages.push_back(slide.Page);
    m_pagesViewer->Show(std::move(pages), StartIndex());
    m_pageChanged =
        m_pagesViewer->PageChanged.Subscribe([this](int target, int from) { OnSlideMoves(target, from); });
    m_dotsLeadOn = true;
    // The first page is marked directly, so this call sends no step and asks for no sound.
    MarkPage(m_pagesViewer->CurrentIndex());
    AbstractWindowViewController::ShowLogic(onComplete);
}

// Pages built earlier are matched by Id. Going from 1, 2, 3 to 3, 4 takes over page 3, builds 4
// and destroys 1 and 2, which are what remains in m_slides.
void SlidedPopUpBase::ShowPages()
{
    std::vector<ActivePage> shown;
    for (const SlidedPages::TutorialPage& page : Pages().Pages)
    {
        const auto built = std::ranges::find(m_slides, page.Id, &ActivePage::Id);
        if (built == m_slides.end())
            shown.push_back({page.Id, engine::MakeFromTemplate(page.Page, Strip())});
        else
        {
            shown.push_back(*built);
            // Once taken it leaves the old list, so a second page with the same Id gets an object
            // of its own.
            m_slides.erase(built);
        }
        // A page taken over keeps its old place among the siblings until this puts it in the new
        // order.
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
    engine::RebuildLayout(Strip());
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

void SlidedPopUpBase::MarkPage(int index)
{
    const bool isLast = index + 1 == SlidesCount();
    m_dots->Show(SlidesCount(), index);
    m_activeButtonOkText->SetActive(isLast);
    m_activeButtonNextText->SetActive(!isLast);
    // The direction turns only at the ends and is kept in between. A single page counts as the
    // last.
    if (isLast)
        m_dotsLeadOn = false;
    else if (index == 0)
        m_dotsLeadOn = true;
    OnPageChanged(index);
}

void SlidedPopUpBase::OnSlideMoves(int target, int from)
{
    if (target != from) RequestButtonSound();
    MarkPage(target);
    SendOnBoardingStep(target + 1, from + 1);
}

void SlidedPopUpBase::Snap(int targetSlideIndex)
{
    m_pagesViewer->PlaceAt(targetSlideIndex);
    const int index = m_pagesViewer->CurrentIndex();
    // Equal indices keep the jump silent, but the page is still marked and the step sent: index 2
    // gives step 3 from 3.
    OnSlideMoves(index, index);
}

void SlidedPopUpBase::OnSubscribe()
{
    m_subscriptions.Listen(m_activeButton->Clicked,
        [this]
        {
            // Nobody has read a page that is still on its way.
            if (!m_pagesViewer->IsMoving()) PressButton();
        });
    if (m_dotsButton) m_subscriptions.Listen(m_dotsButton->Clicked, [this] { OnDotsClick(); });
    Manager().SetOnEscape([this] { MoveToPreviousSlide(); });
    // Covered in the middle of a drag, it would be left between two pages.
    if (!m_pagesViewer->IsMoving()) m_pagesViewer->PlaceAt(m_pagesViewer->CurrentIndex());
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

    // Only closing asks for its sound here; for a move, OnSlideMoves does it.
    RequestButtonSound();
    ClosePopUp();
}

} // namespace ui
