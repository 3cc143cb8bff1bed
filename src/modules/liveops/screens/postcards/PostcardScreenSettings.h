#pragma once

#include "persistence/records/Fields.h"
#include "ui/windows/WindowContracts.h"

namespace modules::liveops
{

/// Sizes of a screen with postcards by device, for events whose own screen doesn't work them out.
struct PostcardScreenSettings
{
    struct DeviceSetting
    {
        bool IsTablet = false;
        ui::VellScreenOrientation Orientation = ui::VellScreenOrientation::Everything; ///< any of these
        int PostcardSize = 314;
        int ButtonsPositionPercent = 10;

        using Fields = std::tuple<persistence::Member<&DeviceSetting::IsTablet>,
            persistence::Member<&DeviceSetting::Orientation>,
            persistence::Member<&DeviceSetting::PostcardSize>,
            persistence::Member<&DeviceSetting::ButtonsPositionPercent>>;
    };

    std::vector<DeviceSetting> Settings;

    /// The first one that fits; null when there is none.
    const DeviceSetting* GetSettings(bool isTablet, ui::VellScreenOrientation orientation) const
    {
        const auto found = std::ranges::find_if(Settings, [&](const DeviceSetting& setting)
            { return setting.IsTablet == isTablet && ui::Covers(setting.Orientation, orientation); });
        return found == Settings.end() ? nullptr : &*found;
    }

    using Fields = std::tuple<persistence::Member<&PostcardScreenSettings::Settings>>;
};

} // namespace modules::liveops
