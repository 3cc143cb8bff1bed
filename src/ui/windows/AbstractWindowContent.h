#pragma once

#include "engine/Component.h"

#include <any>

namespace ui
{

/// A page inside a window that exchanges its content. The window calls it; it is no window itself.
class AbstractWindowContent : public engine::Component
{
public:
    /// Once, with what the window's model gives for this page.
    virtual void OnInit(const std::any& data) = 0;
    virtual void OnSubscribe() = 0;
    virtual void OnUnsubscribe() = 0;
    virtual void ShowLogic() = 0;
    virtual void HideLogic() = 0;
    /// Before it is destroyed.
    virtual void OnUnload() = 0;
    virtual void OnOrientationChanged() = 0;
};

} // namespace ui
