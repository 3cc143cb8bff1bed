#pragma once

#include "engine/Component.h"
#include "engine/Placement.h"

#include <vector>

namespace modules::daily_challenge
{

/// Where the calendar's parts stand in its window. Upright they have the places of the device's own drawing,
/// and turned those of the phone's, as large as the window is high.
class DailyChallengeCalendarPlaces final : public engine::Component, public engine::ISizeChanged
{
public:
    static void Describe(auto& type)
    {
        type("Upright", &DailyChallengeCalendarPlaces::m_upright);
        type("Turned", &DailyChallengeCalendarPlaces::m_turned);
        type("AtSheet", &DailyChallengeCalendarPlaces::m_atSheet);
        type("PlayButton", &DailyChallengeCalendarPlaces::m_playButton);
    }

    /// A sheet of a month, or what belongs to it, in anything as large as the window.
    void PutSheet(engine::Object& sheet) const;

    void OnSizeChanged() override;

protected:
    void OnCreated() override { OnSizeChanged(); }

private:
    const engine::Object& Drawing() const;
    /// How much larger the drawing is shown.
    float Scale() const;
    engine::Rect PlaceOf(const char* part) const;

    /// Both have a place for the sheet and one for the button.
    engine::ObjectRef<engine::Object> m_upright;
    engine::ObjectRef<engine::Object> m_turned;
    std::vector<engine::ObjectRef<engine::Object>> m_atSheet;
    engine::ObjectRef<engine::Object> m_playButton;
};

} // namespace modules::daily_challenge
