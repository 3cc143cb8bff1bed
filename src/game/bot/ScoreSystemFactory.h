#pragma once

#include "engine/Assets.h"
#include "game/bot/BotAIData.h"
#include "game/bot/BotVersions.h"
#include "game/bot/IBotScoreSystem.h"

#include <functional>
#include <map>

namespace game
{

/// Makes what scores the boards of the computer that the configuration asks for. A network that can't be read
/// is reported and replaced by the heuristic. The factory outlives what it makes.
class ScoreSystemFactory
{
public:
    using ReadFile = std::function<std::string(std::string_view name)>;

    explicit ScoreSystemFactory(BotVersions version, ReadFile readAsset = engine::ReadAsset);

    std::unique_ptr<IBotScoreSystem> Create();
    /// For both sides while the computer plays the user's moves too.
    std::unique_ptr<IBotScoreSystem> CreateForAutocomplete();

private:
    std::unique_ptr<IBotScoreSystem> Create(BotVersions version);

    BotVersions m_version;
    ReadFile m_readAsset;
    std::map<BotVersions, std::unique_ptr<BotAIData>> m_networks; // read so far
};

} // namespace game
