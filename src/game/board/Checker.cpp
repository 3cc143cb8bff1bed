#include "game/board/Checker.h"

#include "game/board/CheckerHolder.h"
#include "sound/PlaybackController.h"

namespace game
{

namespace
{

using sound::SoundType;

struct Sounds
{
    SoundType Start = SoundType::None;
    SoundType Arrival = SoundType::None;
};

Sounds SoundsOf(bool isFromBar, CheckerLocation target, bool isOwnedByUser)
{
    if (isFromBar) return {.Arrival = SoundType::GameRemoveCheckerFromBar};

    switch (target)
    {
    case CheckerLocation::Bar:
        if (isOwnedByUser) return {.Start = SoundType::GameMoveChecker};
        return {.Arrival = SoundType::GameBeatChecker};
    case CheckerLocation::Home:
        return {.Arrival = SoundType::GameRemoveCheckerFromBoard};
    case CheckerLocation::Station:
        return {.Start = SoundType::GameMoveChecker};
    }
    return {};
}

void Play(SoundType type)
{
    if (type != SoundType::None) sound::PlaybackController::PlaySound(type);
}

} // namespace

void Checker::MoveTo(CheckerHolder& holder, engine::Vector3 place, Motion motion, MoveSound sound,
    std::function<void()> onFinish)
{
    const bool isFromBar = Holder && Holder->Location() == CheckerLocation::Bar;
    if (isFromBar) static_cast<Bar*>(Holder)->View().ResetCounterPosition();
    Holder = &holder;

    if (motion == Motion::Animated && holder.Location() == CheckerLocation::Bar) motion = Motion::Hit;
    if (motion == Motion::Instant || sound == MoveSound::Silent)
        return View.MoveToPosition(place, std::move(onFinish), motion);

    const Sounds sounds = SoundsOf(isFromBar, holder.Location(), IsOwnedByUser);
    Play(sounds.Start);
    View.MoveToPosition(
        place,
        [arrival = sounds.Arrival, onFinish = std::move(onFinish)]
        {
            Play(arrival);
            onFinish();
        },
        motion);
}

void Checker::Select(bool isBottomStation, bool isSelected)
{
    if (isSelected && Holder && Holder->Location() == CheckerLocation::Bar)
        static_cast<Bar*>(Holder)->View().MoveCounterForSelectedChecker();
    View.Select(isBottomStation, isSelected);
    if (isSelected) Play(SoundType::GameSelectChecker);
}

void Checker::Remove()
{
    Holder = nullptr;
    View.Remove();
}

} // namespace game
