#pragma once

#include "ui/windows/WindowContracts.h"

namespace ui
{

/// Whether a window has input, and what it did to the device's switch for several fingers.
class WindowInput
{
public:
    bool IsOn() const { return m_isOn; }
    /// False when it is on already.
    bool SwitchOn(VellUiMultiTouch multiTouch);
    bool SwitchOff();

private:
    bool m_isOn = false;
    VellUiMultiTouch m_multiTouch = VellUiMultiTouch::Ignore;
    bool m_wasMultiTouch = false;
};

} // namespace ui
