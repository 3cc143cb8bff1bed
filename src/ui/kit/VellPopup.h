#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Fitters.h"
#include "localization/components/LocalizedSdfTextField.h"
#include "ui/kit/VellPopupData.h"
#include "ui/windows/AbstractWindowController.h"

namespace ui
{

/// A title, a text, and one or two buttons.
class VellPopupView : public AbstractWindowView
{
public:
    static void Describe(auto& type)
    {
        AbstractWindowView::Describe(type);
        type("Title", &VellPopupView::m_title);
        type("Text", &VellPopupView::m_text);
        type("Button1", &VellPopupView::m_button1);
        type("Button1Text", &VellPopupView::m_button1Text);
        type("Button2", &VellPopupView::m_button2);
        type("Button2Text", &VellPopupView::m_button2Text);
        type("RootCanvas", &VellPopupView::m_rootCanvas);
        type("Content", &VellPopupView::m_content);
    }

    /// Whatever stands there, the card makes room for it before it is drawn.
    void SetTexts(const VellPopupData& data);
    /// Above other canvases, or where its template has it.
    void SetSorting(std::optional<int> order);
    /// A tap answers, and nothing else: the pop-up stays until its opener closes it.
    void OnSubscribe(const Action& onButton1, const Action& onButton2);

protected:
    void OnCreated() override;
    void ShowLogic(const Action& onComplete) override;
    void OnUnsubscribe() override;

private:
    engine::ObjectRef<localization::LocalizedSdfTextField> m_title;
    engine::ObjectRef<localization::LocalizedSdfTextField> m_text;
    engine::ObjectRef<engine::Button> m_button1;
    engine::ObjectRef<localization::LocalizedSdfTextField> m_button1Text;
    engine::ObjectRef<engine::Button> m_button2;
    engine::ObjectRef<localization::LocalizedSdfTextField> m_button2Text;
    /// One of its own, if it has any.
    engine::ObjectRef<engine::Canvas> m_rootCanvas;
    int m_ownOrder = 0;
    /// The card: as wide as it likes to be where there is room, else as narrow as it can be.
    engine::ObjectRef<engine::SizeFitter> m_content;
    engine::Subscription m_button1Clicked;
    engine::Subscription m_button2Clicked;
};

/// The ready-made message of all modules.
class VellPopupController final : public AbstractWindowController<VellPopupView>, public IOpen<VellPopupData>
{
public:
    /// Empty while it is hidden.
    std::string ScreenId() const override { return IsShown() ? m_data.ScreenId : std::string(); }
    void Open(const VellPopupData& data) override;

protected:
    void OnSubscribe() override;
    void OnShow(bool playAnimation, Action onComplete) override;

private:
    void ShowData();

    /// Kept until the next opening: another window may have covered it.
    VellPopupData m_data;
};

} // namespace ui
