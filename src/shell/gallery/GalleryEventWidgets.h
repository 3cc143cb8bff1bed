#pragma once

#include "engine/Subscriptions.h"
#include "engine/canvas/Button.h"
#include "ui/kit/AbstractWidgetController.h"
#include "ui/windows/AbstractWindowViewController.h"

namespace shell
{

/// What a holiday shows in the win window. Empty as long as there is none.
class GalleryEventWidgets final : public ui::AbstractWindowViewController
{
public:
    static void Describe(auto& type)
    {
        AbstractWindowViewController::Describe(type);
        type("DoneButton", &GalleryEventWidgets::m_doneButton);
        type("Widgets", &GalleryEventWidgets::m_widgets);
    }

    std::string ScreenId() const override { return "gallery_event_widgets"; }

protected:
    void OnInit() override;
    void OnSubscribe() override;
    void OnUnsubscribe() override;
    void ShowLogic(const ui::Action& onComplete) override;
    void HideLogic(const ui::Action& onComplete) override;

private:
    engine::ObjectRef<engine::Button> m_doneButton;
    std::vector<engine::ObjectRef<ui::AbstractWidgetController>> m_widgets;
    engine::Subscription m_done;
};

} // namespace shell
