#include "modules/events_core/SubControllerMasterConfig.h"

#include "modules/events_core/EventsCoreAnalytics.h"
#include "persistence/records/Container.h"

namespace modules::events_core
{

namespace
{

using Reason = EventsCoreAnalytics::Reason;

constexpr const char* ConfigFile = "master_config";

void ReportConfigFile(Reason reason, const std::string& subject, const std::string& error)
{
    EventsCoreAnalytics::GameHandledExceptionInternal(ConfigFile, reason, subject, error);
}

} // namespace

SubControllerMasterConfig::SubControllerMasterConfig(SubControllerNetwork& network)
    : m_network(network),
      m_files(CommonEventBinaryFilesProvider(EventsCoreAnalytics::ModuleFolder).Downloadable)
{
}

void SubControllerMasterConfig::RemoveCachedMasterConfig()
{
    m_files.RemoveFile(ConfigFile);
}

void SubControllerMasterConfig::RequestCachedMasterConfig()
{
    if (!m_files.IsFileExists(ConfigFile)) return;

    platform::Bytes bytes;
    if (const auto outcome = m_files.TryGetFileBytes(ConfigFile, bytes); !outcome)
        return ReportConfigFile(Reason::read_exception, "cached_config", outcome.Error());

    MasterConfig cached;
    if (const auto outcome = persistence::DeserializeContainer(bytes, cached); !outcome)
        return ReportConfigFile(Reason::parse_error, "cached_config", outcome.Error());
    m_current = std::move(cached);
    MasterConfigReceived.Raise(m_current);
}

void SubControllerMasterConfig::RequestMasterConfig()
{
    m_network.RequestMasterConfig([this](const EventsAnswer& answer) { OnMasterConfigReceived(answer); });
}

void SubControllerMasterConfig::OnMasterConfigReceived(const EventsAnswer& answer)
{
    if (!answer)
        return EventsCoreAnalytics::DownloadError("config", answer.Reason, answer.Message, answer.Url);

    MasterConfig received;
    if (const auto outcome = persistence::DeserializeContainer(answer.Content->Data, received); !outcome)
        return EventsCoreAnalytics::GameHandledExceptionInternal(answer.Url, Reason::parse_error, "config",
            fmt::format("response code: {}. parse exception: {}", answer.Message, outcome.Error()));
    if (!received.Success)
        return EventsCoreAnalytics::DownloadError(
            "config", "Backend", TextOfErrors(received.Errors), answer.Url);

    if (!m_current.Success || !std::ranges::is_permutation(received.Content, m_current.Content))
    {
        m_current = std::move(received);
        m_files.SaveFile(ConfigFile, answer.Content->Data,
            [](const std::string& error) { ReportConfigFile(Reason::write_exception, "config", error); });
    }
    MasterConfigReceived.Raise(m_current);
}

} // namespace modules::events_core
