#include "ui/controls/UiElementsController.h"

#include "engine/Assets.h"
#include "engine/EnumNames.h"

#include <nlohmann/json.hpp>

namespace ui
{

namespace
{

template <class E>
E ReadMember(const nlohmann::json& name)
{
    const auto member = engine::EnumFrom<E>(name.get<std::string>());
    if (!member) throw std::runtime_error("ui_elements.json: there is no " + name.get<std::string>());
    return *member;
}

VellButtonStyle::ButtonColorsData ReadColourKeys(const nlohmann::json& entry)
{
    return {entry.value("background", ""), entry.value("text", ""), entry.value("shadow", "")};
}

} // namespace

const VellButtonLayout* UiElementsControllerSettings::GetButtonLayouts(
    VellButtonLayout::ButtonLayoutType layoutType) const
{
    const auto found = std::ranges::find(ButtonLayouts, layoutType, &VellButtonLayout::Layout);
    return found == ButtonLayouts.end() ? nullptr : &*found;
}

VellButtonStyle* UiElementsControllerSettings::GetButtonStyle(VellButtonStyle::ButtonStyle style)
{
    const auto found = std::ranges::find(ButtonStyles, style, &VellButtonStyle::Style);
    return found == ButtonStyles.end() ? nullptr : &*found;
}

UiElementsControllerSettings LoadUiElementsSettings()
{
    const auto file = nlohmann::json::parse(engine::ReadAsset("settings/ui_elements.json"));
    UiElementsControllerSettings settings;
    settings.Emojis = {file.at("emojis").at("base"), file.at("emojis").at("faces")};
    for (const auto& [name, entry] : file.at("buttonLayouts").items())
    {
        VellButtonLayout layout{.Layout = ReadMember<VellButtonLayout::ButtonLayoutType>(name)};
        layout.Height = entry.value("height", layout.Height);
        layout.TextHeight = entry.value("textHeight", layout.TextHeight);
        layout.TextPadding = entry.value("textPadding", layout.TextPadding);
        layout.BackgroundPixelPerUnitMultiplier =
            entry.value("backgroundPixelPerUnitMultiplier", layout.BackgroundPixelPerUnitMultiplier);
        layout.ShadowPixelPerUnitMultiplier =
            entry.value("shadowPixelPerUnitMultiplier", layout.ShadowPixelPerUnitMultiplier);
        if (entry.contains("fontStyle"))
            layout.FontStyle = ReadMember<localization::ProjectFontStyle>(entry["fontStyle"]);
        settings.ButtonLayouts.push_back(layout);
    }
    for (const auto& [name, entry] : file.at("buttonStyles").items())
    {
        VellButtonStyle& style = settings.ButtonStyles.emplace_back();
        style.Style = ReadMember<VellButtonStyle::ButtonStyle>(name);
        style.NormalColors = ReadColourKeys(entry.at("normal"));
        if (entry.contains("pressed")) style.PressedColors = ReadColourKeys(entry["pressed"]);
        style.DisabledColors = ReadColourKeys(entry.at("disabled"));
    }
    return settings;
}

} // namespace ui
