/*
 * Keeps lists of targets with their theme keys and applies the current theme to them. The base
 * class decides when: Add handles a new element at once if the owner is active, and OnApply goes
 * through the whole list. The subclasses decide how, by overriding Apply for their element type.
 * Elements compare by all their fields, so Remove needs the same target, key and flags that were
 * added.
 */
#pragma once

#include "themes/ThemeManager.h"
#include "themes/components/ThemeValues.h"
#include "themes/components/ThemedComponent.h"

#include <string>
#include <vector>

namespace themes
{

/// Themes many things at once, which somebody adds.
template <class Element>
class ThemedListBase : public ThemedComponent
{
public:
    const std::vector<Element>& Elements() const { return m_elements; }
    /// Themed at once, or with the others when the list is switched on.
    void Add(Element element)
    {
        if (Owner().IsActive()) Apply(element);
        // Moved only after Apply has read it.
        m_elements.push_back(std::move(element));
    }
    // Erases every equal element, duplicates included. The target keeps the look it has at that
    // moment.
    void Remove(const Element& element) { std::erase(m_elements, element); }

protected:
    using ThemedComponent::Apply;
    // Without the using-declaration above, this overload would hide the parameterless Apply of
    // ThemedComponent.
    virtual void Apply(const Element& element) = 0;
    void OnApply() override
    {
        for (const Element& element : m_elements)
            Apply(element);
    }

private:
    std::vector<Element> m_elements;
};

struct ThemedColorData
{
    engine::ObjectRef<engine::Graphic> Graphic;
    std::string Key;
    bool UseAlpha = false;

    bool operator==(const ThemedColorData&) const = default;
};

class ThemedColorList : public ThemedListBase<ThemedColorData>
{
protected:
    void Apply(const ThemedColorData& element) override
    {
        // An empty reference is skipped without the error that ThemedColorCommon logs.
        if (element.Graphic) ApplyColor(*element.Graphic, element.Key, element.UseAlpha);
    }
};

struct ThemedSpriteData
{
    engine::ObjectRef<engine::Image> Image;
    std::string Key;
    bool IsSetNativeSize = false;
    bool UsePPU = false;

    bool operator==(const ThemedSpriteData&) const = default;
};

class ThemedSpriteList : public ThemedListBase<ThemedSpriteData>
{
protected:
    void Apply(const ThemedSpriteData& element) override
    {
        // The native size is taken only once ApplySprite has succeeded, so it is that of the new
        // sprite.
        if (element.Image && ApplySprite(*element.Image, element.Key, element.UsePPU) &&
            element.IsSetNativeSize)
            element.Image->SetNativeSize();
    }
};

struct ThemedStateData
{
    engine::ObjectRef<engine::Object> Object;
    std::string Key;

    bool operator==(const ThemedStateData&) const = default;
};

/// Shows objects in some themes only.
class ThemedStateList : public ThemedListBase<ThemedStateData>
{
protected:
    void Apply(const ThemedStateData& element) override
    {
        // Empty for an unknown key; the object then stays as it is, neither shown nor hidden.
        const auto state = ThemeManager::GetStateStatic(element.Key);
        if (element.Object && state) element.Object->SetActive(*state);
    }
};

struct ThemedComponentStateData
{
    engine::ObjectRef<engine::Component> Component;
    std::string Key;

    bool operator==(const ThemedComponentStateData&) const = default;
};

/// The same with single components.
class ThemedComponentStateList : public ThemedListBase<ThemedComponentStateData>
{
protected:
    void Apply(const ThemedComponentStateData& element) override
    {
        const auto state = ThemeManager::GetStateStatic(element.Key);
        if (element.Component && state) element.Component->SetEnabled(*state);
    }
};

} // namespace themes
