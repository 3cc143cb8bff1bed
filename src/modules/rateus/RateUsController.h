#pragma once

#include "modules/rateus/NativeRateUsProvider.h"
#include "modules/rateus/RateUsLogicController.h"
#include "modules/rateus/RateUsTexts.h"
#include "native_bridge/VellZendesk.h"
#include "sound/PlaybackController.h"
#include "ui/windows/UiSceneSettings.h"
#include "ui/windows/WindowsManager.h"

namespace modules::rateus
{

/// Where the module opens its windows.
class IRateUsUiAdapter
{
public:
    virtual ~IRateUsUiAdapter() = default;
    /// Null when nothing can be opened.
    virtual ui::WindowsManager* WindowsManager() const = 0;
};

class RateUsController;

/// What its windows are opened with.
struct RateUsWindowSettings
{
    RateUsController* Controller = nullptr;
    RatePlacement Placement = RatePlacement::core;
    RateUsNoButtonMode NoButtonMode = RateUsNoButtonMode::Default;
};

/// Asks the player how we are doing, when it is time: by the phone's dialog or by windows of its own.
class RateUsController
{
public:
    RateUsController(native_bridge::IConfigController& config, native_bridge::IVellUtils& utils,
        native_bridge::VellZendesk& zendesk, persistence::LocalStorage& storage,
        persistence::IDataProvider& values, net::ResourcesProvider& resources, IRateUsUiAdapter& ui);
    ~RateUsController();
    RateUsController(const RateUsController&) = delete;
    RateUsController& operator=(const RateUsController&) = delete;

    RateUsLogicController Logic;
    RateUsAnalytics Analytics;
    RateUsTexts Texts;

    /// True when the question was due.
    bool ShowRateDialog(RatePlacement placement);
    /// Whatever has been counted.
    bool ShowRateDialogForced(RatePlacement placement);
    /// For a game that has counted by itself so far.
    void MigrateFromCustomRate(const RateUsMigrationData& data) { Logic.MigrateFromCustomRate(data); }
    /// One of its windows is open.
    bool IsAsking() const;

    // For the windows.

    void OpenFeedbackWindow();
    native_bridge::VellZendesk& Zendesk() { return m_zendesk; }
    /// The phone's own dialog, a moment later.
    void ShowNativeDialog();
    void OpenAppInPlayStore();
    void SendAction(RateType type, RatePlacement placement, RateAction action)
    {
        Analytics.SendAction(Logic.SuccessCounter(), type, placement, action);
    }

private:
    void Show(const RateUsConfig& config, RatePlacement placement, RateReason reason);
    RateType TypeOf(RateUsMode mode) const;
    template <class Window>
    void Open(const RateUsWindowSettings& settings);

    native_bridge::VellZendesk& m_zendesk;
    IRateUsUiAdapter& m_ui;
    const std::shared_ptr<const sound::SoundEngineSettings> m_sounds;
    std::unique_ptr<INativeRateUsProvider> m_rateUsProvider = std::make_unique<NativeRateUsProviderAndroid>();
};

/// The templates of its windows.
std::shared_ptr<ui::UiSceneSettingsBase> RateUsSceneSettings();

} // namespace modules::rateus
