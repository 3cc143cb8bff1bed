#include "game/board/CheckerHolder.h"

#include "game/TableWithoutPictures.h"
#include "sound/PlaybackController.h"
#include "sound/TestSounds.h"

namespace game
{

TEST_CASE("Checker: a hit is heard when it arrives, a move so that its end is")
{
    sound::TestRoom room;
    const auto model = [](sound::SoundType type) {
        return sound::SoundModel{std::string(sound::SoundId(type).Text), 0, {sound::TestClip(0.1f, 5)}};
    };
    const auto hit = sound::SoundType::GameBeatChecker, move = sound::SoundType::GameMoveChecker;
    sound::PlaybackController::AddSettings(std::make_shared<sound::SoundEngineSettings>(
        sound::SoundEngineSettings{{model(hit), model(move)}, {}, 127}));
    const auto heard = [&]
    {
        return std::pair(sound::PlaybackController::GetPlayingSounds(hit),
            sound::PlaybackController::GetPlayingSounds(move));
    };

    TableWithoutPictures table;
    Checker checker{table.Board.Checker(OwnerTypes::Black, 0), OwnerTypes::Black};
    Bar bar(OwnerTypes::Black, table.Board.Bar(OwnerTypes::Black));
    Station station(5, table.Board.Station(5));
    checker.MoveTo(station, {}, Motion::Animated, MoveSound::Played, [] {});
    CHECK(heard() == std::pair(0, 1));
    room.Test.Run(0.1);
    checker.MoveTo(bar, {}, Motion::Animated, MoveSound::Played, [] {});
    CHECK(heard() == std::pair(0, 1));
    room.Test.Run(0.1);
    CHECK(heard() == std::pair(1, 1));
}

} // namespace game
