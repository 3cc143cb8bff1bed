#pragma once

#include "engine/Component.h"
#include "engine/Event.h"

namespace themes
{

/// Takes something from the theme: when it is switched on, and whenever the theme changes meanwhile.
class ThemedComponent : public engine::Component
{
public:
    /// Does nothing when it has been done for this theme.
    void Apply();

protected:
    virtual void OnApply() = 0;
    void OnEnabled() override;
    void OnDisabled() override { m_themeChanged = {}; }

    int m_theme = -1; ///< that was applied last

private:
    engine::Subscription m_themeChanged;
};

} // namespace themes
