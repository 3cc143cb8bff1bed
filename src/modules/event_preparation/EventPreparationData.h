#pragma once

#include "localization/LocalizationFile.h"
#include "modules/event_preparation/FieldSettings.h"
#include "modules/events_core/EventThemesProvider.h"
#include "sound/SoundEngineSettings.h"

namespace modules::event_preparation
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
struct EventPreparationBannerData
{
    /// Templates of the program, with an `EventPreparationBanner`.
    std::string BannerPhone;
    std::string BannerTablet; ///< may be empty

    PackageSettings Settings;

    /// None when the package has none.
    static std::optional<EventPreparationBannerData> Load(core::ContentBundle& bundle);
    const std::string& GetBanner() const;
    persistence::Outcome IsDataValid() const;

    using Fields = std::tuple<persistence::Field<1, &EventPreparationBannerData::BannerPhone>,
        persistence::Field<2, &EventPreparationBannerData::BannerTablet>>;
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
struct EventPreparationData
{
    /// Templates of the program, with an `EventPreparationScreen`.
    std::string ScreenPhone;
    std::string ScreenTablet; ///< may be empty
    std::vector<TutorialPage> TutorialPages;
    std::string FinishLosePicture;
    std::string GiftPicture;
    EventPreparationFieldSettings FieldSettings;
    /// The sheet that asks how to go on has the event's colours.
    bool NeedCustomActionSheet = false;
    // Templates of the program for its win window; they may be empty.
    std::string ProgressWidget;
    std::string PromoWidget;

    PackageSettings Settings;

    /// None when the package has none. What the package has no picture for counts as missing.
    static std::optional<EventPreparationData> Load(core::ContentBundle& bundle);
    const std::string& GetScreen() const;
    persistence::Outcome IsDataValid() const;

    using Fields = std::tuple<persistence::Field<1, &EventPreparationData::ScreenPhone>,
        persistence::Field<2, &EventPreparationData::ScreenTablet>,
        persistence::Field<3, &EventPreparationData::TutorialPages>,
        persistence::Field<4, &EventPreparationData::FinishLosePicture>,
        persistence::Field<5, &EventPreparationData::GiftPicture>,
        persistence::Field<6, &EventPreparationData::FieldSettings>,
        persistence::Field<7, &EventPreparationData::NeedCustomActionSheet>,
        persistence::Field<8, &EventPreparationData::ProgressWidget>,
        persistence::Field<9, &EventPreparationData::PromoWidget>>;
};

} // namespace modules::event_preparation
