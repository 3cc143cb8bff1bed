#pragma once

#include "core/di/VInitializeBase.h"
#include "native_bridge/IVellUtils.h"

namespace native_bridge
{

class VellUtils final : public IVellUtils, public core::VInitializeBase
{
public:
    void ShowStatusBar() override;
    void HideStatusBar() override;
    bool IsStatusBarShowLastInvoke() const override { return m_isStatusBarShown; }
    StatusBarStyle StatusBar() const override { return m_statusBar; }
    void SetStatusBar(StatusBarStyle style) override;

    void SetActiveScreenToModule(const std::string& screenId) override;
    std::int64_t SecondsFromLastAnr() const override;
    std::int64_t SecondsFromLastCrash() const override;
    std::vector<Language> GetDevicePreferredLanguages() const override;
    std::int64_t GetAvailableDiskMemoryBytes() override;

    void RequestPermissionForNotifications() override;
    engine::EventSource<bool>& RequestForNotificationsResult() override
    {
        return m_requestForNotificationsResult;
    }
    engine::EventSource<RateDialogState>& RateDialogStateChanged() override
    {
        return m_rateDialogStateChanged;
    }

private:
    void OnInitialize() override;
    void OnNativeMessage(const std::string& message, const std::string& data);
    void ApplyStatusBarStyle() const;

    bool m_isStatusBarShown = false;
    StatusBarStyle m_statusBar = StatusBarStyle::Default;
    engine::Event<VellUtils, bool> m_requestForNotificationsResult;
    engine::Event<VellUtils, RateDialogState> m_rateDialogStateChanged;
    engine::Subscription m_nativeMessages;
};

/// The link that the program was opened with.
class VellStaticUtils
{
public:
    /// Empty when there is none.
    static std::string GetDeeplink();
    /// The phone forgets it.
    static void ResetDeeplink();
};

} // namespace native_bridge
