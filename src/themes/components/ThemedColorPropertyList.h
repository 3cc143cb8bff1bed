#pragma once

#include "themes/components/ThemedComponent.h"

namespace themes
{

/// Gives fields of its object's components the colours of the theme. It comes by itself where a template
/// calls a colour by its key: `<Image Colour="surface"/>`.
class ThemedColorPropertyList final : public ThemedComponent
{
public:
    struct ThemedColorProperty
    {
        std::string Component; ///< its type
        std::string Name;      ///< of the field
        std::string Key;
    };

    static void Describe(auto& type)
    {
        type.Keep(&ThemedColorPropertyList::m_properties);
        type.Keep(&ThemedColorPropertyList::m_theme);
    }

    /// It takes the place of an earlier one for the same field.
    void Add(ThemedColorProperty property);
    void Remove(std::string_view component, std::string_view name);

protected:
    void OnApply() override;

private:
    std::vector<ThemedColorProperty> m_properties;
};

} // namespace themes
