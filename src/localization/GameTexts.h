#pragma once

#include "localization/LocalizationController.h"
#include "localization/LocalizationTextFileProvider.h"

namespace localization
{

/// The game's own texts, in the first of these languages that they are there for.
inline std::unique_ptr<LocalizationController> MakeGameTexts(
    const std::vector<LocalizationLanguage>& languages)
{
    auto provider = std::make_unique<LocalizationTextFileProvider>(
        LoadGameLanguages(), LoadCultures(), LoadFontSettings());
    provider->Initialize(languages);
    auto controller = std::make_unique<LocalizationController>(std::move(provider));
    controller->Initialize();
    return controller;
}

} // namespace localization
