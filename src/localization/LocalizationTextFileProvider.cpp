#include "localization/LocalizationTextFileProvider.h"

#include "engine/Log.h"
#include "localization/LocalizationReport.h"

#include <fmt/format.h>

namespace localization
{

bool LocalizationTextFileProvider::HasFontForCode(const std::optional<std::string>& code) const
{
    if (code && m_fonts.SelectFontFileMeta(*code)) return true;

    engine::LogWarning(fmt::format(
        "The language {} has no fonts: no set in settings/fonts.json lists it", code.value_or("")));
    ReportException("SdfFontsControllerSettings", native_bridge::HandledExceptionReason::invalid_value,
        "LocalizationSettingsChecker",
        fmt::format("HasFontForCode {} - false. Need to fix settings", code.value_or("")));
    return false;
}

} // namespace localization
