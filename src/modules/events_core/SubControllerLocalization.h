#pragma once

#include "localization/LocalizationFile.h"
#include "modules/events_core/EventPlay.h"

namespace modules::events_core
{

/// The texts that events bring along.
class SubControllerLocalization
{
public:
    /// What the game knows an event's texts by.
    static std::string GetProviderName(const EventKey& event);

    /// One of the event's own texts, else the game's own when `useGeneralAsFallback` is set. Empty when
    /// nobody has it.
    std::string GetTranslation(
        std::string_view key, const EventKey& event, bool useGeneralAsFallback = true) const;

    /// An event may bring several parts. False when the part is there already, or has no language.
    bool TryAddLocalizationEvent(const EventKey& event, const std::string& part,
        localization::LocalizationFiles files, int priority = 0) const;
    /// All parts when none is named.
    void RemoveLocalizationEvent(const EventKey& event, const std::string& part = {}) const;
};

} // namespace modules::events_core
