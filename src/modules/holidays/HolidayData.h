#pragma once

#include "localization/LocalizationFile.h"
#include "modules/events_core/EventThemesProvider.h"
#include "modules/holidays/FieldSettings.h"
#include "sound/SoundEngineSettings.h"

namespace modules::holidays
{

/// Colours, texts and sounds that come with a package.
struct PackageSettings
{
    std::optional<events_core::EventThemesProvider> Themes;
    std::optional<localization::LocalizationFiles> Localization;
    std::shared_ptr<const sound::SoundEngineSettings> Sounds;

    static PackageSettings Load(core::ContentBundle& bundle);
    /// What is missing.
    std::string Faults() const;
};

/// What the menu needs of an event. Its picture is the sprite "banner" of the theme.
struct HolidayBannerData
{
    /// Templates of the program, with an `HolidayBanner`.
    std::string BannerPhone;
    std::string BannerTablet; ///< may be empty

    PackageSettings Settings;

    /// None when the package has none.
    static std::optional<HolidayBannerData> Load(core::ContentBundle& bundle);
    const std::string& GetBanner() const;
    persistence::Outcome IsDataValid() const;

    using Fields = std::tuple<persistence::Field<1, &HolidayBannerData::BannerPhone>,
        persistence::Field<2, &HolidayBannerData::BannerTablet>>;
};

/// A page of the tutorial.
struct TutorialPage
{
    std::string Picture;
    std::string TextKey;
    std::string Template = "modules/picture_page"; ///< of the program

    using Fields = std::tuple<persistence::Field<1, &TutorialPage::Picture>,
        persistence::Field<2, &TutorialPage::TextKey>, persistence::Field<3, &TutorialPage::Template>>;
};

/// What an event shows on its screen and in its pop-ups. Pictures are only named: they come out of the
/// package beside the main thread.
struct HolidayData
{
    /// Templates of the program, with an `HolidayScreen`.
    std::string ScreenPhone;
    std::string ScreenTablet; ///< may be empty
    std::vector<TutorialPage> TutorialPages;
    std::string FinishLosePicture;
    std::string GiftPicture;
    HolidayFieldSettings FieldSettings;
    /// The sheet that asks how to go on has the event's colours.
    bool NeedCustomActionSheet = false;
    // Templates of the program for its win window; they may be empty.
    std::string ProgressWidget;
    std::string PromoWidget;

    PackageSettings Settings;

    /// None when the package has none. What the package has no picture for counts as missing.
    static std::optional<HolidayData> Load(core::ContentBundle& bundle);
    const std::string& GetScreen() const;
    persistence::Outcome IsDataValid() const;

    using Fields = std::tuple<persistence::Field<1, &HolidayData::ScreenPhone>,
        persistence::Field<2, &HolidayData::ScreenTablet>, persistence::Field<3, &HolidayData::TutorialPages>,
        persistence::Field<4, &HolidayData::FinishLosePicture>,
        persistence::Field<5, &HolidayData::GiftPicture>, persistence::Field<6, &HolidayData::FieldSettings>,
        persistence::Field<7, &HolidayData::NeedCustomActionSheet>,
        persistence::Field<8, &HolidayData::ProgressWidget>,
        persistence::Field<9, &HolidayData::PromoWidget>>;
};

} // namespace modules::holidays
