#pragma once

#include "ui/windows/WindowContracts.h"

namespace ui
{

/// How a banner comes and goes. Each callback runs once, also when the next motion cuts its own short.
class IBannerAnimation
{
public:
    virtual ~IBannerAnimation() = default;
    virtual void Show(bool animated, Action callback) = 0;
    virtual void Hide(bool animated, Action callback) = 0;
    /// Brings a running motion to its end.
    virtual void DoFinalize() = 0;
};

} // namespace ui
