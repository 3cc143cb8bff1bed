#pragma once

#include "engine/Subscriptions.h"
#include "engine/canvas/Button.h"
#include "ui/controls/PagesViewer.h"
#include "ui/kit/PageDots.h"
#include "ui/kit/SlidedPages.h"
#include "ui/windows/AbstractWindowViewController.h"

#include <optional>

namespace ui
{

/// The part of a paged pop-up that doesn't depend on its settings: pages on a strip, of which one is seen, a
/// dot for each, and a button that leads on and closes on the last one.
class SlidedPopUpBase : public AbstractWindowViewController
{
public:
    static void Describe(auto& type)
    {
        AbstractWindowViewController::Describe(type);
        type("ActiveButton", &SlidedPopUpBase::m_activeButton);
        type("NextText", &SlidedPopUpBase::m_activeButtonNextText);
        type("OkText", &SlidedPopUpBase::m_activeButtonOkText);
        type("Pages", &SlidedPopUpBase::m_pagesViewer);
        type("Dots", &SlidedPopUpBase::m_dots);
        type.Optional("DotsButton", &SlidedPopUpBase::m_dotsButton);
    }

    void MoveToNextSlide() { m_pagesViewer->MoveToNextPage(); }
    void MoveToPreviousSlide() { m_pagesViewer->MoveToPreviousPage(); }

protected:
    virtual const SlidedPages& Pages() const = 0;
    /// Puts into a page what its template leaves open, at each opening.
    virtual void FillPage(engine::Object&, int) {}
    /// The page to begin with; one that isn't there is the nearest that is.
    virtual int StartIndex() const { return 0; }
    virtual void OnPageChanged(int) {}
    virtual void ClosePopUp() { Manager().Back(); }
    virtual void RequestButtonSound() = 0;
    /// Both count from 1.
    virtual void SendOnBoardingStep(int stepNumber, int fromPage) = 0;

    void ReturnToCurrentSlide() { m_pagesViewer->ReturnToCurrentPage(); }
    /// Goes to a page without a motion.
    void Snap(int targetSlideIndex);
    /// As a tap on its button: on to the next page, or to the end.
    virtual void PressButton();
    bool IsOnFirstPage() const { return m_pagesViewer->CurrentIndex() == 0; }
    bool IsOnLastPage() const { return m_pagesViewer->CurrentIndex() + 1 >= SlidesCount(); }
    void SetButtonTexts(const std::string& next, const std::string& ok);
    void ClearPages();
    /// What is in the pages has changed, and with it perhaps their size.
    void RefillPages();
    engine::Object& Strip() const { return m_pagesViewer->Strip(); }

    void ShowLogic(const Action& onComplete) override;
    void OnSubscribe() override;
    void OnUnsubscribe() override { m_subscriptions.clear(); }

private:
    struct ActivePage
    {
        int Id;
        engine::ObjectRef<engine::Object> Page;
    };

    void ShowPages();
    void MarkPage(int index);
    int SlidesCount() const { return int(m_slides.size()); }
    void OnSlideMoves(int target, int from);
    void OnDotsClick();

    engine::ObjectRef<engine::Button> m_activeButton;
    engine::ObjectRef<engine::Object> m_activeButtonNextText;
    engine::ObjectRef<engine::Object> m_activeButtonOkText;
    engine::ObjectRef<PagesViewer> m_pagesViewer;
    engine::ObjectRef<PageDots> m_dots;
    engine::ObjectRef<engine::Button> m_dotsButton;
    /// Taps on the dots walk to the last page, then back.
    bool m_dotsLeadOn = true;
    std::vector<ActivePage> m_slides;
    engine::Subscriptions m_subscriptions;
    engine::Subscription m_pageChanged;
};

/// Opened with settings of the module's own, which name the pages.
template <std::derived_from<PagesSettings> T>
class SlidedPopUp : public SlidedPopUpBase, public IOpen<T>
{
public:
    void Open(const T& value) final
    {
        m_uiScreenSettings = value;
        OnOpen();
    }

protected:
    const std::optional<T>& Settings() const { return m_uiScreenSettings; }
    virtual bool IsSettingsValid() const { return m_uiScreenSettings.has_value(); }
    virtual void OnOpen() {}

    const SlidedPages& Pages() const final { return *m_uiScreenSettings->Pages; }

private:
    std::optional<T> m_uiScreenSettings;
};

} // namespace ui
