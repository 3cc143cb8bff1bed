#pragma once

#include "engine/Math.h"

#include <map>
#include <optional>
#include <string>

namespace ui
{

enum class VellButtonState
{
    None = 0,
    Normal = 1,
    Pressed = 2,
    Disabled = 3,
};

struct VellButtonColors
{
    engine::Colour Background{0, 0, 0, 0};
    engine::Colour Shadow{0, 0, 0, 0};
    engine::Colour Text{0, 0, 0, 0};

    bool operator==(const VellButtonColors&) const = default;
};

/// The colours of one kind of button, as keys of the theme.
class VellButtonStyle
{
public:
    enum class ButtonStyle
    {
        None = 0,
        Filled = 1,
        Elevated = 2,
        Tonal = 3,
        Text = 4,
    };

    struct ButtonColorsData
    {
        std::string BackgroundColorKey;
        std::string TextColorKey;
        /// Empty for a button without a shadow.
        std::string ShadowColorKey;
    };

    ButtonStyle Style = ButtonStyle::None;
    ButtonColorsData NormalColors;
    /// Without them a pressed button is the normal one, seen through.
    std::optional<ButtonColorsData> PressedColors;
    float PressedColorsAlpha = 0.8f;
    ButtonColorsData DisabledColors;

    /// Looked up once for each theme.
    const VellButtonColors& GetButtonColors(VellButtonState state, int actualTheme);

private:
    std::map<VellButtonState, VellButtonColors> m_buttonColorsCached;
    int m_cachedTheme = -1;
};

} // namespace ui
