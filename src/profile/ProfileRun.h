#pragma once

#include "persistence/providers/PreferencesDataProvider.h"
#include "persistence/storage/StorageRun.h"
#include "profile/DataRemoval.h"
#include "profile/UserProfileManager.h"

#include <nlohmann/json.hpp>

namespace profile
{

/// For tests: a remote configuration that says what it is told to say.
class TestConfig final : public native_bridge::IConfigController, public core::VInitializeBase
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

/// For tests: one run of a program with a profile, on a disk in memory.
struct ProfileRun
{
    explicit ProfileRun(
        std::shared_ptr<platform::MemoryFiles> files = std::make_shared<platform::MemoryFiles>(),
        nlohmann::json config = nullptr)
        : Run(std::move(files)), Config(std::move(config))
    {
        FinishRemoval();
        Params.Initialize();
        Profile.Initialize();
    }

    /// The reasons of what was reported, in order.
    std::vector<std::string> TakeReasons()
    {
        Run.Settle();
        std::vector<std::string> reasons;
        for (const std::string& text : Run.Host.TakeTexts())
            if (const auto at = text.find("\"reason\":\""); at != text.npos)
                reasons.push_back(text.substr(at + 10, text.find('"', at + 10) - at - 10));
        return reasons;
    }

    persistence::StorageRun Run;
    TestConfig Config;
    persistence::PreferencesDataProvider Values;
    persistence::FileBinaryDataProvider Binary{persistence::FileDataType::GameSave, std::string(ProductName)};
    ExtendedParams Params{Config};
    UserProfileManager Profile{Values, Binary, Params, Run.Storage};
};

} // namespace profile
