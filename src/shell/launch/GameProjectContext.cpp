#include "shell/launch/GameProjectContext.h"

#include "ads/GameAdsManager.h"
#include "ads/ProjectVibrationController.h"
#include "analytics/AnalyticsController.h"
#include "analytics/MetricController.h"
#include "bindings/LiveModules.h"
#include "core/RoutineRunner.h"
#include "core/extensions/JsonExt.h"
#include "engine/Assets.h"
#include "engine/Template.h"
#include "engine/Type.h"
#include "game/GameConfigManager.h"
#include "localization/GameTexts.h"
#include "localization/LanguageDetector.h"
#include "localization/LocalizationListener.h"
#include "localization/fonts/KavsFontBundles.h"
#include "localization/fonts/SdfFontsController.h"
#include "native_bridge/VellAbController.h"
#include "native_bridge/VellAppController.h"
#include "native_bridge/VellConfig.h"
#include "native_bridge/VellCrashlytics.h"
#include "native_bridge/VellUtils.h"
#include "net/ServiceLinks.h"
#include "persistence/providers/FileBinaryDataProvider.h"
#include "persistence/providers/PreferencesDataProvider.h"
#include "platform/Application.h"
#include "profile/DataRemoval.h"
#include "profile/GameSettings.h"
#include "profile/SmallSettings.h"
#include "profile/StorageInfoProvider.h"
#include "shell/Options.h"
#include "shell/launch/CrossPromoController.h"
#include "shell/launch/DeeplinkManager.h"
#include "shell/launch/NewOnboarding.h"
#include "shell/launch/SleepController.h"
#include "shell/launch/VellZendeskWrapper.h"
#include "shell/launch/WindowsManagersResolver.h"
#include "shell/menu/MenuServices.h"
#include "shell/menu/StartNewGameLogic.h"
#include "shell/notifications/NotificationsController.h"
#include "shell/notifications/ProjectNotificationsProvider.h"
#include "sound/PlaybackController.h"
#include "table/results/WinWindowController.h"
#include "themes/ThemeManager.h"
#include "ui/controls/UiElementsController.h"

