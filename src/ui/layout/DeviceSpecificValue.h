#pragma once

#include "core/ScreenUtils.h"

namespace ui
{

/// One value for phones, and two for tablets, by how they are held. It is chosen anew at each reading.
template <class T>
struct DeviceSpecificValue
{
    T Phone{};
    T TabletPortrait{};
    T TabletLandscape{};

    const T& Value() const
    {
        if (!core::ScreenUtils::IsTablet()) return Phone;
        return core::ScreenUtils::IsLandscape() ? TabletLandscape : TabletPortrait;
    }
};

} // namespace ui
