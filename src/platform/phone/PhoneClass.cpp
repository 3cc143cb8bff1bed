/*
 * Looks up a phone method by its name, runs it and hands one line of text about the call to the
 * note, if there is one. ToText turns arguments and answers into that text and goes into lists by
 * calling itself.
 */
#include "platform/phone/PhoneClass.h"

#include <fmt/format.h>

namespace platform
{

namespace
{

std::string_view WithoutPackage(std::string_view name)
{
    // Without a dot rfind gives npos, and adding 1 wraps to 0, so the whole name stays.
    return name.substr(name.rfind('.') + 1);
}

struct JavaValueText
{
    std::string operator()(std::monostate) const { return "null"; }
    std::string operator()(const std::string& text) const { return text; }
    std::string operator()(const std::vector<JavaValue>& values) const { return "[" + ToText(values) + "]"; }
    std::string operator()(const JavaObject& object) const
    {
        if (const auto* made = dynamic_cast<const PhoneClass*>(object.get())) return made->Name();
        if (const auto* ours = dynamic_cast<const JavaProxy*>(object.get()))
            return std::string(WithoutPackage(ours->Interface()));
        return "object";
    }
    std::string operator()(const auto& plain) const { return fmt::format("{}", plain); }
};

} // namespace

std::string ToText(const JavaArguments& arguments)
{
    std::string text;
    for (const JavaValue& argument : arguments)
        text += (text.empty() ? "" : ", ") +
                std::visit(JavaValueText(), static_cast<const JavaValue::variant&>(argument));
    return text;
}

PhoneClass::PhoneClass(std::string_view name, CallNote note)
    : m_name(WithoutPackage(name)), m_note(std::move(note))
{
}

void PhoneClass::Add(const Methods& methods)
{
    for (const auto& [name, method] : methods)
        m_methods[name] = method;
}

JavaValue PhoneClass::Call(std::string_view method, const JavaArguments& arguments)
{
    const auto found = m_methods.find(method);
    if (found == m_methods.end()) throw JavaException(fmt::format("{} has no method {}", m_name, method));

    // Runs before the note, so calls noted inside it come first, and a method that throws isn't
    // noted at all.
    JavaValue answer = found->second(arguments);
    if (!m_note) return answer;

    // Null answers and objects end the line at the bracket; true adds " = true".
    const bool isTelling = answer.index() != 0 && !std::holds_alternative<JavaObject>(answer);
    m_note(fmt::format(
        "{}.{}({}){}", m_name, method, ToText(arguments), isTelling ? " = " + ToText({answer}) : ""));
    return answer;
}

} // namespace platform
