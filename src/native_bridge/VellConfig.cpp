#include "native_bridge/VellConfig.h"

#include "core/RoutineRunner.h"
#include "core/extensions/ComponentExt.h"
#include "core/extensions/JsonExt.h"
#include "native_bridge/AndroidInvoker.h"
#include "native_bridge/IVellAppController.h"
#include "native_bridge/VellDispatcher.h"
#include "native_bridge/VellInitializationException.h"
#include "native_bridge/analytics/VellMontAnalytics.h"
#include "platform/Application.h"

#include <nlohmann/json.hpp>

namespace native_bridge
{

namespace
{

constexpr float ConfigTimeout = 3;

/// The document is JSON inside a text.
struct ConfigMessage
{
    std::string config;

    using Fields = std::tuple<persistence::Member<&ConfigMessage::config>>;
};

nlohmann::json ParseDocument(const std::string& data)
{
    persistence::CheckJsonRoom(data);
    return nlohmann::json::parse(data);
}

void ReportConfig(
    HandledExceptionReason reason, const std::optional<std::string>& object, const std::string& message)
{
    VellMontAnalytics::WrappersException("[config]", reason, object, message);
}

engine::RoutineHandle AfterConfigTimeout(std::function<void()> action)
{
    return core::InvokeAction(
        core::RoutineRunner::Instance(), std::move(action), ConfigTimeout, core::DelayTime::Real);
}

} // namespace

VellConfig::VellConfig()
    : m_wait(AfterConfigTimeout(
          [this]
          {
              m_isWaitOver = true;
              UpdateIfReady();
          }))
{
}

VellConfig::~VellConfig()
{
    m_wait.Stop();
    m_waitForAny.Stop();
}

std::vector<core::TypeId> VellConfig::WaitsFor() const
{
    return core::TypesOf<IVellAppController>();
}

void VellConfig::OnInitialize()
{
    m_nativeMessages = VellDispatcher::RegisterListener(
        [this](const std::string& message, const std::string& data)
        {
            if (message == "VConfigReceived")
                OnConfigUpdated(core::ParseJsonFull<ConfigMessage>(data).config);
        });
    AndroidInvoker::CallStatic(AndroidModule::Config, "ConfigInit");
    m_waitForAny = AfterConfigTimeout(
        [this]
        {
            if (!m_config && !IsInitialized()) SetInitialized();
        });
}

void VellConfig::OnConfigUpdated(const std::string& data)
{
    if (data.empty())
        return ReportConfig(HandledExceptionReason::no_data, {}, "empty config json from module");

    std::string error = "The document is no object";
    nlohmann::json document;
    try
    {
        document = ParseDocument(data);
    }
    catch (const std::exception& exception)
    {
        error = exception.what();
    }
    if (!document.is_object()) return ReportConfig(HandledExceptionReason::parse_error, "_configData", error);

    m_config = std::make_unique<nlohmann::json>(std::move(document));
    if (IsNewVersion())
    {
        m_wait.Stop();
        m_isWaitOver = true;
    }
    UpdateIfReady();
}

std::optional<std::string> VellConfig::FindMember(std::string_view key) const
{
    if (!m_config) return {};
    const auto member = m_config->find(key);
    return member == m_config->end() ? std::nullopt : std::optional(member->dump());
}

bool VellConfig::IsNewVersion() const
{
    constexpr std::string_view key = "config_app_version";
    const auto member = FindMember(key);
    if (!member) return false;

    std::string version;
    const persistence::Outcome outcome = persistence::FromJson(*member, version);
    if (!outcome) ReportUnreadable(key, outcome.Error());
    return version == platform::Application::Version;
}

void VellConfig::UpdateIfReady()
{
    if (!IsConfigLoaded()) return;

    if (!IsInitialized()) SetInitialized();
    m_configUpdated.Raise();
}

std::optional<std::string> VellConfig::FindValue(std::string_view key) const
{
    if (!IsInitialized()) throw VellInitializationException("Wait for ConfigUpdated event");
    return FindMember(key);
}

void VellConfig::ReportUnreadable(std::string_view key, const std::string& error) const
{
    ReportConfig(HandledExceptionReason::parse_error, std::string(key), error);
}

} // namespace native_bridge
