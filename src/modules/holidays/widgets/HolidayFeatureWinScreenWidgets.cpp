#include "modules/holidays/widgets/HolidayFeatureWinScreenWidgets.h"

#include "modules/holidays/HolidayController.h"

namespace modules::holidays
{

namespace
{

/// Not once its end has been told.
bool CanShowWidget(const Holiday& event)
{
    using enum HolidayFlags;
    if (!event.Segment() || event.IsAutoFinishedByTime() || event.Data().IsFinishScreenShown ||
        event.Has(IsWidgetCompleted))
        return false;
    return event.State() == HolidayState::Active || event.Has(IsWin);
}

bool IsSuitableGameMode(const WidgetGameModes& modes, LevelsMode levels, int gameMode)
{
    const auto suitable = modes.find(levels);
    return suitable != modes.end() && std::ranges::find(suitable->second, gameMode) != suitable->second.end();
}

} // namespace

std::vector<events_core::WinScreenWidgetPair> HolidayFeatureWinScreenWidgets::GetWidgets(int gameMode)
{
    const HolidaySettings& settings = m_controller.Settings();
    std::vector<events_core::WinScreenWidgetPair> widgets;
    for (const auto& event : std::vector(m_controller.Processor.Events()))
    {
        if (!CanShowWidget(*event)) continue;

        const LevelsMode levels = event->Packages.Balance().LevelsMode;
        const bool hasProgress = IsSuitableGameMode(settings.ProgressWidgetModes, levels, gameMode);
        const bool hasPromo = IsSuitableGameMode(settings.PromoWidgetModes, levels, gameMode);
        if (!hasProgress && !hasPromo) continue;

        const auto data = event->Packages.GetResourcesData();
        if (!data) continue;

        std::string widget = hasProgress ? data->ProgressWidget : std::string();
        if (widget.empty() && hasPromo) widget = data->PromoWidget;
        if (widget.empty()) continue;

        event->AddSettings(EventPackageType::Resources, data->Settings);
        widgets.push_back({.WidgetTemplate = widget, .Data = event});
    }
    return widgets;
}

} // namespace modules::holidays
