#include "modules/rateus/RateUsLogicController.h"

#include "core/VTime.h"
#include "core/extensions/BinaryDate.h"
#include "platform/Application.h"

#include <numeric>

namespace modules::rateus
{

namespace
{

constexpr double SecondsOfDay = 86'400;

} // namespace

RateUsLogicController::RateUsLogicController(const native_bridge::IConfigController& remote,
    const native_bridge::IVellUtils& utils, persistence::LocalStorage& storage,
    persistence::IDataProvider& values)
    : m_remote(remote), m_utils(utils), m_record(RateUsDataWrapper::Create(storage))
{
    TakeOverOldValues(values, *m_record);
}

bool RateUsLogicController::CanShowRateUs(const RateUsConfig& config) const
{
    return platform::Application::Current().HasNetwork() && !m_record->Data().IsAlreadyRated &&
           config.IsEnabled;
}

RateUsResponse RateUsLogicController::NeedShowRateUs()
{
    RateUsConfig config = Config();
    const bool canShow = CanShowRateUs(config);
    if (m_cachedResponse && (!m_cachedResponse->Result || canShow)) return *m_cachedResponse;

    const bool isNeeded = canShow && IsAllowed(config) && IsDue(config);
    return m_cachedResponse.emplace(std::move(config), isNeeded);
}

bool RateUsLogicController::IsAllowed(const RateUsConfig& config)
{
    const RateUsData& data = m_record->Data();
    m_failedReasons.clear();
    const auto check = [this](bool isAgainst, RateFailedReason reason)
    {
        if (isAgainst) m_failedReasons.push_back(reason);
    };
    const auto isWithin = [](double age, int days) { return days > 0 && age < days * SecondsOfDay; };

    const auto anr = double(m_utils.SecondsFromLastAnr()), crash = double(m_utils.SecondsFromLastCrash());
    check(anr >= 0 && isWithin(anr, config.DaysAfterAnr), RateFailedReason::anr);
    check(crash >= 0 && isWithin(crash, config.DaysAfterCrash), RateFailedReason::crash);
    const auto shown = core::FromBinaryDate(data.TimeAfterShowingRate);
    check(data.TimeAfterShowingRate != 0 && shown &&
              isWithin(core::VTime::Now().SecondsSince(*shown), config.DaysAfterRate),
        RateFailedReason::days_after_rate);

    const auto& failures = data.RateLevelFail;
    const int onLast = failures.size() > 1 ? failures[1] : 0;
    const std::size_t end = std::min(failures.size(), std::size_t(config.PrevLevelCounted) + 2);
    const int before = end > 2 ? std::accumulate(failures.begin() + 2, failures.begin() + end, 0) : 0;
    check(config.ActualLevelError >= 0 && onLast > config.ActualLevelError, RateFailedReason::level_failed);
    check(config.PrevLevelError >= 0 && before > config.PrevLevelError,
        RateFailedReason::previous_level_failed);
    return m_failedReasons.empty();
}

bool RateUsLogicController::IsDue(const RateUsConfig& config) const
{
    const RateUsData& data = m_record->Data();
    const auto index = std::size_t(std::max(data.ActualImpressionIndex, 0));
    if (index < config.Impressions.size()) return data.SuccessCounter >= config.Impressions[index];
    return config.Interval >= 1 && data.SuccessCounter - data.LastShowSuccess >= config.Interval;
}

void RateUsLogicController::RegisterEvent(RateEventType eventType)
{
    const RateUsConfig config = Config();
    RateUsData& data = m_record->Data();
    data.RateLevelFail.resize(std::size_t(config.PrevLevelCounted) + 2);
    const auto noteTime = [&data] { data.TimeAfterShowingRate = core::ToBinaryDate(core::VTime::Now()); };
    switch (eventType)
    {
    case RateEventType::Success:
        ++data.SuccessCounter;
        data.RateLevelFail.pop_back();
        data.RateLevelFail.insert(data.RateLevelFail.begin(), 0);
        break;
    case RateEventType::Failure:
        ++data.RateLevelFail.front();
        break;
    case RateEventType::ShowingRateUs:
        if (!IsDue(config)) break;
        if (std::size_t(data.ActualImpressionIndex) < config.Impressions.size()) ++data.ActualImpressionIndex;
        data.LastShowSuccess = data.SuccessCounter;
        noteTime();
        break;
    case RateEventType::ShowingRateUsWithoutModule:
        noteTime();
        break;
    }
    m_record->Write();
}

void RateUsLogicController::SetAsRated()
{
    m_record->Data().IsAlreadyRated = true;
    m_record->Write();
}

void RateUsLogicController::MigrateFromCustomRate(const RateUsMigrationData& data)
{
    RateUsData& record = m_record->Data();
    record.SuccessCounter = data.SuccessCounter;
    record.ActualImpressionIndex = data.ActualImpressionIndex;
    record.LastShowSuccess = data.LastShowSuccess;
    record.RateLevelFail = data.FailedCounter;
    record.TimeAfterShowingRate = data.TimeAfterShowingRate;
    record.IsAlreadyRated = data.AlreadyRated;
    m_record->Write();
}

} // namespace modules::rateus
