/*
 * Decides with Logic whether the player is asked for a rating, then opens the window or phone
 * dialog that the mode calls for and reports it. ShowRateDialog is the planned way, with refusals
 * reported; ShowRateDialogForced checks less visibly, returning false without a report. Both end
 * in Show and then clear Logic's cached response. The game's windows open through one template
 * that selects the texts first.
 */
#include "modules/rateus/RateUsController.h"

#include "modules/rateus/FeedbackWindowController.h"
#include "modules/rateus/RateUsWindows.h"

namespace modules::rateus
{

namespace
{

constexpr int ShowRateDelayMs = 500; // the window that led there has gone

} // namespace

// Texts takes the record out of Logic, so Logic must be declared before Texts in the class:
// members are built in the order of declaration.
RateUsController::RateUsController(native_bridge::IConfigController& config, native_bridge::IVellUtils& utils,
    native_bridge::VellZendesk& zendesk, persistence::LocalStorage& storage,
    persistence::IDataProvider& values, net::ResourcesProvider& resources, IRateUsUiAdapter& ui)
    : Logic(config, utils, storage, values), Texts(resources, Logic.Record()), m_zendesk(zendesk), m_ui(ui),
      m_sounds(sound::LoadGameSounds("settings/rate_us_sounds.json"))
{
    // The destructor removes the same settings, so the sounds are registered just as long as the
    // controller lives.
    sound::PlaybackController::AddSettings(m_sounds);
}

RateUsController::~RateUsController()
{
    sound::PlaybackController::RemoveSettings(m_sounds);
}

bool RateUsController::ShowRateDialog(RatePlacement placement)
{
    const RateUsResponse response = Logic.NeedShowRateUs();
    if (response.Result)
        Show(response.Config, placement, RateReason::planned);
    else
    {
        std::vector<RateFailedReason> reasons = Logic.LastFailedReasons();
        // A refusal for which Logic lists nothing is reported as no_internet, so the event never
        // has an empty list.
        if (reasons.empty()) reasons.push_back(RateFailedReason::no_internet);
        Analytics.SendFailed(
            Logic.SuccessCounter(), TypeOf(response.Config.Mode), placement, std::move(reasons));
    }
    Logic.ClearCachedResponse();
    // Tells what Logic decided, not that a window opened: without a windows manager Open does
    // nothing.
    return response.Result;
}

bool RateUsController::ShowRateDialogForced(RatePlacement placement)
{
    // The present settings are taken from Logic, and CanShowRateUs is asked in place of
    // NeedShowRateUs.
    const RateUsConfig config = Logic.Config();
    const bool canShow = Logic.CanShowRateUs(config);
    if (canShow) Show(config, placement, RateReason::extended);
    Logic.ClearCachedResponse();
    return canShow;
}

RateType RateUsController::TypeOf(RateUsMode mode) const
{
    const bool isFirst = Logic.ActualImpressionIndex() < 1;
    switch (mode)
    {
    case RateUsMode::CustomRate:
        return RateType::custom;
    case RateUsMode::FilteredRate:
        return RateType::filtred;
    case RateUsMode::FilteredRateForFirstPlacement:
        return isFirst ? RateType::filtred : RateType::standart;
    case RateUsMode::FilteredRateFromSecondPlacement:
        return isFirst ? RateType::standart : RateType::filtred;
    // Native comes here, and shares its name with the filtered modes when they are counted as
    // standart.
    default:
        return RateType::standart;
    }
}

void RateUsController::Show(const RateUsConfig& config, RatePlacement placement, RateReason reason)
{
    // A forced question isn't registered with Logic, only sent to analytics as extended.
    if (reason == RateReason::planned) Logic.RegisterEvent(RateEventType::ShowingRateUs);
    Analytics.SendDisplay(Logic.SuccessCounter(), TypeOf(config.Mode), placement, reason);

    const RateUsWindowSettings settings{this, placement, config.NoButtonMode};
    const int index = Logic.ActualImpressionIndex();
    // True opens the game's own window with stars, false leaves the question to the phone.
    const auto openStarsOrDialog = [&](bool isOwn)
    {
        if (isOwn)
            Open<RateUsFilteredWindowController>(settings);
        else
            ShowNativeDialog();
    };
    // At index 1, FilteredRateForFirstPlacement opens the stars and
    // FilteredRateFromSecondPlacement the phone's dialog; from 2 on it is the other way round. At
    // 0 both use the dialog.
    switch (config.Mode)
    {
    case RateUsMode::Native:
        return ShowNativeDialog();
    case RateUsMode::CustomRate:
        return Open<RateUsWindowController>(settings);
    case RateUsMode::FilteredRate:
        return openStarsOrDialog(true);
    case RateUsMode::FilteredRateForFirstPlacement:
        return openStarsOrDialog(index == 1);
    case RateUsMode::FilteredRateFromSecondPlacement:
        return openStarsOrDialog(index >= 2);
    }
}

template <class Window>
void RateUsController::Open(const RateUsWindowSettings& settings)
{
    // Selected before the window is opened, so that it finds the texts already chosen.
    Texts.Select();
    if (auto* windows = m_ui.WindowsManager()) windows->OpenWith<Window>(settings, true);
}

bool RateUsController::IsAsking() const
{
    const auto* windows = m_ui.WindowsManager();
    // The phone's own dialog isn't among these, so it doesn't count as asking.
    return windows && (windows->IsOpened<RateUsWindowController>() ||
                          windows->IsOpened<RateUsFilteredWindowController>() ||
                          windows->IsOpened<FeedbackWindowController>());
}

void RateUsController::OpenFeedbackWindow()
{
    // The button mode is left at its default.
    Open<FeedbackWindowController>({this, RatePlacement::filter});
}

void RateUsController::ShowNativeDialog()
{
    m_rateUsProvider->ShowRateDialog(ShowRateDelayMs);
}

void RateUsController::OpenAppInPlayStore()
{
    m_rateUsProvider->OpenAppInPlayStore();
}

std::shared_ptr<ui::UiSceneSettingsBase> RateUsSceneSettings()
{
    // The second name in each pair is the class of the window, so renaming a class means changing
    // it here too. One set serves both kinds of device, which is why it is passed twice.
    const ui::UiSceneSettingsLazy::DevicePrefabsLazy both{
        .ViewControllers = {{"modules/rate_us", "RateUsWindowController"},
            {"modules/rate_us_stars", "RateUsFilteredWindowController"},
            {"modules/rate_us_feedback", "FeedbackWindowController"}}};
    return std::make_shared<ui::UiSceneSettingsLazy>(both, both);
}

} // namespace modules::rateus
