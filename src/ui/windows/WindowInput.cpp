#include "ui/windows/WindowInput.h"

#include "engine/Host.h"
#include "engine/input/Input.h"

namespace ui
{

bool WindowInput::SwitchOn(VellUiMultiTouch multiTouch)
{
    if (std::exchange(m_isOn, true)) return false;

    auto& input = engine::Host::Current().State<engine::Input>();
    m_wasMultiTouch = input.IsMultiTouch();
    m_multiTouch = multiTouch;
    if (multiTouch != VellUiMultiTouch::Ignore)
        input.SetIsMultiTouch(multiTouch == VellUiMultiTouch::Enabled);
    return true;
}

bool WindowInput::SwitchOff()
{
    if (!std::exchange(m_isOn, false)) return false;

    if (m_multiTouch != VellUiMultiTouch::Ignore)
        engine::Host::Current().State<engine::Input>().SetIsMultiTouch(m_wasMultiTouch);
    return true;
}

} // namespace ui
