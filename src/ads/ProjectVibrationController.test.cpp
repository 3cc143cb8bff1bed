#include "ads/ProjectVibrationController.h"

#include "profile/GameSettings.h"
#include "run/MenuRun.h"

namespace ads
{

TEST_CASE("ProjectVibrationController: pulses for who wants them and plays themselves")
{
    using enum game::HapticVibrationType;

    run::MenuRun game;
    auto& vibration = game.Get<ProjectVibrationController>();
    const auto pulses = [&]
    {
        return std::ranges::count_if(
            game.Log(), [](const std::string& line) { return line.starts_with("Haptics.Play"); });
    };
    vibration.VibrateHaptic(Medium);
    vibration.VibrateHaptic(DoubleSuccess);
    game.Run(0.5);
    CHECK(pulses() == 0);

    game.Profile().GameSettings.IsVibrationsEnabled = true;
    vibration.SetIsAutocomplete(true);
    vibration.VibrateHaptic(Medium);
    CHECK(pulses() == 0);

    vibration.SetIsAutocomplete(false);
    vibration.VibrateHaptic(Medium);
    CHECK(game.HasLogged("Haptics.Play(Medium)"));
    vibration.VibrateHaptic(DoubleSuccess);
    game.Run(0.1);
    vibration.VibrateHaptic(DoubleSuccess);
    game.Run(0.2);
    CHECK(pulses() == 3);
    game.Run(0.1);
    CHECK(pulses() == 4);
}

} // namespace ads
