/*
 * Lets a colour field be written as a theme's key and recolours it when the theme is applied.
 * TakeThemeColour gets the field's text, records the key in a list on the same object and sets the
 * colour if there is one. OnApply later goes through these records and looks each key up again.
 */
#include "themes/components/ThemedColorPropertyList.h"

#include "engine/ColourNames.h"
#include "engine/Tinted.h"
#include "themes/ThemeManager.h"

#include <algorithm>
#include <set>

namespace themes
{

namespace
{

bool TakeThemeColour(
    engine::Component& component, const engine::ComponentType::Field& field, std::string_view text)
{
    engine::Object& owner = component.Owner();
    const std::string& type = engine::ComponentType::Of(component)->Name;
    auto* list = owner.Find<ThemedColorPropertyList>();
    // A fixed colour such as "#5A3A1E" replaces a key given earlier. The old record has to go, or
    // the next theme would overwrite the colour. False says that no theme colour was taken.
    if (text.starts_with('#'))
    {
        if (list) list->Remove(type, field.Name);
        return false;
    }
    const auto colour = ThemeManager::GetColorStatic(text);
    // Without a manager no key can be checked, so it is recorded without a colour and OnApply can
    // set it later.
    if (!colour && ThemeManager::Instance()) throw std::runtime_error("no theme has this colour");

    if (!list)
    {
        auto made = std::make_unique<ThemedColorPropertyList>();
        // Taken before the move, which leaves the unique pointer empty.
        list = made.get();
        owner.AttachQuietly(std::move(made));
    }
    list->Add({type, field.Name, std::string(text)});
    if (colour) field.SetColour(component, *colour);
    return true;
}

const engine::ColourNames NamesOfThemes(TakeThemeColour);

engine::Component* FindComponent(const engine::Object& object, const engine::ComponentType& type)
{
    // The type must be the very same, and the first such component is taken.
    for (const auto& component : object.Components())
        if (engine::ComponentType::Of(*component) == &type) return component.get();
    return nullptr;
}

} // namespace

void ThemedColorPropertyList::Add(ThemedColorProperty property)
{
    // Keeps at most one record for each pair of component type and field.
    Remove(property.Component, property.Name);
    m_properties.push_back(std::move(property));
    m_theme = ThemeManager::ThemeStatic();
}

void ThemedColorPropertyList::Remove(std::string_view component, std::string_view name)
{
    std::erase_if(m_properties, [&](const ThemedColorProperty& property)
        { return property.Component == component && property.Name == name; });
}

void ThemedColorPropertyList::OnApply()
{
    // A set, so that a control with several recoloured fields is told once.
    std::set<engine::IRecoloured*> changed;
    for (const ThemedColorProperty& property : m_properties)
    {
        const auto colour = ThemeManager::GetColorStatic(property.Key);
        const auto* type = engine::ComponentType::Named(property.Component);
        engine::Component* component = FindComponent(Owner(), *type);
        // A key without a colour, or a component that the object does not have, leaves the field
        // as it is.
        if (!colour || !component) continue;

        type->Find(property.Name)->SetColour(*component, *colour);
        if (auto* recoloured = dynamic_cast<engine::IRecoloured*>(component)) changed.insert(recoloured);
    }
    // Controls colour other objects' graphics: they do so when all have the new theme.
    for (engine::IRecoloured* component : changed)
        GetHost().Queue().Post(
            [recoloured = engine::ObjectRef(component)]
            {
                // This runs later from the queue, when the control may be gone.
                if (recoloured) recoloured->OnRecoloured();
            });
}

} // namespace themes

template struct engine::Registered<themes::ThemedColorPropertyList>;
