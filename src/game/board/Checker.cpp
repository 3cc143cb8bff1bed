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
    SoundType OnTheWay = SoundType::None;
    SoundType Arrival = SoundType::None;
};

Sounds SoundsOf(bool isFromBar, CheckerLocation target, bool isOwnedByUser)
{
    if (isFromBar) return {.Arrival = SoundType::GameRemoveCheckerFromBar};

    switch (target)
    {
    case CheckerLocation::Bar:
        if (isOwnedByUser) return {.OnTheWay = SoundType::GameMoveChecker};
        return {.Arrival = SoundType::GameBeatChecker};
    case CheckerLocation::Home:
        return {.Arrival = SoundType::GameRemoveCheckerFromBoard};
    case CheckerLocation::Station:
        return {.OnTheWay = SoundType::GameMoveChecker};
    }
    return {};
}

/// How far into the sound of a move the checker is put down, in seconds.
constexpr float KnockOfMove = 0.085f;

void Play(SoundType type, float delay = 0)
{
    if (type != SoundType::None) sound::PlaybackController::PlaySound(type, delay);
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
    {
        View.MoveToPosition(place, std::move(onFinish), motion);
        return;
    }

    const Sounds sounds = SoundsOf(isFromBar, holder.Location(), IsOwnedByUser);
    const float seconds = View.MoveToPosition(
        place,
        [arrival = sounds.Arrival, onFinish = std::move(onFinish)]
        {
            Play(arrival);
            onFinish();
        },
        motion);
    Play(sounds.OnTheWay, std::max(0.f, seconds - KnockOfMove));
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
