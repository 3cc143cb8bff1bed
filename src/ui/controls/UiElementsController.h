#pragma once

#include "localization/fonts/ProjectFontStyle.h"
#include "ui/controls/VellButtonAnimation.h"
#include "ui/controls/VellButtonStyle.h"

#include <memory>
#include <vector>

namespace ui
{

/// The measures of buttons of one size, in canvas units.
struct VellButtonLayout
{
    enum class ButtonLayoutType
    {
        None = 0,
        Small = 1,
        Medium = 2,
        Large = 3,
    };

    ButtonLayoutType Layout = ButtonLayoutType::Large;
    int Height = 50;
    int TextHeight = 22;
    /// On each side of the label.
    int TextPadding = 24;
    /// The larger, the smaller are the corners of its pictures.
    float BackgroundPixelPerUnitMultiplier = 1;
    float ShadowPixelPerUnitMultiplier = 1;
    /// Without one, the label is written as its template says.
    std::optional<localization::ProjectFontStyle> FontStyle;
};

/// Names of templates: the element that shows a face, and the faces.
struct UiElementsEmojisSettings
{
    std::string BaseEmojiPrefab;
    std::vector<std::string> EmojisPrefabs;
};

/// What all controls share.
struct UiElementsControllerSettings
{
    UiElementsEmojisSettings Emojis;
    std::vector<VellButtonLayout> ButtonLayouts;
    std::vector<VellButtonStyle> ButtonStyles;
    bool EnableSegmentedControlsScaleAnimation = true;

    /// The first one of its kind; null when there is none.
    const VellButtonLayout* GetButtonLayouts(VellButtonLayout::ButtonLayoutType layoutType) const;
    VellButtonStyle* GetButtonStyle(VellButtonStyle::ButtonStyle style);
};

/// From `assets/settings/ui_elements.json`.
UiElementsControllerSettings LoadUiElementsSettings();

/// Hands the controls their settings, and the buttons the motion that they share.
class UiElementsController final
{
public:
    explicit UiElementsController(
        UiElementsControllerSettings settings, std::unique_ptr<IVellButtonAnimation> buttonAnimation =
                                                   std::make_unique<VellButtonDefaultAnimation>())
        : Settings(std::move(settings)), ButtonAnimation(std::move(buttonAnimation))
    {
    }

    UiElementsControllerSettings Settings;
    const std::unique_ptr<IVellButtonAnimation> ButtonAnimation;
};

} // namespace ui
