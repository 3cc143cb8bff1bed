#include "native_bridge/VellAppController.h"

#include "core/MainThreadDispatcher.h"
#include "core/PersistentComponent.h"
#include "core/RoutineRunner.h"
#include "core/VTime.h"
#include "native_bridge/AndroidInvoker.h"
#include "native_bridge/StateMessage.h"
#include "native_bridge/VellDispatcher.h"
#include "native_bridge/WrapperSaveHelper.h"
#include "native_bridge/analytics/VellMontAnalytics.h"
#include "platform/Application.h"
#include "platform/files/IFiles.h"

namespace native_bridge
{

namespace
{

struct ConsentState
{
    bool consent = false;

    using Fields = std::tuple<persistence::Member<&ConsentState::consent>>;
};

class FocusListener final : public engine::Component, public engine::IFocusChanged
{
public:
    engine::Event<FocusListener, bool> Changed;

private:
    void OnFocusChanged(bool hasFocus) override { Changed.Raise(hasFocus); }
};

constexpr std::int64_t TicksPerMillisecond = engine::DateTime::TicksPerSecond / 1000;

/// Whether a program for such phones can have been installed then. The device's clock isn't asked: it may be
/// the one that is wrong.
bool IsPossibleInstallDate(std::int64_t millisecondsSince1970)
{
    constexpr std::int64_t Year2008 = 1'199'145'600'000, Year2100 = 4'102'444'800'000;
    return millisecondsSince1970 >= Year2008 && millisecondsSince1970 < Year2100;
}

engine::DateTime AskInstallDate()
{
    const auto milliseconds =
        AndroidInvoker::AskStatic<std::int64_t>(AndroidModule::VellUtils, "GetInstallDate", -1);
    if (IsPossibleInstallDate(milliseconds))
        return engine::DateTime(
            engine::DateTime::UnixEpochTicks + milliseconds * TicksPerMillisecond, engine::DateTimeKind::Utc);

    const auto folderTime =
        platform::CurrentFiles()->WriteTime(platform::Application::Current().PersistentFolder());
    return folderTime == engine::DateTime() ? core::VTime::UtcNow() : folderTime;
}

/// Asked for once, then kept.
engine::DateTime LoadInstallDate()
{
    constexpr const char* Key = "install_date";
    const WrapperSaveHelper files(0);
    auto date = files.ReadDateTime(Key);
    if (date &&
        !IsPossibleInstallDate((date->Ticks() - engine::DateTime::UnixEpochTicks) / TicksPerMillisecond))
        date.reset();
    if (date && date->Kind() != engine::DateTimeKind::Local) return *date;

    // Older versions kept some in local time.
    date = date ? engine::Host::Current().WorldClock().ToUtc(*date) : AskInstallDate();
    files.Save(Key, *date);
    return *date;
}

} // namespace

void VellAppController::OnInitialize()
{
    m_installDate = LoadInstallDate();
    m_focusChanged = core::PersistentComponent<FocusListener>().Changed.Subscribe(
        [this](bool hasFocus) { m_engineFocusChanged.Raise(hasFocus); });
    m_nativeMessages = VellDispatcher::RegisterListener(
        [this](const std::string& message, const std::string& data) { OnNativeMessage(message, data); });
    m_consentShown.Raise();
    AndroidInvoker::CallStatic(AndroidModule::Consent, "ConsentInit");
    AndroidInvoker::TellStatic(AndroidModule::Lifecycle, "LifecycleInit");
    AndroidInvoker::TellStatic(AndroidModule::Consent, "SubscribeOnConsentChanges");
    AndroidInvoker::TellStatic(AndroidModule::Consent, "SubscribeOnDeleteUserData");
}

void VellAppController::OnNativeMessage(const std::string& message, const std::string& data)
{
    if (message == "VConsent") OnConsent(data);
    if (message == "VLApplicationStateChanged") OnAppState(data);
    if (message == "VLSessionStateChanged") OnSessionState(data);
    if (message == "VContactSupport") m_contactSupport.Raise();
    if (message == "VDeleteUserData") core::RoutineRunner::StartCor(AskForRemoval());
}

void VellAppController::OnConsent(const std::string& data)
{
    if (!IsInitialized()) SetInitialized();
    m_consentAccepted.Raise(core::ParseJsonFull<ConsentState>(data).consent);
}

void VellAppController::OnAppState(const std::string& data)
{
    const auto state = StateFrom<VellAppState>(data);
    if (state == VellAppState::background) m_appStateChanged.Raise(*state);
    if (state == VellAppState::foreground)
        core::MainThreadDispatcher::EnqueueStatic([this, state] { m_appStateChanged.Raise(*state); });
}

void VellAppController::OnSessionState(const std::string& data)
{
    const auto state = StateFrom<VellSessionState>(data);
    if (state == VellSessionState::may_stop || state == VellSessionState::stopped)
        m_sessionStateChanged.Raise(*state);
    else if (state)
        core::MainThreadDispatcher::EnqueueStatic([this, state] { m_sessionStateChanged.Raise(*state); });
}

engine::Routine VellAppController::AskForRemoval()
{
    if (!m_removeUserData.HasSubscribers())
        co_await engine::Until([this] { return m_removeUserData.HasSubscribers(); });

    const auto missing = std::make_shared<std::atomic<std::size_t>>(m_removeUserData.SubscriberCount());
    m_removeUserData.Raise(
        [missing]
        {
            if (--*missing == 0) AndroidInvoker::CallStatic(AndroidModule::Consent, "DeleteUserDataFinished");
        });
}

int VellAppController::SessionNumber() const
{
    return AndroidInvoker::AskStatic<std::int32_t>(AndroidModule::Lifecycle, "GetCurrentSessionId", 1);
}

std::string VellAppController::Vaid() const
{
    return AndroidInvoker::AskStatic<std::string>(AndroidModule::Id, "GetVellAppId", {});
}

std::string VellAppController::Vuid() const
{
    return AndroidInvoker::AskStatic<std::string>(AndroidModule::Id, "GetVuid", {});
}

void VellAppController::ShowPrivacyRights()
{
    AndroidInvoker::CallStatic(AndroidModule::Consent, "ShowPrivacySettings");
}

void VellAppController::ShowPrivacyPreferences()
{
    AndroidInvoker::CallStatic(AndroidModule::Consent, "ShowPrivacyPreferences");
}

bool VellAppController::IsPrivacyPreferencesAvailable() const
{
    constexpr std::string_view method = "IsPrivacyPreferencesAvailable"; // older modules can't be asked
    return !AndroidInvoker::IsMethodAvailable(AndroidModule::Consent, method) ||
           AndroidInvoker::CallStatic<bool>(AndroidModule::Consent, method);
}

VellRegion VellAppController::GetRegion() const
{
    const auto region = AndroidInvoker::CallStatic<std::int32_t>(AndroidModule::Consent, "GetApplies");
    return region >= 0 && region <= 3 ? VellRegion(region) : VellRegion::Other;
}

void VellAppController::AppSettingsPressed()
{
    VellMontAnalytics::Create("app_settings_click").Send(true);
}

void VellAppController::AppSettingsAboutPressed()
{
    VellMontAnalytics::Create("app_settings_about_click").Send(true);
}

} // namespace native_bridge
