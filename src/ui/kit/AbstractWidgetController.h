#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "ui/windows/WindowContracts.h"

namespace ui
{

enum class WidgetAnimationType : std::uint8_t
{
    Isolated = 0,
    Shared = 1,
};

/// Something that a module shows in a window of the game, such as the one that ends a match.
class AbstractWidgetController : public engine::Component
{
public:
    ui::WidgetAnimationType WidgetAnimationType = ui::WidgetAnimationType::Isolated;
    bool HasAnimation = false;
    bool IsNeedFocusForAnimation = false;

    /// Raised when it has come or gone, so that its window can lay itself out anew.
    engine::Event<AbstractWidgetController> OnShow;
    engine::Event<AbstractWidgetController> OnHide;

    virtual engine::CanvasGroup& Group() const = 0;
    virtual engine::Object& ContentParent() const = 0;

    virtual void Init() {}
    /// With what its window knows. Most don't need it.
    virtual void Initialize(const std::any&) { Init(); }
    virtual void Subscribe() {}
    virtual void Unsubscribe() {}
    virtual void Show() = 0;
    virtual void Hide() = 0;
    virtual void OnOrientationChanged(VellScreenOrientation) {}
    virtual void LaunchAnimation(const Action& onComplete)
    {
        if (onComplete) onComplete();
    }
    virtual bool GetWidgetStateOnShow() const { return true; }

protected:
    void TellShown() { OnShow.Raise(); }
    void TellHidden() { OnHide.Raise(); }
};

} // namespace ui
