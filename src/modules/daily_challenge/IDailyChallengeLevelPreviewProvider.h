#pragma once

#include "engine/DateTime.h"
#include "engine/draw/Sprite.h"

#include <functional>

namespace modules::daily_challenge
{

/// Pictures of the levels. They may come later, or never; each is in use as long as anybody holds it.
class IDailyChallengeLevelPreviewProvider
{
public:
    virtual ~IDailyChallengeLevelPreviewProvider() = default;

    using Answer = std::function<void(const engine::Sprite&)>;
    virtual void GetCalendarDayLevelPreview(engine::DateTime day, Answer answer) = 0;
    /// Larger: it flies into the calendar.
    virtual void GetWinScreenLevelPreview(engine::DateTime day, Answer answer) = 0;
};

} // namespace modules::daily_challenge
