#pragma once

#include "engine/Routine.h"
#include "modules/liveops/LiveOpsSubControllerBackendApi.h"
#include "persistence/providers/IDataProvider.h"

namespace modules::liveops
{

struct LiveOpsSubControllerConfigData
{
    std::string ConfigHash;
    LiveOpsConfig Config;
    bool IsConfigChanged = true; ///< nobody has heard of it yet

    using Fields = std::tuple<Member<&LiveOpsSubControllerConfigData::ConfigHash>,
        Member<&LiveOpsSubControllerConfigData::Config>,
        Member<&LiveOpsSubControllerConfigData::IsConfigChanged>>;
};

/// Keeps the list of events, and asks for a new one at the start and in each session; after a failure again,
/// a few times.
class LiveOpsSubControllerConfig
{
public:
    struct Loaded
    {
        bool IsFromCache = false;
        bool IsChanged = false;
    };
    using OnLoaded = std::function<void(const LiveOpsConfig& config, Loaded how)>;
    using OnError = LiveOpsSubControllerBackendApi::OnError;
    /// What is asked for, anew each time: another event may be running by then.
    using GetQuery = std::function<LiveOpsSubControllerBackendApi::EventsQuery()>;

    LiveOpsSubControllerConfig(persistence::IDataProvider& dataProvider, LiveOpsSubControllerBackendApi& api,
        GetQuery getQuery, OnLoaded onLoaded, OnError onError);
    ~LiveOpsSubControllerConfig() { m_retry.Stop(); }
    LiveOpsSubControllerConfig(const LiveOpsSubControllerConfig&) = delete;
    LiveOpsSubControllerConfig& operator=(const LiveOpsSubControllerConfig&) = delete;

    const LiveOpsConfig& Config() const { return m_data.Config; }
    /// Hands over what is stored, inside this call.
    void RequestCachedConfig();
    void RequestConfig();
    void OnSessionChanged();
    void ClearSavedConfig();

private:
    void TakeConfig(std::optional<LiveOpsConfig> config, const std::string& hash);
    void Fail(const core::IFallbackData& reason);
    void Tell(bool isFromCache);
    void SaveData();

    persistence::IDataProvider& m_dataProvider;
    LiveOpsSubControllerBackendApi& m_api;
    GetQuery m_getQuery;
    OnLoaded m_onLoaded;
    OnError m_onError;
    LiveOpsSubControllerConfigData m_data;
    std::size_t m_failures = 0; ///< since the last success or session
    bool m_isLoading = false;
    engine::RoutineHandle m_retry;
};

} // namespace modules::liveops
