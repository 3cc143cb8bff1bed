#pragma once

#include "localization/LocalizationTextFileProviderBase.h"

namespace localization
{

/// Texts that a module or an event brings along. Its language follows the game's, as far as its files do.
class AdditionalLocalizationTextFileProvider final : public LocalizationTextFileProviderBase
{
public:
    /// `type` names the module or event, `name` this part of its texts. Those of a higher priority are asked
    /// first.
    AdditionalLocalizationTextFileProvider(
        std::string type, std::string name, LocalizationFiles files, int priority)
        : LocalizationTextFileProviderBase(std::move(files)), m_type(std::move(type)),
          m_name(std::move(name)), m_priority(priority)
    {
    }

    const std::string& ProviderName() const { return m_type; }
    const std::string& InternalName() const { return m_name; }
    int ProviderPriority() const { return m_priority; }

    /// Chooses the first language, before anybody asks for texts. Later calls do nothing.
    void Initialize(const std::string& actualCode)
    {
        if (GetActualCode().empty()) ParseLanguageCodes({actualCode});
    }

private:
    const std::string m_type;
    const std::string m_name;
    const int m_priority;
};

} // namespace localization
