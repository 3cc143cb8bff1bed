#include "native_bridge/VellUtils.h"

#include "engine/Strings.h"
#include "native_bridge/AndroidInvoker.h"
#include "native_bridge/StateMessage.h"
#include "native_bridge/VellDispatcher.h"

namespace native_bridge
{

namespace
{

struct PreferredLanguages
{
    std::vector<Language> Languages;

    using Fields = std::tuple<persistence::Member<&PreferredLanguages::Languages>>;
};

struct PermissionResult
{
    std::string permission;
    bool result = false;

    using Fields = std::tuple<persistence::Member<&PermissionResult::permission>,
        persistence::Member<&PermissionResult::result>>;
};

} // namespace

void VellUtils::OnInitialize()
{
    m_nativeMessages = VellDispatcher::RegisterListener(
        [this](const std::string& message, const std::string& data) { OnNativeMessage(message, data); });
    AndroidInvoker::CallStatic(AndroidModule::Rate, "RateInit");
    SetInitialized();
}

void VellUtils::OnNativeMessage(const std::string& message, const std::string& data)
{
    if (message == "VRDialogStateChanged")
    {
        if (const auto state = StateFrom<RateDialogState>(data)) m_rateDialogStateChanged.Raise(*state);
    }
    else if (message == "VPermissionRequestResult")
    {
        constexpr std::string_view Notifications = "android.permission.POST_NOTIFICATIONS";
        PermissionResult answer;
        // Nothing else is ever asked for, and the game waits for this answer.
        if (!persistence::FromJson(data, answer)) answer = {};
        if (answer.permission.empty() || answer.permission == Notifications)
            m_requestForNotificationsResult.Raise(answer.result);
    }
}

void VellUtils::ShowStatusBar()
{
    AndroidInvoker::TellStatic(AndroidModule::ModulesPlugin, "ShowStatusBar");
    m_isStatusBarShown = true;
    ApplyStatusBarStyle();
}

void VellUtils::HideStatusBar()
{
    AndroidInvoker::TellStatic(AndroidModule::ModulesPlugin, "HideStatusBar");
    m_isStatusBarShown = false;
}

void VellUtils::SetStatusBar(StatusBarStyle style)
{
    if (style == StatusBarStyle::Default) return;

    m_statusBar = style;
    ApplyStatusBarStyle();
}

void VellUtils::ApplyStatusBarStyle() const
{
    if (m_statusBar == StatusBarStyle::Default) return;

    const bool isLight = m_statusBar == StatusBarStyle::Light;
    AndroidInvoker::TellStatic(AndroidModule::VellUtils, "SetStatusBarStyle", {isLight});
}

void VellUtils::SetActiveScreenToModule(const std::string& screenId)
{
    AndroidInvoker::TellStatic(AndroidModule::Ads, "SetAppScreen", {engine::ToLowerCase(screenId)});
}

std::int64_t VellUtils::SecondsFromLastAnr() const
{
    return AndroidInvoker::AskStatic<std::int64_t>(AndroidModule::Ads, "GetLastAnrTimeInterval", -1);
}

std::int64_t VellUtils::SecondsFromLastCrash() const
{
    return AndroidInvoker::AskStatic<std::int64_t>(AndroidModule::Ads, "GetLastCrashTimeInterval", -1);
}

std::vector<Language> VellUtils::GetDevicePreferredLanguages() const
{
    const auto languages =
        AndroidInvoker::CallStatic<std::string>(AndroidModule::VellUtils, "GetPreferredLanguages");
    return core::ParseJsonFull<PreferredLanguages>(languages).Languages;
}

std::int64_t VellUtils::GetAvailableDiskMemoryBytes()
{
    // Where nobody can tell, writing itself shows whether there is room.
    return AndroidInvoker::AskStatic(
        AndroidModule::Stability, "GetAvailableDiskMemoryBytes", std::numeric_limits<std::int64_t>::max());
}

void VellUtils::RequestPermissionForNotifications()
{
    AndroidInvoker::CallStatic(AndroidModule::VellUtils, "RequestNotificationPermission");
}

std::string VellStaticUtils::GetDeeplink()
{
    return AndroidInvoker::CallStatic<std::string>(AndroidModule::VellUtils, "GetDeeplink");
}

void VellStaticUtils::ResetDeeplink()
{
    AndroidInvoker::CallStatic(AndroidModule::VellUtils, "ResetDeeplink");
}

} // namespace native_bridge
