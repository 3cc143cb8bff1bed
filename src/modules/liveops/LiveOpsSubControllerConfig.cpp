#include "modules/liveops/LiveOpsSubControllerConfig.h"

#include "core/RoutineRunner.h"
#include "core/extensions/ComponentExt.h"
#include "modules/liveops/LiveOpsAnalytics.h"

namespace modules::liveops
{

namespace
{

constexpr const char* ConfigKey = "LiveOpsSubControllerConfig_Data";
/// In seconds.
constexpr std::array<float, 4> ConfigTriesDelays{30, 60, 120, 300};

} // namespace

LiveOpsSubControllerConfig::LiveOpsSubControllerConfig(persistence::IDataProvider& dataProvider,
    LiveOpsSubControllerBackendApi& api, GetQuery getQuery, OnLoaded onLoaded, OnError onError)
    : m_dataProvider(dataProvider), m_api(api), m_getQuery(std::move(getQuery)),
      m_onLoaded(std::move(onLoaded)), m_onError(std::move(onError)),
      m_data(dataProvider.GetValue(ConfigKey, LiveOpsSubControllerConfigData()))
{
}

void LiveOpsSubControllerConfig::RequestCachedConfig()
{
    Tell(true);
}

void LiveOpsSubControllerConfig::RequestConfig()
{
    m_isLoading = true;
    m_api.RequestConfig(
        m_getQuery(), m_data.ConfigHash, [this](const core::IFallbackData& reason) { Fail(reason); },
        [this](std::optional<LiveOpsConfig> config, const std::string& hash)
        { TakeConfig(std::move(config), hash); });
}

void LiveOpsSubControllerConfig::TakeConfig(std::optional<LiveOpsConfig> config, const std::string& hash)
{
    m_isLoading = false;
    m_failures = 0;
    const bool isUnchanged = !config;
    if (config)
    {
        for (const auto& [event, member] : config->content.LeftOut)
            LiveOpsAnalytics::LiveopsValidationError(
                {event.analytics_id, event.id}, LiveOpsAnalytics::FailReason::config_error, member);
        if (!config->IsSame(m_data.Config)) m_data = {hash, std::move(*config), true};
    }
    Tell(isUnchanged);
}

void LiveOpsSubControllerConfig::Tell(bool isFromCache)
{
    const bool isChanged = std::exchange(m_data.IsConfigChanged, false);
    if (isChanged) SaveData();
    m_onLoaded(LiveOpsConfig(m_data.Config), {isFromCache, isChanged});
}

void LiveOpsSubControllerConfig::Fail(const core::IFallbackData& reason)
{
    m_isLoading = false;
    if (++m_failures == 1) m_onError(reason);
    if (m_failures > ConfigTriesDelays.size()) return;
    m_retry = core::InvokeAction(
        core::RoutineRunner::Instance(), [this] { RequestConfig(); }, ConfigTriesDelays[m_failures - 1],
        core::DelayTime::Real);
}

void LiveOpsSubControllerConfig::OnSessionChanged()
{
    m_failures = 0;
    if (m_isLoading) return;
    m_retry.Stop();
    RequestConfig();
}

void LiveOpsSubControllerConfig::ClearSavedConfig()
{
    m_data = {};
    SaveData();
}

void LiveOpsSubControllerConfig::SaveData()
{
    m_dataProvider.SetValue(ConfigKey, m_data);
}

} // namespace modules::liveops
