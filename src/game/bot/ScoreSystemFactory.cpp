#include "game/bot/ScoreSystemFactory.h"

#include "engine/Log.h"
#include "game/bot/BotScoreSystemNew.h"
#include "game/bot/BotScoreSystemTrained.h"

namespace game
{

namespace
{

std::string_view NetworkOf(BotVersions version)
{
    switch (version)
    {
    case BotVersions::AI:
        return "networks/plain";
    case BotVersions::AISmartDicePips8:
        return "networks/smart_dice_8";
    case BotVersions::AISmartDicePips16:
        return "networks/smart_dice_16";
    default:
        return {};
    }
}

} // namespace

ScoreSystemFactory::ScoreSystemFactory(BotVersions version, ReadFile readAsset)
    : m_version(version), m_readAsset(std::move(readAsset))
{
}

std::unique_ptr<IBotScoreSystem> ScoreSystemFactory::Create()
{
    return Create(m_version);
}

std::unique_ptr<IBotScoreSystem> ScoreSystemFactory::CreateForAutocomplete()
{
    return Create(NetworkOf(m_version).empty() ? m_version : BotVersions::AI);
}

std::unique_ptr<IBotScoreSystem> ScoreSystemFactory::Create(BotVersions version)
{
    const std::string_view name = NetworkOf(version);
    if (name.empty()) return std::make_unique<BotScoreSystemNew>();

    try
    {
        auto& network = m_networks[version];
        if (!network) network = BotAIData::Read(m_readAsset(name));
        return std::make_unique<BotScoreSystemTrained>(*network);
    }
    catch (const std::exception&)
    {
        engine::LogCurrentException(fmt::format("The computer plays without the network {}", name));
        return std::make_unique<BotScoreSystemNew>();
    }
}

} // namespace game
