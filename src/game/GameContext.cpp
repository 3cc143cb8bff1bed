#include "game/GameContext.h"

#include "game/BoardDataUtils.h"
#include "profile/LevelSettings.h"

namespace game
{

GameContext::GameContext(const GameServices& services, engine::Component& scene, GameModeType mode,
    const DefaultGameData& data, TableViews& views)
    : GameServices(services), Scene(scene), Mode(mode), Data(data), Views(views), Board(views.Board),
      Rules(Profile)
{
    if (mode == GameModeType::Tutorial) return; // each lesson brings a board, and none is kept

    auto& level = Profile.LevelSettings;
    if (!level.HasProgress()) level.SetBoardData(BoardDataUtils::Create(data.LevelId));
    Board.Init(level.BoardData());
}

} // namespace game
