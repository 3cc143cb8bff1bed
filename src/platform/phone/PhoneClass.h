#pragma once

#include "platform/JavaBridge.h"

#include <map>

namespace platform
{

/// Takes every call as one line, as "AdsPlugin.ShowInterstitial(game_start) = true".
using CallNote = std::function<void(std::string_view)>;

/// A class or an object on the phone's side, made of functions. A field is a method without arguments, and
/// "new" makes an object.
class PhoneClass final : public IJavaClass
{
public:
    using Method = std::function<JavaValue(const JavaArguments&)>;
    using Methods = std::map<std::string, Method, std::less<>>;

    /// A class, by its full name.
    PhoneClass(std::string_view name, CallNote note);
    /// An object.
    PhoneClass(std::string text, Methods methods) : m_name(std::move(text)), m_methods(std::move(methods)) {}

    /// They take the place of those that have the same names.
    void Add(const Methods& methods);

    JavaValue Call(std::string_view method, const JavaArguments& arguments = {}) override;
    JavaValue Get(std::string_view field) override { return Call(field); }
    JavaObject Make(const JavaArguments& arguments = {}) override
    {
        return Call("new", arguments).To<JavaObject>();
    }

    /// Without its package.
    const std::string& Name() const { return m_name; }
    const Methods& Offered() const { return m_methods; }

private:
    std::string m_name;
    Methods m_methods;
    CallNote m_note;
};

/// As people read it.
std::string ToText(const JavaArguments& arguments);

} // namespace platform
