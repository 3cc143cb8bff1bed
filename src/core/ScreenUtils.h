#pragma once

#include "core/screen/DeviceOrientationListener.h"
#include "core/screen/SafeAreaDetector.h"
#include "core/screen/TypeOfMobileDevice.h"
#include "engine/Event.h"
#include "engine/canvas/CanvasScaler.h"

namespace core
{

/// What everybody asks about the screen and the device. The kind of device is settled once a run.
class ScreenUtils
{
public:
    static constexpr engine::Vector2 PhoneReferenceResolution{375, 667};
    static constexpr engine::Vector2 TabletReferenceResolution{834, 1194};

    /// Done by itself at the first question; raises `DeviceTypeChanged` and `AspectChanged`.
    static void Init();
    static TypeOfMobileDevice DeviceType();
    static bool IsTablet() { return DeviceType() == TypeOfMobileDevice::Tablet; }
    /// As it is held now.
    static bool IsLandscape();
    /// The long side divided by the short one.
    static float ScreenAspect();
    static float InverseScreenAspect() { return 1 / ScreenAspect(); }
    static int MinDimension();
    static int MaxDimension();

    static engine::Rect SafeArea() { return SafeAreaDetector().SafeArea(false); }
    static engine::Rect SafeAreaForce() { return SafeAreaDetector().SafeArea(true); }
    static engine::Rect SafeAreaWithoutKeyboard() { return SafeAreaDetector().SafeAreaWithoutKeyboard(); }
    /// In the units of a rectangle that stands for the whole screen; only its size counts.
    static engine::Rect ScaledSafeArea(const engine::Rect& fullScreen);
    static engine::Rect ScaledSafeAreaWithoutKeyboard(const engine::Rect& fullScreen);
    static engine::Rect SmallestSafeArea(const engine::Rect& fullScreen)
    {
        return ScaledSafeArea(fullScreen);
    }
    /// The scale at which the canvas is drawn.
    static float GetScaleForExpandMode(const engine::CanvasScaler& scaler);

    static ISafeAreaDetector& SafeAreaDetector();
    static void SetSafeAreaDetector(std::unique_ptr<ISafeAreaDetector> detector);
    static void SetAndroidBottomSafeArea(int points);
    /// Another one classifies the device anew.
    static void SetDeviceTypeDetector(std::shared_ptr<const IDeviceTypeDetector> detector);

    static engine::EventSource<TypeOfMobileDevice>& DeviceTypeChanged();
    static engine::EventSource<float>& AspectChanged();
    /// When the screen has its new size. The phone is listened to while anybody is subscribed.
    static engine::Subscription SubscribeToOrientation(std::function<void(engine::Orientation)> handler);

private:
    struct State;
    static State& Data();
};

} // namespace core
