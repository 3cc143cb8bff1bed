#pragma once

#include "core/ILocalizationListener.h"
#include "localization/LocalizationController.h"

namespace localization
{

/// Tells windows of the language of a controller.
class LocalizationListener final : public core::ILocalizationListener
{
public:
    explicit LocalizationListener(LocalizationControllerBase& controller)
        : m_controller(controller), m_languageChange(controller.OnLanguageChange.Subscribe(
                                        [this] { m_changed.Raise(GetLanguageCode()); }))
    {
    }

    engine::EventSource<const std::string&>& LocalizationChanged() override { return m_changed; }
    std::string GetLanguageCode() const override { return m_controller.GetActual(); }
    std::string GetDefaultLanguageCode() const override { return m_controller.GetDefault(); }
    bool IsArabic() const override { return m_controller.IsArabic(); }

private:
    const LocalizationControllerBase& m_controller;
    engine::Event<LocalizationListener, const std::string&> m_changed;
    engine::Subscription m_languageChange;
};

} // namespace localization
