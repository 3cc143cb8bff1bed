#include "native_bridge/VellMetrics.h"

#include "native_bridge/AndroidInvoker.h"

namespace native_bridge
{

namespace
{

std::string MetricToJson(const Metric& metric)
{
    constexpr std::array Lifetimes = {"session", "sessionNs", "lifetime"};
    return fmt::format(R"({{"key": "{}","value": {},"ttl": "{}","type": "{}"}})", metric.Key, metric.Value,
        Lifetimes.at(std::size_t(metric.Type)), metric.ValueType);
}

} // namespace

void VellMetrics::RegisterMetrics(const std::vector<Metric>& metrics)
{
    std::string json;
    for (const Metric& metric : metrics)
        json += (json.empty() ? "" : ",") + MetricToJson(metric);
    AndroidInvoker::TellStatic(AndroidModule::MetricsPlugin, "RegisterMetrics", {"[" + json + "]"});
}

void VellMetrics::Increment(const std::string& key, const std::string& increment)
{
    AndroidInvoker::TellStatic(AndroidModule::MetricsPlugin, "IncMetric", {key, increment});
}

} // namespace native_bridge