namespace shell
{

using namespace native_bridge;
using profile::UserProfileManager;

namespace
{

void OpenWinWindow(const game::WinWindowSettings& settings)
{
    auto* windows = core::ProjectContext::GetInstance<ui::WindowsManager>();
    if (!windows) return;

    game::WinWindowSettings withNewGame = settings;
    withNewGame.OnNewGame = [windows, logic = std::shared_ptr<StartNewGameDefaultLogic>()]() mutable
    {
        const MenuServices services;
        logic =
            StartNewGameLogicFactory::Create(services.Params, services.Profile, *windows, services.GameMode);
        logic->StartNewGame();
    };
    windows->CloseAll();
    windows->OpenWith<table::WinWindowController>(withNewGame);
}

/// What fails is reported, and the launch goes on.
template <class Call>
void TryTo(Call&& call)
{
    engine::Host::Current().Guard(std::forward<Call>(call));
}

} // namespace

Launch& Launch::Current()
{
    return engine::Host::Current().State<Launch>();
}

void Launch::Finish()
{
    if (!std::exchange(m_isDone, true)) OnAllObjectsInitialized.Raise();
}

template <class T, class... Args>
T& GameProjectContext::Make(Args&&... args)
{
    return InternalContext().Own(std::make_unique<T>(std::forward<Args>(args)...));
}

void GameProjectContext::InitContainer()
{
    profile::FinishRemoval();

    core::ContextBase& context = InternalContext();
    auto& app = Make<VellAppController>();
    auto& groups = Make<VellAbController>();
    auto& config = Make<VellConfig>();
    auto& utils = Make<VellUtils>();
    auto& storage = Make<persistence::LocalStorage>(persistence::LocalStorageConfig{2}, utils, config);
    auto& values = Make<persistence::PreferencesDataProvider>();
    auto& binary = Make<persistence::FileBinaryDataProvider>(
        persistence::FileDataType::GameSave, std::string(profile::ProductName));
    auto& params = Make<profile::ExtendedParams>(config);
    auto& profile = Make<UserProfileManager>(values, binary, params, storage);
    auto& overlay =
        *engine::MakeFromTemplate("shell/interstitial_overlay", Owner()).Find<ads::InterstitialOverlay>();
    auto& ads = Make<ads::GameAdsManager>(profile, values, overlay);

    // They start in this order, as far as they don't wait for each other.
    context.Bind<persistence::LocalStorage>(storage);
    context.Bind<persistence::IDataProvider>(values);
    context.Bind<persistence::IBinaryDataProvider>(binary);
    context.Bind<ads::InterstitialOverlay>(overlay);
    context.BindWithImplementation<IVellAppController>(app);
    context.BindWithImplementation<IVellAbController>(groups);
    context.BindWithImplementation<IConfigController>(config);
    context.BindWithImplementation<IVellUtils>(utils);
    context.BindWithImplementation<AdsManager>(ads);
    context.BindWithImplementation<VellZendesk>(
        Make<VellZendeskWrapper>(app, groups, config, utils, profile));
    context.Bind<profile::ExtendedParams>(params);
    context.Bind<DeeplinkManager>(Make<DeeplinkManager>(app, ads));
    context.Bind<UserProfileManager>(profile);

    AddCallback<IVellAbController>(
        [this](IVellAbController&) { core::RoutineRunner::StartCor(CreateOtherObjects()); });
    AddCallback<ads::GameAdsManager>(
        [](ads::GameAdsManager& manager) { manager.SetSafeAreaBannerEnabled(true); });
}

/// A step a frame, so that the splash goes on moving.
engine::Routine GameProjectContext::CreateOtherObjects()
{
    HearRequests();
    CreateFirstServices();
    co_await engine::NextFrame();
    TryTo([this] { CreateNetwork(); });
    CreateScreenServices();
    co_await engine::NextFrame();
    CreateGameServices();
    co_await engine::NextFrame();
    for (const bindings::LiveModule& module : bindings::LiveModules())
    {
        TryTo([&] { module.Bind(InternalContext()); });
        co_await engine::NextFrame();
    }
    TryTo(
        [this]
        {
            Make<CrossPromoController>(core::Need<ads::GameAdsManager>(), core::Need<UserProfileManager>(),
                core::Need<IVellUtils>(), core::Need<IVellAppController>());
        });
    TryTo([] { MarkNewInstallation(core::Need<UserProfileManager>()); });
    if (GetHost().State<Options>().SkipsLessons) SkipLessons(core::Need<UserProfileManager>());
    Launch::Current().Finish();
}

/// What the phone may ask for.
void GameProjectContext::HearRequests()
{
    auto& app = core::Need<IVellAppController>();
    m_requests.Listen(app.RemoveUserData(),
        [](const IVellAppController::DataRemoved& onRemoved)
        {
            core::Need<UserProfileManager>().ClearData();
            if (onRemoved) onRemoved();
            platform::Application::Current().Restart();
        });
    m_requests.Listen(app.ContactSupport(), [] { core::Need<VellZendesk>().ShowHelpCenter(); });
}

/// Texts and buttons, which all screens have, and what works without a network.
void GameProjectContext::CreateFirstServices()
{
    auto& utils = core::Need<IVellUtils>();
    TryTo(
        [&]
        {
            utils.SetStatusBar(StatusBarStyle::Dark);
            utils.ShowStatusBar();
        });
    TryTo([this] { Make<VellCrashlytics>(); });
    TryTo(
        [this]
        {
            InternalContext().Bind<ui::UiElementsController>(Make<ui::UiElementsController>(
                ui::LoadUiElementsSettings(), std::make_unique<ui::VellButtonScaleAnimation>()));
        });
    InternalContext().Bind<profile::IStorageInfoProvider>(Make<profile::StorageInfoProvider>(utils));
    TryTo([this] { CreateLocalization(); });
    TryTo([this] { CreateNotifications(); });
}

void GameProjectContext::CreateLocalization()
{
    using namespace localization;

    core::ContextBase& context = InternalContext();
    std::vector<LocalizationLanguage> languages;
    TryTo([&] { languages = LanguageDetector(core::Need<IVellUtils>()).GetLanguages(); });
    auto& controller = context.Own(MakeGameTexts(languages));
    context.Bind<LocalizationControllerBase>(controller);
    context.Bind<core::ILocalizationListener>(Make<LocalizationListener>(controller));

    const auto tellSupport = [&controller]
    { core::Need<VellZendesk>().SetCustomParameter(VellZendesk::GameplayLanguage, controller.GetActual()); };
    tellSupport();
    m_requests.Listen(controller.OnLanguageChange, tellSupport);
}

void GameProjectContext::CreateNotifications()
{
    auto& notifications = Make<NotificationsController>(
        core::Need<IConfigController>(), core::Need<IVellAppController>(), core::Need<IVellUtils>());
    InternalContext().BindWithImplementation<INotificationsController>(notifications);
    AddCallback<UserProfileManager>(
        [this, &notifications](UserProfileManager& profile)
        {
            Make<ProjectNotificationsProvider>(notifications,
                core::ParseJsonFull<ProjectNotificationSettings>(
                    engine::ReadAsset("settings/reminders.json")),
                profile.NotificationSettings);
        });
}

void GameProjectContext::CreateFontsController()
{
    using namespace localization;

    auto* resources = TryGetInstance<net::ResourcesProvider>();
    auto& fonts = Make<SdfFontsController>(core::Need<LocalizationControllerBase>(), LoadFontSettings(),
        resources ? &Make<KavsFontBundles>(*resources) : nullptr);
    fonts.Initialize();
    InternalContext().Bind<SdfFontsControllerBase>(fonts);
}

void GameProjectContext::CreateNetwork()
{
    auto& app = core::Need<IVellAppController>();
    auto& config = core::Need<IConfigController>();
    core::ContextBase& context = InternalContext();
    auto& network = Make<net::VNetwork>(app, config);
    context.Bind<net::VNetwork>(network);
    context.Bind<net::ResourcesProvider>(
        Make<net::ResourcesProvider>(config, net::KAVSServerLink{net::ServiceLinks::Find("kavs")},
            std::make_unique<net::DefaultRequestsHeadersProvider>(
                app, TryGetInstance<core::ILocalizationListener>()),
            network));
}

void GameProjectContext::CreateScreenServices()
{
    TryTo(
        [this]
        {
            Make<themes::ThemeManager>(core::Need<persistence::IDataProvider>(), themes::LoadThemes(),
                GetHost().State<Options>().Theme);
        });
    TryTo([this] { CreateFontsController(); });

    auto& profile = core::Need<UserProfileManager>();
    auto& app = core::Need<IVellAppController>();
    core::ContextBase& context = InternalContext();
    TryTo(
        [&]
        {
            auto& metrics = Make<VellMetrics>();
            context.BindWithImplementation<IVellMetrics>(metrics);
            auto& controller = Make<analytics::MetricController>(metrics);
            context.Bind<analytics::MetricController>(controller);
            controller.RegisterMetrics();
        });
    Make<ScreenSleepTimeoutController>(profile);
    context.BindWithImplementation<game::IVibrationController>(
        Make<ads::ProjectVibrationController>(profile));
    TryTo(
        [&]
        {
            auto& sleep =
                *engine::MakeFromTemplate("shell/sleep_controller", Owner()).Find<SleepController>();
            sleep.Init(core::Need<IConfigController>(), app, profile);
            context.Bind<SleepController>(sleep);
        });
    TryTo(
        [&]
        {
            sound::PlaybackController::AddSettings(sound::LoadGameSounds());
            if (!profile.GameSettings.IsSoundsEnabled)
                sound::PlaybackController::AddSoundMuteReason("settings");
        });
    context.Bind<WindowsManagersResolver>(Make<WindowsManagersResolver>(core::Need<IVellUtils>(), app));
}

void GameProjectContext::CreateGameServices()
{
    auto& profile = core::Need<UserProfileManager>();
    auto& ads = core::Need<ads::GameAdsManager>();
    auto& gameMode = Make<game::GameModeController>(
        profile,
        [&ads](const std::string& placement, std::function<void()> onDone)
        { ads.ShowInterstitialBefore(placement, std::move(onDone)); },
        OpenWinWindow);
    InternalContext().Bind<game::GameModeController>(gameMode);
    InternalContext().Bind<analytics::AnalyticsController>(Make<analytics::AnalyticsController>(
        profile, core::Need<IVellAppController>(), gameMode, core::Need<profile::ExtendedParams>()));
    TryTo(
        [this]
        {
            if (auto* resources = TryGetInstance<net::ResourcesProvider>())
                InternalContext().Bind<game::GameConfigManager>(
                    Make<game::GameConfigManager>(core::Need<profile::ExtendedParams>(), *resources));
        });
}

} // namespace shell

template struct engine::Registered<shell::GameProjectContext>;
