#pragma once

#include "modules/rateus/RateUsAnalytics.h"
#include "modules/rateus/RateUsConfig.h"
#include "modules/rateus/RateUsMigration.h"
#include "native_bridge/IVellUtils.h"

namespace modules::rateus
{

enum class RateEventType
{
    Success,
    Failure,
    ShowingRateUs,
    /// The game has asked by other means.
    ShowingRateUsWithoutModule,
};

struct RateUsResponse
{
    RateUsConfig Config; ///< with which it was decided
    bool Result = false;
};

/// Decides whether the question may come now, and counts what that depends on.
class RateUsLogicController
{
public:
    RateUsLogicController(const native_bridge::IConfigController& remote,
        const native_bridge::IVellUtils& utils, persistence::LocalStorage& storage,
        persistence::IDataProvider& values);

    /// The answer stays the same until it is forgotten: a game asks before its advertisement, too.
    RateUsResponse NeedShowRateUs();
    void ClearCachedResponse() { m_cachedResponse.reset(); }
    /// Nothing but a connection, the maker or an earlier rating stands against it.
    bool CanShowRateUs(const RateUsConfig& config) const;

    void RegisterEvent(RateEventType eventType);
    void SetAsRated();
    void MigrateFromCustomRate(const RateUsMigrationData& data);

    int SuccessCounter() const { return m_record->Data().SuccessCounter; }
    int ActualImpressionIndex() const { return m_record->Data().ActualImpressionIndex; }
    /// Of the last decision.
    const std::vector<RateFailedReason>& LastFailedReasons() const { return m_failedReasons; }
    RateUsConfig Config() const { return m_defaults.With(m_remote); }
    RateUsDataWrapper& Record() { return *m_record; }

private:
    bool IsDue(const RateUsConfig& config) const;
    bool IsAllowed(const RateUsConfig& config);

    const RateUsConfig m_defaults = RateUsConfig::Load();
    const native_bridge::IConfigController& m_remote;
    const native_bridge::IVellUtils& m_utils;
    std::unique_ptr<RateUsDataWrapper> m_record;
    std::vector<RateFailedReason> m_failedReasons;
    std::optional<RateUsResponse> m_cachedResponse;
};

} // namespace modules::rateus
