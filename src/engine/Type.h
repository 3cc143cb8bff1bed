#pragma once

#include "engine/EnumNames.h"
#include "engine/Object.h"
#include "engine/Strings.h"
#include "engine/TypeName.h"

#include <functional>
#include <memory>
#include <optional>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <typeindex>
#include <unordered_map>
#include <vector>

namespace engine
{

/// What a value in a file may refer to, while a tree is being built or copied.
class ValueScope
{
public:
    virtual ~ValueScope() = default;

    /// The object of this name in the same template. Throws when there is none, or several.
    virtual Object& FindObject(std::string_view name) const = 0;
};

// How fields are read from a file. A type of one's own gets its `ReadValue` beside it, found by its
// arguments; what it can't read it throws.
void ReadValue(std::string_view text, bool& value, const ValueScope&);
void ReadValue(std::string_view text, int& value, const ValueScope&);
void ReadValue(std::string_view text, float& value, const ValueScope&);
void ReadValue(std::string_view text, std::string& value, const ValueScope&);
void ReadValue(std::string_view text, Vector2& value, const ValueScope&);
void ReadValue(std::string_view text, Vector3& value, const ValueScope&);
void ReadValue(std::string_view text, Colour& value, const ValueScope&);
void ReadValue(std::string_view text, ObjectRef<Object>& value, const ValueScope& scope);

/// As `TryParseColour`, but throws for all else.
Colour ParseColour(std::string_view text);
/// Numbers parted by blanks; throws unless there are exactly as many.
void ReadNumbers(std::string_view text, std::span<float> numbers);

template <class E>
    requires std::is_enum_v<E>
void ReadValue(std::string_view text, E& value, const ValueScope&)
{
    const auto found = EnumFrom<E>(text);
    if (!found) throw std::runtime_error("no such choice");
    value = *found;
}

template <class T>
    requires(!std::is_same_v<T, Object>)
void ReadValue(std::string_view text, ObjectRef<T>& value, const ValueScope& scope)
{
    T* found = scope.FindObject(text).template Find<T>();
    if (!found) throw std::runtime_error("the object has no such component");
    value = found;
}

template <class T>
void ReadValue(std::string_view text, std::optional<T>& value, const ValueScope& scope)
{
    ReadValue(text, value.emplace(), scope);
}

template <class T>
void ReadValue(std::string_view text, std::vector<T>& values, const ValueScope& scope)
{
    values.clear();
    for (const std::string_view part : SplitList(text))
        ReadValue(part, values.emplace_back(), scope);
}

/// Which copy stands for which original.
using CopyScope = std::unordered_map<const Object*, Object*>;

template <class T>
void Redirect(T&, const CopyScope&)
{
}

/// References inside a copied tree point to the copies, those to the outside stay.
template <class T>
void Redirect(ObjectRef<T>& reference, const CopyScope& scope)
{
    if (!reference) return;

    const Object* owner;
    if constexpr (std::is_same_v<T, Object>)
        owner = reference.Get();
    else
        owner = &dynamic_cast<const Component&>(*reference).Owner();
    const auto copy = scope.find(owner);
    if (copy == scope.end()) return;

    if constexpr (std::is_same_v<T, Object>)
        reference = copy->second;
    else
        reference = copy->second->template Find<T>();
}

template <class T>
void Redirect(std::vector<ObjectRef<T>>& references, const CopyScope& scope)
{
    for (auto& reference : references)
        Redirect(reference, scope);
}

/// A component type that files may name, with the fields that they may set.
class ComponentType
{
public:
    struct Field
    {
        std::string Name;
        std::function<void(Component&, std::string_view, const ValueScope&)> Read;
        std::function<void(const Component& from, Component& to, const CopyScope&)> Copy;
        /// References are read when the whole tree is there.
        bool IsReference;
        /// A reference that a template has to give; unwritten it means the object that is called like it.
        bool IsRequired;
        /// Empty for fields that are no colours.
        std::function<void(Component&, Colour)> SetColour;
    };

    std::string Name;
    std::type_index Id = typeid(void);
    std::function<std::unique_ptr<Component>()> Make;
    /// Whether a component is one, or derived from it.
    bool (*Holds)(const Component&) = nullptr;
    std::vector<Field> Fields;

    const Field* Find(std::string_view name) const;

    /// Null when no file may name it.
    static const ComponentType* Named(std::string_view name);
    static const ComponentType* Of(const Component& component);
    static const ComponentType* Of(std::type_index type);
    static const std::vector<std::unique_ptr<ComponentType>>& All();

private:
    template <class T>
    friend struct Registered;

    static std::vector<std::unique_ptr<ComponentType>>& List();
};

template <class>
constexpr bool IsSingleReference = false;
template <class T>
constexpr bool IsSingleReference<ObjectRef<T>> = true;

/// Gathers the fields of a component type: `static void Describe(auto& type) { type("Colour",
/// &Image::m_colour); }`. References are required unless they are `Optional`; lists of them never are.
template <class T>
class TypeDescriber
{
public:
    explicit TypeDescriber(ComponentType& type) : m_type(type) {}

    template <class Value, class Holder>
    void operator()(std::string name, Value Holder::*member)
    {
        m_type.Fields.push_back({std::move(name),
            [member](Component& component, std::string_view text, const ValueScope& scope)
            { ReadValue(text, static_cast<T&>(component).*member, scope); },
            Copier(member), IsReference<Value>, IsSingleReference<Value>, ColourSetter(member)});
    }

    /// A reference that templates may leave empty.
    template <class Value, class Holder>
        requires IsSingleReference<Value>
    void Optional(std::string name, Value Holder::*member)
    {
        (*this)(std::move(name), member);
        m_type.Fields.back().IsRequired = false;
    }

    /// What no file sets, but copies take over.
    template <class Value, class Holder>
    void Keep(Value Holder::*member)
    {
        m_type.Fields.push_back({{}, {}, Copier(member), false, false, {}});
    }

private:
    template <class Value, class Holder>
    static auto Copier(Value Holder::*member)
    {
        return [member](const Component& from, Component& to, const CopyScope& scope)
        {
            auto& value = static_cast<T&>(to).*member;
            value = static_cast<const T&>(from).*member;
            Redirect(value, scope);
        };
    }

    template <class Value, class Holder>
    static std::function<void(Component&, Colour)> ColourSetter(Value Holder::*member)
    {
        if constexpr (std::is_same_v<Value, Colour>)
            return [member](Component& component, Colour colour)
            { static_cast<T&>(component).*member = colour; };
        else
            return {};
    }

    template <class Value>
    static constexpr bool IsReference = IsSingleReference<Value>;
    template <class Value>
    static constexpr bool IsReference<std::vector<ObjectRef<Value>>> = true;

    ComponentType& m_type;
};

/// One line at the end of a component's source lets files name it: `template struct
/// engine::Registered<Checker>;`
template <class T>
struct Registered
{
    static bool Register()
    {
        auto type = std::make_unique<ComponentType>();
        type->Name = ShortTypeName<T>();
        type->Id = typeid(T);
        type->Make = [] { return std::make_unique<T>(); };
        type->Holds = [](const Component& component)
        { return dynamic_cast<const T*>(&component) != nullptr; };
        TypeDescriber<T> describer(*type);
        if constexpr (requires { T::Describe(describer); }) T::Describe(describer);
        ComponentType::List().push_back(std::move(type));
        return true;
    }

    static const bool IsDone;
};

template <class T>
const bool Registered<T>::IsDone = Register();

} // namespace engine
