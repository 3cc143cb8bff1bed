#include "modules/holidays/FieldSettings.h"

#include "engine/Strings.h"
#include "modules/holidays/Faults.h"

#include <fmt/format.h>

namespace modules::holidays
{

engine::Colour HolidayItemSettings::Tint() const
{
    return engine::TryParseColour(Color).value_or(engine::Colour{1, 1, 1, 1});
}

persistence::Outcome HolidayItemSettings::IsDataValid() const
{
    std::string faults;
    if (Id.empty()) faults += "id_";
    if (Sprite.empty()) faults += "sprite_";
    if (Position.X < 0) faults += "pos_x_";
    if (Position.Y < 0) faults += "pos_y_";
    return OutcomeOf(std::move(faults));
}

engine::Colour HolidayLightingSettings::Tint() const
{
    return engine::TryParseColour(Color).value_or(engine::Colour{1, 1, 1, 1});
}

persistence::Outcome HolidayLightingSettings::IsDataValid() const
{
    return OutcomeOf(Id.empty() ? "id_" : "");
}

bool HolidayFieldSettings::Knows(std::string_view id) const
{
    const auto isMeant = [&](const auto& settings) { return settings.Id == id; };
    return std::ranges::any_of(Items, isMeant) || std::ranges::any_of(Lighting, isMeant);
}

std::string HolidayFieldSettings::ItemFaults() const
{
    if (Items.empty()) return "items_empty,";

    std::string faults;
    for (std::size_t i = 0; i < Items.size(); ++i)
    {
        const HolidayItemSettings& item = Items[i];
        if (const auto valid = item.IsDataValid(); !valid)
        {
            faults += fmt::format("item_{}_{},", i, valid.Error());
            continue;
        }
        for (std::size_t j = i + 1; j < Items.size(); ++j)
            if (Items[j].Id == item.Id) faults += fmt::format("item_{}_same_{}_id,", i, j);
        for (std::size_t j = 0; j < Lighting.size(); ++j)
        {
            if (Lighting[j].Id == item.Id) faults += fmt::format("item_{}_same_lighting_{}_id,", i, j);
            if (Lighting[j].SortingIndex == item.SortingIndex)
                faults += fmt::format("item_{}_same_lighting_{}_sort,", i, j);
        }
    }
    for (std::size_t i = 0; i < Lighting.size(); ++i)
    {
        if (const auto valid = Lighting[i].IsDataValid(); !valid)
        {
            faults += fmt::format("lighting_{}_{},", i, valid.Error());
            continue;
        }
        for (std::size_t j = i + 1; j < Lighting.size(); ++j)
        {
            if (Lighting[j].Id == Lighting[i].Id) faults += fmt::format("lighting_{}_same_{}_id,", i, j);
            if (Lighting[j].SortingIndex == Lighting[i].SortingIndex)
                faults += fmt::format("lighting_{}_same_{}_sort,", i, j);
        }
    }
    return faults;
}

persistence::Outcome HolidayFieldSettings::IsDataValid() const
{
    return OutcomeOf((Background.empty() ? "sprite_center_null," : "") + ItemFaults());
}

} // namespace modules::holidays
