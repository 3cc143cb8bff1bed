#include "game/BotConfig.h"

#include <doctest/doctest.h>

namespace game
{

TEST_CASE("BotConfig: settings that no game could follow are refused")
{
    CHECK(AdaptiveBotConfig().IsValid());
    const AdaptiveBotConfig refused[] = {
        {0, 40, 70, 0}, {2, 70, 40, 0}, {2, -1, 70, 0}, {2, 40, 101, 0}, {2, 40, 70, 3}};
    for (const AdaptiveBotConfig& config : refused)
        CHECK_FALSE(config.IsValid());

    CHECK(ManualBotConfig().IsValid());
    for (const ManualBotConfig& config :
        {ManualBotConfig{{}}, ManualBotConfig{{2}}, ManualBotConfig{{0, 10}}, ManualBotConfig{{2, 101}}})
        CHECK_FALSE(config.IsValid());
}

} // namespace game
