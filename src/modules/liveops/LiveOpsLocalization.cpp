#include "modules/liveops/LiveOpsLocalization.h"

#include "engine/EnumNames.h"
#include "localization/CounterText.h"
#include "localization/LocalizationController.h"
#include "localization/TextOf.h"
#include "localization/TimeLeftText.h"

namespace modules::liveops
{

namespace
{

using localization::LocalizationControllerBase;

constexpr const char* LocalizationKey = "liveops";
constexpr const char* LocalizationBanner = "banner";
constexpr const char* LocalizationFull = "full";

void AddTexts(const char* part, const localization::LocalizationFiles& files)
{
    auto* controller = LocalizationControllerBase::Instance();
    if (!controller) return;

    auto provider = std::make_unique<localization::AdditionalLocalizationTextFileProvider>(
        LocalizationKey, part, files, 0);
    provider->Initialize(controller->GetActual());
    controller->TryAddAdditionalProvider(std::move(provider));
    controller->UpdateTextComponents();
}

} // namespace

void LiveOpsLocalization::AddBannerLocalization(const localization::LocalizationFiles& files)
{
    auto* controller = LocalizationControllerBase::Instance();
    if (controller && !controller->HasProvider(LocalizationKey)) AddTexts(LocalizationBanner, files);
}

void LiveOpsLocalization::AddEventLocalization(const localization::LocalizationFiles& files)
{
    RemoveLocalization();
    AddTexts(LocalizationFull, files);
}

void LiveOpsLocalization::RemoveLocalization()
{
    if (auto* controller = LocalizationControllerBase::Instance())
        controller->TryRemoveProvider(LocalizationKey);
}

std::string LiveOpsLocalization::GetTranslation(std::string_view key)
{
    const auto* controller = LocalizationControllerBase::Instance();
    return controller ? controller->GetValueByKey(key, LocalizationKey, localization::Fallback::MainTexts)
                      : std::string();
}

std::string LiveOpsLocalization::GetTranslation(LiveOpsLKeys key)
{
    return GetTranslation(engine::NameOf(key));
}

std::string LiveOpsLocalization::FormatTimer(double seconds)
{
    return localization::TimeLeftText(seconds, "liveops_active_timer", LocalizationKey);
}

std::string LiveOpsLocalization::FormatMapStageLocker(int next, int from)
{
    const std::string mask = GetTranslation(LiveOpsLKeys::liveops_map_stage_mask);
    return localization::FillText(
        mask.empty() ? "{0}/{1}" : mask, {std::to_string(next), std::to_string(from)});
}

std::string LiveOpsLocalization::FormatCounter(int value, bool withPlus)
{
    return localization::CounterText(value, "liveops_counter", 1, withPlus);
}

} // namespace modules::liveops
