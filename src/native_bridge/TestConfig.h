#pragma once

#include "core/di/VInitializeBase.h"
#include "native_bridge/IConfigController.h"

#include <nlohmann/json.hpp>

namespace native_bridge
{

/// For tests: a remote configuration that says what it is told to say.
class TestConfig final : public IConfigController, public core::VInitializeBase
{
public:
    explicit TestConfig(nlohmann::json values = nullptr) : m_values(std::move(values)) { SetInitialized(); }

    engine::EventSource<>& ConfigUpdated() override { return m_updated; }
    bool IsConfigLoaded() const override { return !m_values.is_null(); }
    void Receive(nlohmann::json values)
    {
        m_values = std::move(values);
        m_updated.Raise();
    }

private:
    void OnInitialize() override {}
    std::optional<std::string> FindValue(std::string_view key) const override
    {
        const auto value = m_values.find(key);
        return m_values.is_object() && value != m_values.end() ? std::optional(value->dump()) : std::nullopt;
    }
    void ReportUnreadable(std::string_view, const std::string&) const override {}

    nlohmann::json m_values;
    engine::Event<TestConfig> m_updated;
};

} // namespace native_bridge
