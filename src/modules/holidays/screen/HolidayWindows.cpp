#include "modules/holidays/screen/HolidayWindows.h"

#include "core/ApplicationUtils.h"
#include "core/ScreenUtils.h"
#include "core/VTime.h"
#include "modules/common/AwardPage.h"
#include "modules/events_core/EventParts.h"
#include "modules/holidays/HolidayAnalytics.h"
#include "modules/holidays/HolidayController.h"
#include "modules/holidays/PackagePicture.h"
#include "modules/holidays/screen/HolidayScreenController.h"
#include "ui/windows/LoadingScreen.h"

namespace modules::holidays
{

using events_core::EventsAlertPopupType, events_core::PackageCallbackReason;

namespace
{

constexpr double MinLoadingTime = 1; // seconds

events_core::EventWindowReport HolidayReport(const Holiday& event, const std::string& placement)
{
    return {event.AnalyticsMeta(), event.Data().ContentSegment, placement, {}};
}

/// In the image of this name. It may still be on its way when the page is shown.
common::PopupPage WithPicture(
    common::PopupPage page, const char* image, core::BundleOpening pictures, std::string picture)
{
    page.Fill = [fill = std::move(page.Fill), image, pictures = std::move(pictures),
                    picture = std::move(picture)](engine::Object& object)
    {
        fill(object);
        ShowPackagePicture(pictures, picture, *object.FindChild(image)->Find<engine::Image>());
    };
    return page;
}

} // namespace

std::string HolidayWindows::GetEventTitle(std::uint32_t eventId)
{
    const auto event = m_controller.Processor.GetEvent(eventId);
    if (!event) return {};

    event->Packages.TrySetLocalization(EventPackageType::Resources);
    return TextOf(*event, "um_holiday_title")();
}

common::LocalizedText HolidayWindows::TextOf(const Holiday& event, std::string key) const
{
    return [&localization = m_controller.Core().Localization, event = event.Key(), key = std::move(key)]
    { return localization.GetTranslation(key, event); };
}

bool HolidayWindows::GetColours(
    std::uint32_t eventId, std::initializer_list<std::pair<const char*, engine::Colour*>> colours) const
{
    constexpr const char* Provider = "CommonEventThemesProviderSimpleScriptableStrings";
    constexpr auto Source = EventPackageType::Resources;
    const auto event = m_controller.Processor.GetEvent(eventId);
    if (!event) return false;

    if (!event->HasThemes(Source))
        if (const auto themes = event->Packages.GetThemesProviderFromResources())
            event->AddThemes(Source, *themes);
    std::string missing;
    if (event->HasThemes(Source))
        for (const auto& [name, target] : colours)
        {
            const std::string key = fmt::format("um_event_preparation_{}", name);
            const auto colour =
                m_controller.Core().Themes.GetColor(event->Key(), key, std::uint32_t(Source), {false, false});
            if (colour)
                *target = *colour;
            else
                missing += key + ",";
        }
    else
        missing = "themes_provider_null";
    if (missing.empty()) return true;

    HolidayAnalytics::GameHandledException(fmt::format("package_{}", engine::NameOf(Source)),
        HolidayAnalytics::Reason::invalid_value, Provider,
        fmt::format("event_id:{}. error: {}", eventId, missing));
    return false;
}

std::optional<events_core::EventWinScreenData> HolidayWindows::GetWinScreenData(std::uint32_t eventId)
{
    events_core::EventWinScreenData data;
    const bool isThere = GetColours(eventId,
        {{"win_screen_gradient_top", &data.GradientTop}, {"win_screen_gradient_center", &data.GradientCenter},
            {"win_screen_gradient_bottom", &data.GradientBottom},
            {"win_screen_overlay_top", &data.OverlayTop}, {"win_screen_overlay_bottom", &data.OverlayBottom},
            {"win_screen_button", &data.ButtonFill}, {"win_screen_shadow", &data.Shadow}});
    return isThere ? std::optional(data) : std::nullopt;
}

std::optional<events_core::EventActionSheetData> HolidayWindows::GetActionSheetData(std::uint32_t eventId)
{
    const auto event = m_controller.Processor.GetEvent(eventId);
    if (!event || !event->Packages.NeedsCustomActionSheet()) return {};

    events_core::EventActionSheetData data;
    const bool isThere = GetColours(eventId,
        {{"action_sheet_text", &data.TextDefault}, {"action_sheet_text_disabled", &data.TextDisabled},
            {"action_sheet_background", &data.SheetBackground},
            {"action_sheet_pressed", &data.BackgroundPressed}, {"action_sheet_separator", &data.Separator}});
    return isThere ? std::optional(data) : std::nullopt;
}

bool HolidayWindows::OpenEventScreen(
    std::uint32_t eventId, const std::string& placement, bool isBackToWinScreen)
{
    const auto event = m_controller.Processor.GetEvent(eventId);
    ui::IWindowsManager* windows = m_controller.Core().Ui.GetWindowsManager();
    if (!event || !windows || windows->IsOpened<HolidayScreenController>()) return false;

    const auto tabletSettings = event->Packages.GetFieldTabletSettings();
    if (core::ScreenUtils::IsTablet() && !tabletSettings) return false;
    const auto data = event->Packages.PrepareScreen();
    if (!data) return false;

    auto& settings = *m_controller.Core().Ui.SceneSettings();
    event->AddSettings(EventPackageType::Resources, data->Settings);
    const ui::UiSceneSettingsLazy::DevicePrefabsLazy views{
        .Views = {{data->GetScreen(), "HolidayScreenView"}}};
    settings.SetSettings(event->Key(), std::make_shared<ui::UiSceneSettingsLazy>(views, views));
    settings.SetCurrent(event->Key());
    const ui::Action onUnload = [event, sceneSettings = m_controller.Core().Ui.SceneSettings()]
    {
        event->RemoveThemesAndSounds(EventPackageType::Resources);
        sceneSettings->SetSettings(event->Key(), nullptr);
    };
    try
    {
        windows->OpenWith<HolidayScreenController>(HolidayScreenUiSettings{
            .Event = event,
            .Data = std::make_shared<HolidayData>(*data),
            .TabletSettings = tabletSettings.value_or(HolidayFieldTabletSettings()),
            .Pictures = event->Packages.OpenResources(),
            .Placement = placement,
            .ReturnToWinScreen = isBackToWinScreen,
            .SortingOrder = m_controller.Core().Ui.SortingOrder(),
            .OnUnload = onUnload,
        });
        return true;
    }
    catch (const std::exception& error)
    {
        engine::LogWarning(fmt::format("The screen of an event can't open: {}", error.what()));
        onUnload();
        return false;
    }
}

void HolidayWindows::OpenFromBanner(Holiday& event)
{
    const std::uint32_t eventId = event.EventId();
    const bool isLoaded = event.Packages.AreResourcesAndLevelsLoaded();
    // Newer levels may be on their way, or not to be had: those that are stored can be played.
    if (event.Packages.IsPackageDownloaded(EventPackageType::Resources) && event.Packages.HasBalance())
        return TryOpenEventScreenFromBanner(PackageCallbackReason::Success, eventId);
    if (!isLoaded && !core::ApplicationUtils::IsInternetConnection())
        return TryOpenEventScreenFromBanner(PackageCallbackReason::NoInternet, eventId);

    StopWaiting();
    m_startLoadingTime = core::VTime::Now();
    if (!m_controller.Core().Ui.ShowLoadingScreen([this] { StopWaiting(); }, event.AnalyticsMeta())) return;
    m_resourcesLoaded = event.Packages.ResourcesLoaded().Subscribe(
        [this, eventId](PackageCallbackReason reason) { OnResourcesLoaded(reason, eventId); });
    event.Packages.DownloadResources();
}

/// A loading screen that is gone at once would only flicker.
void HolidayWindows::OnResourcesLoaded(PackageCallbackReason reason, std::uint32_t eventId)
{
    m_resourcesLoaded.End();
    const double elapsed = core::VTime::Now().SecondsSince(m_startLoadingTime);
    m_opening = engine::Tween::Delay(std::clamp(MinLoadingTime - elapsed, 0.0, MinLoadingTime),
        [this, reason, eventId] { TryOpenEventScreenFromBanner(reason, eventId); });
}

void HolidayWindows::StopWaiting()
{
    m_resourcesLoaded.End();
    m_opening.Kill();
}

void HolidayWindows::TryOpenEventScreenFromBanner(PackageCallbackReason reason, std::uint32_t eventId)
{
    if (reason == PackageCallbackReason::Success && OpenEventScreen(eventId, "banner", false)) return;

    m_controller.Core().Ui.OpenStartScreen();
    const auto event = m_controller.Processor.GetEvent(eventId);
    if (!event || reason == PackageCallbackReason::BadFile) return;

    auto alert = EventsAlertPopupType::SomethingWrong;
    if (reason == PackageCallbackReason::NoInternet) alert = EventsAlertPopupType::NoInternet;
    if (reason == PackageCallbackReason::NoSpace) alert = EventsAlertPopupType::NoDiskSpace;
    m_controller.Core().Ui.ShowAlertPopup(
        alert, HolidayReport(*event, "banner"), {.SortingOrder = m_controller.Settings().PopupsSortingIndex});
}

void HolidayWindows::OnPicturesMissing(Holiday& event)
{
    event.Packages.RejectResources();
    TryOpenEventScreenFromBanner(PackageCallbackReason::Error, event.EventId());
}

bool HolidayWindows::IsEventScreenOnTop() const
{
    const ui::IWindowsManager* windows = m_controller.Core().Ui.GetWindowsManager();
    return windows && dynamic_cast<const HolidayScreenController*>(windows->GetTop());
}

bool HolidayWindows::IsFinishOrTutorialOnTop() const
{
    const ui::IWindowsManager* windows = m_controller.Core().Ui.GetWindowsManager();
    const ui::IWindowController* top = windows ? windows->GetTop() : nullptr;
    return dynamic_cast<const common::FinishPopup*>(top) || dynamic_cast<const common::TutorialPopup*>(top);
}

bool HolidayWindows::TryShowPopup(OnClosed onClosed)
{
    if (IsEventScreenOnTop() || IsFinishOrTutorialOnTop()) return false;

    // Each step may take events from the list.
    const auto& events = m_controller.Processor.Events();
    for (const auto& event : std::vector(events))
        if (event->IsAutoFinishedByTime()) event->FinishEvent(false);
    const auto show = [&](bool (Holiday::*tryShow)(OnClosed))
    {
        return std::ranges::any_of(
            std::vector(events), [&](const auto& event) { return (*event.*tryShow)(onClosed); });
    };
    return show(&Holiday::TryShowWinPopup) || show(&Holiday::TryShowLosePopup);
}

common::PagesPopupSettings HolidayWindows::PopupOf(const Holiday& event, const char* titleKey) const
{
    return {.Title = TextOf(event, titleKey),
        .ButtonNext = TextOf(event, "um_holiday_tutorial_continue"),
        .ButtonDone = TextOf(event, "um_holiday_ok"),
        .SortingOrder = m_controller.Settings().PopupsSortingIndex,
        .SoundClick = [&sounds = m_controller.Sounds, id = event.EventId()] { sounds.PlayClickSound(id); }};
}

bool HolidayWindows::OpenFinishPopup(Holiday& event, bool isWinPopup, OnClosed onClosed)
{
    const auto data = event.Packages.GetResourcesData();
    if (!data) return false;

    event.AddSettings(EventPackageType::Resources, data->Settings);
    const OnClosed closed = [event = event.shared_from_this(), isWinPopup, onClosed = std::move(onClosed)]
    {
        event->RemoveThemesAndSounds(EventPackageType::Resources);
        event->FinishPopupClosed(isWinPopup);
        if (onClosed) onClosed();
    };
    constexpr const char* Placement = "g_startscreen";
    const bool isOpened = isWinPopup ? OpenFinishWinPopup(event, Placement, closed)
                                     : OpenFinishLosePopup(event, data->FinishLosePicture, Placement, closed);
    if (isOpened)
        event.FinishPopupOpened(isWinPopup);
    else
        event.RemoveThemesAndSounds(EventPackageType::Resources);
    return isOpened;
}

bool HolidayWindows::OpenFinishWinPopup(Holiday& event, const std::string& placement, OnClosed onClosed)
{
    if (IsFinishOrTutorialOnTop()) return false;

    common::PagesPopupSettings popup = PopupOf(event, "um_holiday_finish_title");
    const auto& awards = event.Config().Awards;
    popup.Pages = {common::AwardPage(m_controller.Core().Awards, awards.empty() ? 0 : awards.front().AwardId,
        TextOf(event, "um_holiday_finish_text"))};
    popup.OnClosed = std::move(onClosed);
    return m_controller.Core().Ui.OpenCommonFinish(std::move(popup), HolidayReport(event, placement), true);
}

bool HolidayWindows::OpenFinishLosePopup(
    Holiday& event, const std::string& picture, const std::string& placement, OnClosed onClosed)
{
    if (IsFinishOrTutorialOnTop() || IsEventScreenOnTop()) return false;

    common::PagesPopupSettings popup = PopupOf(event, "um_holiday_title");
    common::PopupPage page = common::FinishPage(
        {}, TextOf(event, "um_holiday_completed_time_is_up"), TextOf(event, "um_holiday_completed_title"));
    page.Template = "events/preparation_time_page";
    page.Fill = [fill = std::move(page.Fill), event = event.Key()](engine::Object& object)
    {
        fill(object);
        events_core::SetEventOf(object, event);
    };
    popup.Pages = {WithPicture(std::move(page), "Sign", event.Packages.OpenResources(), picture)};
    popup.OnClosed = std::move(onClosed);
    return m_controller.Core().Ui.OpenCommonFinish(std::move(popup), HolidayReport(event, placement), false);
}

bool HolidayWindows::OpenTutorialPopup(const HolidayScreenUiSettings& screen)
{
    common::PagesPopupSettings popup = PopupOf(*screen.Event, "um_holiday_tutorial_title");
    for (const TutorialPage& page : screen.Data->TutorialPages)
    {
        popup.Pages.push_back(WithPicture(common::PicturePage({}, TextOf(*screen.Event, page.TextKey)),
            "Picture", screen.Pictures, page.Picture));
        popup.Pages.back().Template = page.Template;
    }
    popup.OnOpen = [event = screen.Event] { event->Onboarding.OpenTutorial(); };
    popup.OnPageChanged = [event = screen.Event](int index) { event->Onboarding.ChangeTutorialSlide(index); };
    return m_controller.Core().Ui.OpenCommonTutorial(std::move(popup), HolidayReport(*screen.Event, ""));
}

} // namespace modules::holidays
