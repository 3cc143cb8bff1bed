#include "core/ScreenUtils.h"

#include "core/RoutineRunner.h"

namespace core
{

struct ScreenUtils::State
{
    bool IsInitialized = false;
    float ScreenAspect = -1;
    TypeOfMobileDevice DeviceType = TypeOfMobileDevice::None;
    std::unique_ptr<ISafeAreaDetector> SafeArea;
    std::shared_ptr<const IDeviceTypeDetector> DeviceTypes = std::make_shared<DeviceTypeDetectorCommon>();
    engine::Event<State, TypeOfMobileDevice> DeviceTypeChanged;
    engine::Event<State, float> AspectChanged;

    int ScreenHeight = int(engine::Host::Current().State<engine::Screen>().Height());
    DeviceOrientationListenerAndroid Listener;
    engine::Event<State, engine::Orientation> OrientationChanged;
    engine::Orientation Reported = engine::Orientation::Portrait;
    engine::RoutineHandle Waiting;

    void Classify();
    void OnTurned(engine::Orientation orientation);
    engine::Routine WaitForEngineScreenRecalculation();
    void RaiseOrientation();
};

namespace
{

const engine::Screen& UtilsScreen()
{
    return engine::Host::Current().State<engine::Screen>();
}

engine::Rect ScaledInto(const engine::Rect& area, const engine::Rect& fullScreen)
{
    const float x = fullScreen.Width / UtilsScreen().Width(), y = fullScreen.Height / UtilsScreen().Height();
    return {area.X * x, area.Y * y, area.Width * x, area.Height * y};
}

} // namespace

ScreenUtils::State& ScreenUtils::Data()
{
    return engine::Host::Current().State<State>();
}

void ScreenUtils::State::Classify()
{
    const float previousAspect = ScreenAspect;
    const TypeOfMobileDevice previousType = DeviceType;
    ScreenAspect = UtilsScreen().Height() / UtilsScreen().Width();
    if (ScreenAspect < 1) ScreenAspect = 1 / ScreenAspect;
    DeviceType = DeviceTypes->GetDeviceType(ScreenAspect);
    IsInitialized = true;
    if (DeviceType != previousType) DeviceTypeChanged.Raise(DeviceType);
    if (std::abs(previousAspect - ScreenAspect) > 1e-6f) AspectChanged.Raise(ScreenAspect);
}

void ScreenUtils::Init()
{
    if (!Data().IsInitialized) Data().Classify();
}

TypeOfMobileDevice ScreenUtils::DeviceType()
{
    Init();
    return Data().DeviceType;
}

bool ScreenUtils::IsLandscape()
{
    return UtilsScreen().IsLandscape();
}

float ScreenUtils::ScreenAspect()
{
    Init();
    return Data().ScreenAspect;
}

int ScreenUtils::MinDimension()
{
    return int(std::min(UtilsScreen().Width(), UtilsScreen().Height()));
}

int ScreenUtils::MaxDimension()
{
    return int(std::max(UtilsScreen().Width(), UtilsScreen().Height()));
}

engine::Rect ScreenUtils::ScaledSafeArea(const engine::Rect& fullScreen)
{
    return ScaledInto(SafeArea(), fullScreen);
}

engine::Rect ScreenUtils::ScaledSafeAreaWithoutKeyboard(const engine::Rect& fullScreen)
{
    return ScaledInto(SafeAreaWithoutKeyboard(), fullScreen);
}

float ScreenUtils::GetScaleForExpandMode(const engine::CanvasScaler& scaler)
{
    Init();
    const engine::Vector2 reference = scaler.ReferenceSize();
    return std::min(UtilsScreen().Width() / reference.X, UtilsScreen().Height() / reference.Y);
}

ISafeAreaDetector& ScreenUtils::SafeAreaDetector()
{
    auto& detector = Data().SafeArea;
    if (!detector)
        detector =
            std::make_unique<SafeAreaMinSizeDetector>(std::make_unique<SafeAreaDetectorAndroid>(16, 60));
    return *detector;
}

void ScreenUtils::SetSafeAreaDetector(std::unique_ptr<ISafeAreaDetector> detector)
{
    Data().SafeArea = std::move(detector);
}

void ScreenUtils::SetAndroidBottomSafeArea(int points)
{
    SetSafeAreaDetector(std::make_unique<SafeAreaDetectorAndroid>(points, 60));
}

void ScreenUtils::SetDeviceTypeDetector(std::shared_ptr<const IDeviceTypeDetector> detector)
{
    if (Data().DeviceTypes == detector) return;

    Data().DeviceTypes = std::move(detector);
    Data().Classify();
}

engine::EventSource<TypeOfMobileDevice>& ScreenUtils::DeviceTypeChanged()
{
    return Data().DeviceTypeChanged;
}

engine::EventSource<float>& ScreenUtils::AspectChanged()
{
    return Data().AspectChanged;
}

engine::Subscription ScreenUtils::SubscribeToOrientation(std::function<void(engine::Orientation)> handler)
{
    State& data = Data();
    if (!data.OrientationChanged.HasSubscribers())
        data.Listener.Subscribe([&data](engine::Orientation orientation) { data.OnTurned(orientation); });

    // Freed with the subscription: the last one ends the listening.
    const std::shared_ptr<void> last(nullptr,
        [](void*)
        {
            if (engine::Host::TryCurrent() && !Data().OrientationChanged.HasSubscribers())
                Data().Listener.Unsubscribe();
        });
    return data.OrientationChanged.Subscribe(
        [handler = std::move(handler), last](engine::Orientation orientation) { handler(orientation); });
}

void ScreenUtils::State::OnTurned(engine::Orientation orientation)
{
    Reported = orientation;
    if (int(UtilsScreen().Height()) != ScreenHeight)
        RaiseOrientation();
    else if (!Waiting.IsRunning())
        Waiting = RoutineRunner::StartCor(WaitForEngineScreenRecalculation());
}

engine::Routine ScreenUtils::State::WaitForEngineScreenRecalculation()
{
    co_await engine::Until([this] { return int(UtilsScreen().Height()) != ScreenHeight; });
    RaiseOrientation();
}

void ScreenUtils::State::RaiseOrientation()
{
    Waiting.Stop();
    ScreenHeight = int(UtilsScreen().Height());
    OrientationChanged.Raise(Reported);
}

} // namespace core
