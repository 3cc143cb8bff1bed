#pragma once

#include "modules/common/PackageThemes.h"
#include "themes/ThemeManager.h"

namespace modules::liveops
{

/// Lends the game the colours and pictures of the current event. What its screens show goes before what its
/// banner shows.
class LiveOpsThemeProvider final : public themes::IThemeProvider
{
public:
    LiveOpsThemeProvider() { themes::ThemeManager::RegisterThemeProvider(*this); }
    ~LiveOpsThemeProvider() override { themes::ThemeManager::UnregisterThemeProvider(*this); }
    LiveOpsThemeProvider(const LiveOpsThemeProvider&) = delete;
    LiveOpsThemeProvider& operator=(const LiveOpsThemeProvider&) = delete;

    void SetBannerSettings(std::optional<common::PackageThemes> themes) { m_banner = std::move(themes); }
    void SetEventSettings(std::optional<common::PackageThemes> themes) { m_event = std::move(themes); }

    std::optional<engine::Colour> GetColor(std::string_view key) const override;
    std::optional<themes::ThemeSprite> GetSprite(std::string_view key) const override;
    std::optional<bool> GetState(std::string_view key) const override;
    void ThemeChanged(const std::string&) override {} // it is asked anew each time

private:
    auto Find(auto get) const;

    std::optional<common::PackageThemes> m_event;
    std::optional<common::PackageThemes> m_banner;
};

// Colours of the current event, for the game's own windows. None without an event that has them.

std::optional<std::pair<engine::Colour, engine::Colour>> TryGetEventGradientColor();
std::optional<engine::Colour> TryGetWinScreenShadowColor();

} // namespace modules::liveops
