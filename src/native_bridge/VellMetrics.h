#pragma once

#include <fmt/format.h>

#include <cstdint>
#include <string>
#include <type_traits>
#include <vector>

namespace native_bridge
{

/// How long a counter lives.
enum class MetricType : std::uint8_t
{
    Session = 0,
    SessionNs = 1,
    Lifetime = 2,
};

/// A counter and what it begins with.
struct Metric
{
    template <class T>
    static Metric Create(std::string key, const T& value, MetricType type)
    {
        if constexpr (std::is_same_v<T, bool>)
            return Create(std::move(key), int(value), type);
        else if constexpr (std::is_arithmetic_v<T>)
            return {std::move(key), fmt::format("{}", value), std::is_integral_v<T> ? "Int" : "Float", type};
        else
            return {std::move(key), fmt::format("\"{}\"", value), "String", type};
    }

    std::string Key;
    std::string Value; ///< as it is sent
    const char* ValueType;
    MetricType Type;
};

/// The counters that the phone keeps for the program.
class IVellMetrics
{
public:
    virtual ~IVellMetrics() = default;

    /// Before they are counted.
    virtual void RegisterMetrics(const std::vector<Metric>& metrics) = 0;
    template <class T>
        requires std::is_arithmetic_v<T>
    void IncrementMetric(const std::string& key, T increment)
    {
        Increment(key, fmt::format("{}", increment));
    }

protected:
    virtual void Increment(const std::string& key, const std::string& increment) = 0;
};

class VellMetrics final : public IVellMetrics
{
public:
    void RegisterMetrics(const std::vector<Metric>& metrics) override;

private:
    void Increment(const std::string& key, const std::string& increment) override;
};

} // namespace native_bridge
