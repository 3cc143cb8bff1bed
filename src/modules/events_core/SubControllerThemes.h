#pragma once

#include "modules/events_core/EventPlay.h"
#include "modules/events_core/EventThemesProvider.h"

namespace modules::events_core
{

/// Who is asked when an event, or its part, doesn't know a key.
struct ThemeFallbacks
{
    bool Game = true;
    bool Relatives = true; ///< of the event all its parts, of a part the event
};

/// The looks of all events, each in the theme that the game has at the moment.
class SubControllerThemes
{
public:
    /// A part of an event, such as one of its packages; none is the event itself.
    using Part = std::optional<std::uint32_t>;

    /// In the place of an earlier one.
    void AddThemesProvider(const EventKey& event, Part part, EventThemesProvider provider);
    /// The event itself goes with all its parts.
    void RemoveThemesProvider(const EventKey& event, Part part = {});

    std::optional<engine::Colour> GetColor(
        const EventKey& event, std::string_view key, Part part = {}, ThemeFallbacks fallbacks = {}) const;
    std::optional<themes::ThemeSprite> GetSprite(
        const EventKey& event, std::string_view key, Part part = {}, ThemeFallbacks fallbacks = {}) const;
    std::optional<bool> GetState(
        const EventKey& event, std::string_view key, Part part = {}, ThemeFallbacks fallbacks = {}) const;

private:
    struct Entry
    {
        EventKey Event;
        SubControllerThemes::Part Part;
        EventThemesProvider Provider;
    };

    /// `get` asks a theme setting.
    template <class Get>
    auto Find(const EventKey& event, Part part, ThemeFallbacks fallbacks, Get get) const;

    std::vector<Entry> m_entries; ///< in the order in which they came
};

} // namespace modules::events_core
