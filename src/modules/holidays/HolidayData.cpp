#include "modules/holidays/HolidayData.h"

#include "core/ScreenUtils.h"
#include "core/bundles/BundleText.h"
#include "modules/holidays/Constants.h"
#include "modules/holidays/Faults.h"

#include <fmt/format.h>

namespace modules::holidays
{

namespace
{

const std::string& ForThisDevice(const std::string& phone, const std::string& tablet)
{
    return core::ScreenUtils::IsTablet() && !tablet.empty() ? tablet : phone;
}

} // namespace

PackageSettings PackageSettings::Load(core::ContentBundle& bundle)
{
    return {events_core::EventThemesProvider::Load(bundle, Constants::ThemesProviderName),
        localization::LoadLanguages(bundle, Constants::LocalizationFilesName),
        sound::LoadSounds(bundle, Constants::SoundsName)};
}

std::string PackageSettings::Faults() const
{
    std::string faults;
    if (!Localization) faults += "localization_null,";
    if (!Themes) faults += "themes_null,";
    if (!Sounds) faults += "sounds_null,";
    return faults;
}

std::optional<HolidayBannerData> HolidayBannerData::Load(core::ContentBundle& bundle)
{
    auto data = core::LoadBundleRecord<HolidayBannerData>(bundle, Constants::BannerDataName);
    if (data) data->Settings = PackageSettings::Load(bundle);
    return data;
}

const std::string& HolidayBannerData::GetBanner() const
{
    return ForThisDevice(BannerPhone, BannerTablet);
}

persistence::Outcome HolidayBannerData::IsDataValid() const
{
    return OutcomeOf((BannerPhone.empty() ? "banner_phone_null," : "") + Settings.Faults());
}

std::optional<HolidayData> HolidayData::Load(core::ContentBundle& bundle)
{
    auto data = core::LoadBundleRecord<HolidayData>(bundle, Constants::DataName);
    if (!data) return data;

    data->Settings = PackageSettings::Load(bundle);
    const auto check = [&](std::string& picture)
    {
        if (!bundle.Contains(picture)) picture.clear();
    };
    for (TutorialPage& page : data->TutorialPages)
        check(page.Picture);
    for (HolidayItemSettings& item : data->FieldSettings.Items)
        check(item.Sprite);
    for (std::string* picture :
        {&data->FinishLosePicture, &data->GiftPicture, &data->FieldSettings.Background})
        check(*picture);
    return data;
}

const std::string& HolidayData::GetScreen() const
{
    return ForThisDevice(ScreenPhone, ScreenTablet);
}

persistence::Outcome HolidayData::IsDataValid() const
{
    std::string faults;
    if (ScreenPhone.empty()) faults += "event_screen_null,";
    if (TutorialPages.empty()) faults += "tutorial_pages_null,";
    for (std::size_t i = 0; i < TutorialPages.size(); ++i)
        if (TutorialPages[i].Picture.empty() || TutorialPages[i].Template.empty())
            faults += fmt::format("tutorial_page_{}_null,", i);
    if (FinishLosePicture.empty()) faults += "finish_lose_null,";
    if (GiftPicture.empty()) faults += "gift_null,";
    if (const auto valid = FieldSettings.IsDataValid(); !valid) faults += valid.Error() + ",";
    return OutcomeOf(faults + Settings.Faults());
}

} // namespace modules::holidays
