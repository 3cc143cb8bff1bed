#include "run/HeadlessGame.h"
#include "sound/PlaybackController.h"

#include <doctest/doctest.h>

namespace shell
{

TEST_CASE("Gallery: double taps, and taps while something moves, leave every part as it was")
{
    struct Case
    {
        std::string_view Opener, Closer;
    };
    const Case cases[] = {{"PopupButton", "FirstButton"}, {"SheetButton", "DoneButton"},
        {"PagesButton", "NextButton"}, {"EventsButton", "DoneButton"}, {"LoadingButton", "BackButton"},
        {"ActionSheetButton", "Choice"}, {"DifficultyButton", "LaterButton"}};
    for (const engine::Device& device : {engine::Device::Phone(), engine::Device::Tablet()})
    {
        run::HeadlessGame game(Options{.Device = device, .Scene = "Gallery"});
        game.Run(1);
        const engine::Picture rested = game.Shot();
        for (const Case& c : cases)
            for (const double pause : {0.0, 0.1, 0.25, 0.6})
            {
                CAPTURE(device.Name);
                CAPTURE(c.Opener);
                CAPTURE(pause);
                game.Tap(c.Opener);
                game.Run(pause);
                game.Press(engine::Key::Back);
                for (int tap = 1; tap < 10 && game.TopWindow() != "gallery"; ++tap)
                {
                    if (game.IsReady(c.Closer)) game.Tap(c.Closer);
                    if (tap % 2 == 0) game.Run(0.4);
                }
                game.Run(0.5);
                CHECK(game.TopWindow() == "gallery");
                CHECK(game.Shot().Pixels == rested.Pixels);
            }
        CHECK(game.TakeErrors().empty());
    }
}

TEST_CASE("Gallery: taps are heard, until sounds are switched off")
{
    using sound::PlaybackController;
    run::HeadlessGame game(Options{.Scene = "Gallery"});
    game.Run(1);
    const auto taps = [] { return PlaybackController::GetPlayingSounds(sound::SoundType::BtnTap); };
    for (const char* silent : {"OffButton", "MainTab"})
    {
        game.Tap(silent);
        CHECK(taps() == 0);
    }
    for (const char* heard : {"ToastButton", "DailyChallengeTab", "SoundToggle"})
    {
        CAPTURE(std::string_view(heard));
        game.Tap(heard);
        CHECK(taps() == 1);
        game.Run(0.5);
    }
    CHECK(PlaybackController::SoundMute());
    game.Tap("SoundToggle");
    CHECK_FALSE(PlaybackController::SoundMute());
}

} // namespace shell
