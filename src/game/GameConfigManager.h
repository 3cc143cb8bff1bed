#pragma once

#include "game/cube/CubeConfig.h"
#include "net/kavs/ResourcesProvider.h"
#include "profile/ExtendedParams.h"
#include "profile/GameException.h"

namespace game
{

/// What the maker may change about the game at any time. Without a cube part it is of no use.
struct GameConfig
{
    std::optional<game::CubeConfig> CubeConfig;

    bool IsValid() const { return CubeConfig && CubeConfig->IsValid(); }

    static constexpr std::uint16_t ContainerId = 1;
    static constexpr std::uint8_t ClassId = 1;
    using Fields = std::tuple<persistence::Field<1, &GameConfig::CubeConfig>>;
};

/// Fetches the game's configuration once in a run. The first one that is applied stays: the one that has come
/// by the first game, or the default.
class GameConfigManager
{
public:
    GameConfigManager(const profile::ExtendedParams& params, net::ResourcesProvider& resourcesProvider);

    /// Applies the default when there is none yet.
    const CubeConfig& Cube();
    // For the games from now on, also in place of what is still to come.
    void UseConfig(const GameConfig& config) { m_applied = config.CubeConfig.value_or(CubeConfig()); }
    void UseDefaultConfig() { m_applied.emplace(); }

private:
    void ApplyRemoteConfig(const platform::Bytes& bytes);
    void Report(profile::GameExceptionReasonType reason, std::string message = {}) const;

    net::ResourcesProvider& m_resourcesProvider;
    std::string m_gameConfigId;
    std::optional<CubeConfig> m_applied;
};

} // namespace game
