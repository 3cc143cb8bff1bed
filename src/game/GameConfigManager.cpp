#include "game/GameConfigManager.h"

#include "persistence/records/Container.h"

#include <fmt/format.h>

namespace game
{

using Reason = profile::GameExceptionReasonType;

GameConfigManager::GameConfigManager(
    const profile::ExtendedParams& params, net::ResourcesProvider& resourcesProvider)
    : m_resourcesProvider(resourcesProvider), m_gameConfigId(params.GameConfigId())
{
    const auto apply = [this](const platform::Bytes& bytes) { ApplyRemoteConfig(bytes); };
    m_resourcesProvider.GetResourceAsBytesArray(
        m_gameConfigId, apply, [this] { Report(Reason::download_error); }, apply);
}

const CubeConfig& GameConfigManager::Cube()
{
    if (!m_applied) UseDefaultConfig();
    return *m_applied;
}

void GameConfigManager::ApplyRemoteConfig(const platform::Bytes& bytes)
{
    if (m_applied) return;

    GameConfig config;
    const auto read = persistence::DeserializeContainer(bytes, config);
    if (read && config.IsValid()) return UseConfig(config);

    if (read)
        Report(Reason::invalid_value, "config is invalid or null");
    else
        Report(Reason::parse_error, fmt::format("failed to deserialize config, exception: {}", read.Error()));
    m_resourcesProvider.InvalidateResource(m_gameConfigId);
    UseDefaultConfig();
}

void GameConfigManager::Report(Reason reason, std::string message) const
{
    profile::SendGameException(
        {profile::GameExceptionModuleType::game, "config", reason, m_gameConfigId, std::move(message)});
}

} // namespace game
