#pragma once

#include "engine/Component.h"
#include "engine/Event.h"
#include "ui/windows/WindowContracts.h"

namespace ui
{

/// Keeps what lies in a window out of the screen's unsafe bands.
class SafeAreaBase : public engine::Component
{
public:
    /// After every time that it was fitted.
    engine::Event<SafeAreaBase> Applied;

    bool IsApplied() const { return m_isApplied; }
    virtual void Apply() = 0;
    virtual void OnRotate(VellScreenOrientation orientation) = 0;

protected:
    void SetApplied()
    {
        m_isApplied = true;
        Applied.Raise();
    }

private:
    bool m_isApplied = false;
};

} // namespace ui
