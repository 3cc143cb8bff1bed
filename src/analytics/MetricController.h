#pragma once

#include "native_bridge/VellMetrics.h"

namespace analytics
{

/// Counts started and finished games with the phone.
class MetricController
{
public:
    explicit MetricController(native_bridge::IVellMetrics& metrics) : m_metrics(metrics) {}

    void RegisterMetrics();
    void LevelStart(int count) { Increment("p_lev_start", count); }
    void LevelFinish(int count) { Increment("p_lev_finish", count); }

private:
    void Increment(const std::string& key, int count);

    native_bridge::IVellMetrics& m_metrics;
};

} // namespace analytics
