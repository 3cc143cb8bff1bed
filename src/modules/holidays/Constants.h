#pragma once

#include <cstdint>

namespace modules::holidays
{

/// What this module is called, wherever it is known by name.
struct Constants
{
    static constexpr std::uint32_t EventTypeId = 101;
    static constexpr const char* EventTypeName = "holiday";
    static constexpr const char* Version = "1.4.4";
    static constexpr const char* ModuleDirectory = "com.vellmont.event.preparation";
    static constexpr const char* EventScreenName = "event_preparation";

    // In an event's packages.
    static constexpr const char* BannerDataName = "EventPreparationBannerData";
    static constexpr const char* DataName = "EventPreparationData";
    static constexpr const char* FieldTabletSettingsName = "EventPreparationFieldTabletSettings";
    static constexpr const char* ThemesProviderName = "EventPreparation_ThemesProvider";
    static constexpr const char* LocalizationFilesName = "EventPreparation_LocalizationFiles";
    static constexpr const char* SoundsName = "EventPreparation_Sounds";
    static constexpr const char* BalanceName = "balance";
};

} // namespace modules::holidays
