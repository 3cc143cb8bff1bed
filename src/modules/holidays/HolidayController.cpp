#include "modules/holidays/HolidayController.h"

namespace modules::holidays
{

HolidayController::HolidayController(
    native_bridge::IConfigController& configController, HolidaySettings settings)
    : EventTypeControllerBase(Constants::ModuleDirectory), m_configController(configController),
      m_settings(std::move(settings)), Banner(*this), Levels(*this), Ui(*this),
      Sounds(m_settings.OverrideClickSoundId), Processor(*this), m_notifications(*this), m_deepLink(*this),
      m_anyLevels(*this), m_widgets(*this)
{
    BecomeInstance();
}

bool HolidayController::CheckIsEnabled()
{
    return m_configController.GetConfigValue(
               "events_preparation_enabled", m_settings.IsEnabledByDefault ? 1 : 0) == 1;
}

events_core::EventTypeControllerBase::CachedConfig HolidayController::OnInitialize(
    const events_core::EventInitializationData& core)
{
    AddFeature<events_core::IEventTypeFeatureNotifications>(m_notifications);
    AddFeature<events_core::IEventTypeFeatureDeeplink>(m_deepLink);
    AddFeature<events_core::IEventTypeFeatureAnyLevels>(m_anyLevels);
    AddFeature<events_core::IEventTypeFeatureWinScreenWidgets>(m_widgets);
    m_core.emplace(core);
    return Processor.Initialize() ? CachedConfig::Clear : CachedConfig::Keep;
}

} // namespace modules::holidays
