#include "modules/common/PackageThemes.h"

#include "core/bundles/BundleText.h"

#include <nlohmann/json.hpp>

namespace modules::common
{

std::optional<PackageThemes> PackageThemes::Load(core::ContentBundle& bundle, std::string_view name)
{
    const auto read = [&](const std::string& text)
    {
        std::vector<themes::ThemeSetting> settings;
        const auto list = nlohmann::ordered_json::parse(text);
        for (const auto& [theme, setting] : list.items())
        {
            auto loaded = themes::LoadThemeSetting(bundle, setting.get_ref<const std::string&>());
            if (!loaded) throw std::runtime_error(fmt::format("There is no {}", setting.dump()));
            loaded->SettingName = theme;
            settings.push_back(std::move(*loaded));
        }
        return PackageThemes(std::move(settings));
    };
    return core::ReadBundleText(bundle, name, read);
}

const themes::ThemeSetting* PackageThemes::ForTheme(std::string_view themeName) const
{
    const auto found = std::ranges::find(m_settings, themeName, &themes::ThemeSetting::SettingName);
    if (found != m_settings.end()) return &*found;
    return m_settings.empty() ? nullptr : &m_settings.front();
}

} // namespace modules::common
