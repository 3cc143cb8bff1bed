#include "analytics/MetricController.h"

namespace analytics
{

using native_bridge::Metric;
using native_bridge::MetricType;

namespace
{

/// Each counter has one for the installation and two for the session.
constexpr std::array<std::pair<const char*, MetricType>, 3> MetricLifetimes = {
    {{"", MetricType::Lifetime}, {"_s", MetricType::Session}, {"_ns", MetricType::SessionNs}}};

} // namespace

void MetricController::RegisterMetrics()
{
    std::vector<Metric> metrics;
    for (const std::string key : {"p_lev_start", "p_lev_finish"})
        for (const auto& [suffix, type] : MetricLifetimes)
            metrics.push_back(Metric::Create(key + suffix, 0, type));
    m_metrics.RegisterMetrics(metrics);
}

void MetricController::Increment(const std::string& key, int count)
{
    for (const auto& [suffix, type] : MetricLifetimes)
        m_metrics.IncrementMetric(key + suffix, count);
}

} // namespace analytics
