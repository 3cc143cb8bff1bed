#pragma once

#include "engine/Type.h"
#include "engine/canvas/Selectable.h"
#include "themes/components/ThemedComponent.h"

namespace ui
{

struct ThemeButtonProperty
{
    engine::ControlState State = engine::ControlState::Normal;
    std::string Key;
};

/// As "Pressed surface_low".
void ReadValue(std::string_view text, ThemeButtonProperty& value, const engine::ValueScope& scope);

/// Gives the button of its object colours of the theme, and leaves each state as transparent as it is. Where
/// the theme decides that too, the button names the key itself: `<Button PressedColour="surface_low"/>`.
class ThemedButton : public themes::ThemedComponent
{
public:
    static void Describe(auto& type) { type("Properties", &ThemedButton::m_properties); }

protected:
    using FindColour = std::function<std::optional<engine::Colour>(std::string_view key)>;

    void OnApply() override;
    void ApplyColours(const FindColour& find);

private:
    std::vector<ThemeButtonProperty> m_properties;
};

} // namespace ui
