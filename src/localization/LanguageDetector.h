#pragma once

#include "localization/LocalizationLanguage.h"
#include "native_bridge/IVellUtils.h"

namespace localization
{

/// What the player understands, in the player's order, as the device tells.
class LanguageDetector
{
public:
    explicit LanguageDetector(const native_bridge::IVellUtils& utils) : m_utils(utils) {}

    std::vector<LocalizationLanguage> GetLanguages() const;
    /// Each language by its script, by its country and alone: "zh_Hans", "zh_CN", "zh".
    std::vector<std::string> GetLocalizationCodes() const;

private:
    const native_bridge::IVellUtils& m_utils;
};

} // namespace localization
