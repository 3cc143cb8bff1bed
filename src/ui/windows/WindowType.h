#pragma once

#include "engine/Type.h"
#include "ui/windows/WindowContracts.h"

#include <memory>
#include <typeindex>

namespace ui
{

/// A type that a template is looked up by.
struct TemplateType
{
    std::type_index Id;
    bool (*IsOne)(const engine::Component&);

    template <class T>
    static TemplateType Of()
    {
        return {typeid(T),
            [](const engine::Component& part) { return dynamic_cast<const T*>(&part) != nullptr; }};
    }
};

/// A window's type as a value: what it is called, whether something is one, and how to make one.
struct WindowType
{
    std::type_index Id = typeid(void);
    std::string Name;
    bool (*Holds)(const IWindowController&) = nullptr;
    /// The same for a part of a template.
    bool (*IsPart)(const engine::Component&) = nullptr;
    /// Null where a window is its own view and comes from a template.
    std::unique_ptr<IWindowController> (*Make)() = nullptr;

    template <class T>
    static WindowType Of()
    {
        WindowType type{typeid(T), std::string(engine::ShortTypeName<T>()),
            [](const IWindowController& window) { return dynamic_cast<const T*>(&window) != nullptr; },
            TemplateType::Of<T>().IsOne};
        if constexpr (!std::derived_from<T, engine::Component> && std::is_default_constructible_v<T>)
            type.Make = [] { return std::unique_ptr<IWindowController>(std::make_unique<T>()); };
        return type;
    }
};

} // namespace ui
