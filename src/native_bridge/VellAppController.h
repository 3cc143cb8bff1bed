#pragma once

#include "core/di/VInitializeBase.h"
#include "engine/Routine.h"
#include "native_bridge/IVellAppController.h"

namespace native_bridge
{

class VellAppController final : public IVellAppController, public core::VInitializeBase
{
public:
    /// Without an answer about consent nothing goes on.
    void GiveUp() override {}

    int SessionNumber() const override;
    std::string Vaid() const override;
    engine::DateTime InstallDate() const override { return m_installDate; }
    engine::EventSource<VellSessionState>& SessionStateChanged() override { return m_sessionStateChanged; }

    std::string Vuid() const override;
    engine::EventSource<>& ConsentShown() override { return m_consentShown; }
    engine::EventSource<bool>& ConsentAccepted() override { return m_consentAccepted; }
    engine::EventSource<VellAppState>& AppStateChanged() override { return m_appStateChanged; }
    engine::EventSource<bool>& EngineFocusChanged() override { return m_engineFocusChanged; }
    engine::EventSource<>& ContactSupport() override { return m_contactSupport; }
    engine::EventSource<const DataRemoved&>& RemoveUserData() override { return m_removeUserData; }

    void ShowPrivacyRights() override;
    void ShowPrivacyPreferences() override;
    bool IsPrivacyPreferencesAvailable() const override;
    VellRegion GetRegion() const override;

    void AppSettingsPressed() override;
    void AppSettingsAboutPressed() override;

private:
    void OnInitialize() override;
    void OnNativeMessage(const std::string& message, const std::string& data);
    void OnConsent(const std::string& data);
    void OnAppState(const std::string& data);
    void OnSessionState(const std::string& data);
    engine::Routine AskForRemoval();

    engine::DateTime m_installDate;
    engine::Event<VellAppController, VellSessionState> m_sessionStateChanged;
    engine::Event<VellAppController> m_consentShown;
    engine::Event<VellAppController, bool> m_consentAccepted;
    engine::Event<VellAppController, VellAppState> m_appStateChanged;
    engine::Event<VellAppController, bool> m_engineFocusChanged;
    engine::Event<VellAppController> m_contactSupport;
    engine::Event<VellAppController, const DataRemoved&> m_removeUserData;
    engine::Subscription m_nativeMessages;
    engine::Subscription m_focusChanged;
};

} // namespace native_bridge
