/*
 * Passes the rating requests on to the phone: on Android through a Java helper class, while on iOS
 * only the network is asked about.
 */
#include "modules/rateus/NativeRateUsProvider.h"

#include "core/RoutineRunner.h"
#include "engine/Host.h"
#include "platform/Application.h"
#include "platform/JavaBridge.h"

namespace modules::rateus
{

namespace
{

void CallRateHelper(std::string_view method, const platform::JavaArguments& arguments = {})
{
    // An offer of the phone: the game doesn't depend on it.
    engine::Host::Current().Guard([&]
        { platform::JavaBridge::FindClass("com.vellmont.engine.RateUsHelper")->Call(method, arguments); });
}

engine::Routine CallRateDialogLater(int delayMilliseconds)
{
    // Dividing by 1000.0 keeps the fraction: 500 becomes 0.5 s, where whole numbers would give 0.
    co_await engine::Seconds(delayMilliseconds / 1000.0);
    CallRateHelper("ShowRateUsDialog");
}

} // namespace

void NativeRateUsProviderAndroid::ShowRateDialog(int delayMilliseconds)
{
    core::RoutineRunner::StartCor(CallRateDialogLater(delayMilliseconds));
}

bool NativeRateUsProviderAndroid::OpenAppInPlayStore()
{
    CallRateHelper("OpenAppInPlayStore", {std::string("com.vellmont.vavivodiza")});
    // CallRateHelper returns nothing, so this says that the store was asked for, not that it
    // opened.
    return true;
}

bool NativeRateUsProviderIos::OpenAppInPlayStore()
{
    return platform::Application::Current().HasNetwork();
}

} // namespace modules::rateus
