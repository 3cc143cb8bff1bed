#pragma once

#include "core/di/VInitializeBase.h"
#include "engine/Routine.h"
#include "native_bridge/IConfigController.h"

#include <nlohmann/json_fwd.hpp>

namespace native_bridge
{

/// Takes the documents of the native module; the latest one that can be read is in force. The first one comes
/// into force 3 seconds after this was made, at once when it was written for this version of the program.
/// When none comes, reads give their defaults from 3 seconds after the start on.
class VellConfig final : public IConfigController, public core::VInitializeBase
{
public:
    VellConfig();
    ~VellConfig() override;

    std::vector<core::TypeId> WaitsFor() const override;

    engine::EventSource<>& ConfigUpdated() override { return m_configUpdated; }
    bool IsConfigLoaded() const override { return m_config && m_isWaitOver; }

private:
    void OnInitialize() override;
    std::optional<std::string> FindValue(std::string_view key) const override;
    void ReportUnreadable(std::string_view key, const std::string& error) const override;

    void OnConfigUpdated(const std::string& data);
    std::optional<std::string> FindMember(std::string_view key) const;
    bool IsNewVersion() const;
    void UpdateIfReady();

    std::unique_ptr<nlohmann::json> m_config; ///< none before the first document
    bool m_isWaitOver = false;
    engine::RoutineHandle m_wait;
    engine::RoutineHandle m_waitForAny;
    engine::Event<VellConfig> m_configUpdated;
    engine::Subscription m_nativeMessages;
};

} // namespace native_bridge
