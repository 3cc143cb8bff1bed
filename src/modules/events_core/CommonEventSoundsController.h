#pragma once

#include "sound/SoundEngineSettings.h"

#include <map>

namespace modules::events_core
{

/// Sounds that events bring along. The event's number is added to their names, "tap_12", and that of a part
/// of it, "tap_12_3", so that two events can play at once.
class CommonEventSoundsController
{
public:
    explicit CommonEventSoundsController(std::string clickId) : m_clickId(std::move(clickId)) {}
    ~CommonEventSoundsController();
    CommonEventSoundsController(const CommonEventSoundsController&) = delete;
    CommonEventSoundsController& operator=(const CommonEventSoundsController&) = delete;

    /// In the place of earlier ones.
    void AddSettings(std::uint32_t eventId, sound::SoundEngineSettings settings, std::uint32_t part = 0);
    void RemoveSettings(std::uint32_t eventId, std::uint32_t part = 0);
    void SoundClick() const;

private:
    std::map<std::pair<std::uint32_t, std::uint32_t>, std::shared_ptr<const sound::SoundEngineSettings>>
        m_settings;
    std::string m_clickId;
};

} // namespace modules::events_core
