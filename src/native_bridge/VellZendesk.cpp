#include "native_bridge/VellZendesk.h"

#include "core/di/ContextExceptions.h"
#include "native_bridge/AndroidInvoker.h"
#include "native_bridge/IFreeSpace.h"
#include "native_bridge/VellDispatcher.h"
#include "native_bridge/analytics/VellMontAnalytics.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

namespace native_bridge
{

namespace
{

/// With all its fractions of a second.
std::string ToIsoText(engine::DateTime utc)
{
    const auto fields = utc.Calendar();
    return fmt::format("{:04}-{:02}-{:02}T{:02}:{:02}:{:02}.{:07}Z", fields.Year, fields.Month, fields.Day,
        fields.Hour, fields.Minute, fields.Second, utc.Ticks() % engine::DateTime::TicksPerSecond);
}

} // namespace

VellZendesk::VellZendesk(
    IVellAppController& app, IVellAbController& groups, IConfigController& config, IFreeSpace& freeSpace)
    : m_app(app), m_groups(groups), m_freeSpace(freeSpace), m_messages(config)
{
}

std::vector<core::TypeId> VellZendesk::WaitsFor() const
{
    return core::TypesOf<IVellAppController>();
}

void VellZendesk::OnInitialize()
{
    m_focusChanged =
        m_app.EngineFocusChanged().Subscribe([this](bool hasFocus) { OnFocusChanged(hasFocus); });
    m_nativeMessages = VellDispatcher::RegisterListener(
        [this](const std::string& message, const std::string& data)
        {
            if (message != "VTicketsCountUpdated") return;
            m_messages.TakeAnswer(data);
            m_updateMessagesCount.Raise(MessagesCount());
        });
    AndroidInvoker::CallStatic(AndroidModule::Zendesk, "Initialize");
    SetCustomParameter(InstallDate, ToIsoText(m_app.InstallDate()));
    SetCustomParameter(VuidKey, m_app.Vuid());
    m_groupsUpdated = m_groups.ActualGroupsUpdated().Subscribe([this](const auto&) { SetAbGroups(); });
    SetAbGroups();
    SetInitialized();
}

void VellZendesk::SetAbGroups()
{
    SetCustomParameter(AbGroupsKey, fmt::format("{}", fmt::join(m_groups.ActualGroups(), ",")));
}

void VellZendesk::SetCustomParameter(const std::string& key, const std::string& value)
{
    m_customParameters[key] = value;
}

std::string VellZendesk::GetPayload(const Parameters& additionalKeys)
{
    SetCustomParameter(FreeStorageBytes, std::to_string(m_freeSpace.GetAvailableDiskMemoryBytes()));
    Parameters parameters = m_customParameters;
    for (const auto& [key, value] : additionalKeys)
        parameters[key] = value;

    std::string json;
    for (const auto& [key, value] : parameters)
        json += fmt::format(R"({}"{}":"{}")", json.empty() ? "" : ",", key,
            VellMontAnalytics::RemoveInvalidJsonFieldSymbols(value));
    return "{" + json + "}";
}

void VellZendesk::CheckInitialized() const
{
    if (!IsInitialized()) throw core::VNotInitializedException(typeid(*this));
}

void VellZendesk::OpenZendesk(std::string_view screen, const Parameters& additionalKeys)
{
    CheckInitialized();
    m_messages.OnZendeskOpened();
    m_isOpen = true;
    AndroidInvoker::CallStatic(AndroidModule::Zendesk, screen, {GetPayload(additionalKeys)});
}

void VellZendesk::SendTicketWithoutUI(const std::string& description, const Parameters& additionalKeys)
{
    CheckInitialized();
    AndroidInvoker::CallStatic(
        AndroidModule::Zendesk, "SendTicketWithoutUI", {GetPayload(additionalKeys), description});
}

void VellZendesk::RequestUnreadMessagesCount()
{
    CheckInitialized();
    m_messages.RequestUnreadMessagesCount();
}

void VellZendesk::OnFocusChanged(bool hasFocus)
{
    if (!hasFocus || !std::exchange(m_isOpen, false)) return;

    m_messages.OnZendeskClosed();
    m_zendeskClosed.Raise();
}

} // namespace native_bridge
