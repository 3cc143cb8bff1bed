#include "platform/phone/ScriptedPhone.h"

#include "engine/Alarm.h"
#include "platform/Application.h"
#include "platform/files/IFiles.h"
#include "platform/phone/Modules.h"

#include <fmt/format.h>

namespace platform
{

namespace
{

/// What can be asked about a class: the names of its methods.
JavaObject Describe(const PhoneClass& type)
{
    std::vector<JavaValue> methods;
    for (const auto& [name, method] : type.Offered())
        methods.emplace_back(
            std::make_shared<PhoneClass>("Method", PhoneClass::Methods{{"getName", Always(name)}}));
    return std::make_shared<PhoneClass>(
        "Class", PhoneClass::Methods{{"getMethods", Always(std::move(methods))}});
}

} // namespace

ScriptedPhone::ScriptedPhone(Settings settings) : m_settings(std::move(settings))
{
    m_stageReached = engine::Host::Current().StageReached.Subscribe(
        [this](engine::Host::Stage stage)
        {
            if (stage == engine::Host::Stage::Messages) SendDue();
        });
    const auto error = MakeFolders(*CurrentFiles(), Application::Current().DataFolder());
    if (error) engine::LogWarning(fmt::format("Nothing can be stored: {}", error.message()));
    AddMethods("com.vellmont.wrappers.WrapperAndroid",
        {{"SetEngineMessageHandler", [this](const JavaArguments& arguments)
            {
                m_messageHandler = arguments.at(1).To<JavaObject>();
                return JavaValue();
            }}});
    AddMethods("java.lang.Class", {{"forName", [this](const JavaArguments& arguments)
                                      {
                                          const auto name = arguments.at(0).To<std::string>();
                                          const auto found = m_classes.find(name);
                                          if (found == m_classes.end())
                                              throw JavaException("No class " + name);
                                          return Describe(*found->second);
                                      }}});
    AddPlayerModules(*this);
    AddServiceModules(*this);
    AddAdsModules(*this);
    AddDeviceModules(*this);
    AddNotificationModules(*this);
}

void ScriptedPhone::AddMethods(const std::string& className, const PhoneClass::Methods& methods)
{
    auto& known = m_classes[className];
    if (!known)
        known = std::make_shared<PhoneClass>(className, [this](std::string_view call) { Note(call); });
    known->Add(methods);
}

std::shared_ptr<IJavaClass> ScriptedPhone::FindClass(std::string_view name)
{
    const auto found = m_classes.find(name);
    return found == m_classes.end() ? nullptr : found->second;
}

void ScriptedPhone::Note(std::string_view text)
{
    std::lock_guard lock(m_noteMutex);
    if (m_settings.Note) m_settings.Note(text);
}

void ScriptedPhone::Send(std::string message, std::string data)
{
    Add({std::move(message), std::move(data), engine::Host::Current().WorldClock().Seconds(), false});
}

void ScriptedPhone::Answer(std::string message, std::string data, double delay)
{
    Add({std::move(message), std::move(data), engine::Host::Current().WorldClock().Seconds() + delay, true});
}

PhoneClass::Method ScriptedPhone::Answers(std::string message, std::string data)
{
    return [this, message = std::move(message), data = std::move(data)](const JavaArguments&)
    {
        Answer(message, data);
        return JavaValue();
    };
}

void ScriptedPhone::Replace(const std::string& message, std::optional<std::string> data)
{
    m_replacements[message] = std::move(data);
}

void ScriptedPhone::Add(Message message)
{
    const auto place = std::ranges::upper_bound(m_messages, message.Time, {}, &Message::Time);
    m_messages.insert(place, std::move(message));
}

void ScriptedPhone::SendDue()
{
    if (!m_messageHandler) return;

    const double now = engine::Host::Current().WorldClock().Seconds();
    const auto later = std::ranges::upper_bound(m_messages, now, {}, &Message::Time);
    std::vector<Message> due(std::move_iterator(m_messages.begin()), std::move_iterator(later));
    m_messages.erase(m_messages.begin(), later);
    if (!m_messages.empty())
        engine::Host::Current().State<engine::Alarm>().RingIn(m_messages.front().Time - now);
    for (Message& message : due)
    {
        const auto replaced = m_replacements.find(message.Name);
        if (message.IsOwn && replaced != m_replacements.end())
        {
            if (!replaced->second) continue;
            message.Data = *replaced->second;
        }
        Note(fmt::format("{} {}", message.Name, message.Data));
        m_messageHandler->Call("onMessage", {message.Name, message.Data});
    }
}

} // namespace platform
