#pragma once

#include "engine/Screen.h"

#include <functional>

namespace core
{

/// Hears from the phone when it is turned: before the screen has its new size.
class IDeviceOrientationListener
{
public:
    using Callback = std::function<void(engine::Orientation)>;

    virtual ~IDeviceOrientationListener() = default;
    virtual void Subscribe(Callback callback) = 0;
    virtual void Unsubscribe() = 0;
};

/// There is one callback for the whole program: a second subscription takes the place of the first.
class DeviceOrientationListenerAndroid final : public IDeviceOrientationListener
{
public:
    void Subscribe(Callback callback) override;
    void Unsubscribe() override;
};

} // namespace core
