#include "modules/events_core/SubControllerLocalization.h"

#include "localization/LocalizationController.h"

#include <fmt/format.h>

namespace modules::events_core
{

using localization::LocalizationControllerBase;

std::string SubControllerLocalization::GetProviderName(const EventKey& event)
{
    return fmt::format("um_events_{}_{}", event.EventType, event.EventId);
}

std::string SubControllerLocalization::GetTranslation(
    std::string_view key, const EventKey& event, bool useGeneralAsFallback) const
{
    const auto* controller = LocalizationControllerBase::Instance();
    if (!controller) return {};

    using localization::Fallback;
    return controller->GetValueByKey(
        key, GetProviderName(event), useGeneralAsFallback ? Fallback::MainTexts : Fallback::None);
}

bool SubControllerLocalization::TryAddLocalizationEvent(
    const EventKey& event, const std::string& part, localization::LocalizationFiles files, int priority) const
{
    auto* controller = LocalizationControllerBase::Instance();
    if (!controller) return false;

    auto provider = std::make_unique<localization::AdditionalLocalizationTextFileProvider>(
        GetProviderName(event), part, std::move(files), priority);
    provider->Initialize(controller->GetActual());
    return controller->TryAddAdditionalProvider(std::move(provider));
}

void SubControllerLocalization::RemoveLocalizationEvent(const EventKey& event, const std::string& part) const
{
    auto* controller = LocalizationControllerBase::Instance();
    if (!controller) return;

    if (part.empty())
        controller->TryRemoveProvider(GetProviderName(event));
    else
        controller->TryRemoveProvider(GetProviderName(event), part);
}

} // namespace modules::events_core
