/*
 * Checks the sound entry point from the outside, together with the reading of sound files and the
 * names of sounds. Most cases build a `TestRoom`, add a set of steady-level clips, play by name,
 * let the host's time run and then look at the summed level, the count of playing sounds or the
 * callbacks. As levels add up, 0.3 means that clips of 0.1 and 0.2 are both heard. The room or
 * host comes first in a case, since the controller's state belongs to the current host.
 */
#include "sound/PlaybackController.h"

#include "core/bundles/ContentBundle.h"
#include "core/bundles/PackBundle.h"
#include "sound/TestSounds.h"

namespace sound
{

namespace
{

std::shared_ptr<SoundEngineSettings> PlaybackSet(std::vector<SoundModel> sounds, std::uint8_t priority = 127)
{
    return std::make_shared<SoundEngineSettings>(SoundEngineSettings{std::move(sounds), {}, priority});
}

// Uses the controller from its own destruction, when the host may already be going down. The null
// set is in no list, so removing it must change nothing.
struct PlaybackLastWords final : engine::Component
{
    void OnDestroyed() override
    {
        PlaybackController::PlaySound(SoundType::BtnTap);
        PlaybackController::StopAllSounds();
        PlaybackController::RemoveSettings(nullptr);
    }
};

} // namespace

TEST_CASE("PlaybackController: the set of the highest priority defines a sound")
{
    TestRoom room;
    const auto low = PlaybackSet({{"tap", 0, {TestClip(0.1f, 0.5)}}}, 10);
    const auto high = PlaybackSet({{"tap", 0, {TestClip(0.2f, 0.5)}}}, 200);
    PlaybackController::AddSettings(high);
    // Added after the higher one, so that the result can't come from the order of adding.
    PlaybackController::AddSettings(low);
    // Ignored as a duplicate. Were it kept twice, the single removal below would leave `high` in
    // force.
    PlaybackController::AddSettings(high);
    PlaybackController::PlaySound("tap");
    CHECK(room.LevelAfter(0.1) == 0.2f);

    PlaybackController::RemoveSettings(high);
    PlaybackController::PlaySound("tap");
    CHECK(room.LevelAfter(0.1) == 0.3f); // the first one plays on
    // No set defines the sound now, so the next play does nothing. The two before it have run for
    // at most 0.2 of their 0.5 seconds and still count.
    PlaybackController::RemoveSettings(low);
    PlaybackController::PlaySound("tap");
    CHECK(PlaybackController::GetPlayingSounds("tap") == 2);
}

TEST_CASE("PlaybackController: how many play at once")
{
    struct Case
    {
        float MaxCountSameTime;
        int Playing;
    };
    // A limit of 2.5 gives 3: the third play finds 2 running, which is below 2.5, and the fourth
    // finds 3.
    for (const Case& c : {Case{0, 5}, Case{1, 1}, Case{2, 2}, Case{2.5f, 3}})
    {
        CAPTURE(c.MaxCountSameTime);
        TestRoom room;
        PlaybackController::AddSettings(PlaybackSet({{"tap", c.MaxCountSameTime, {TestClip(0.1f, 0.5)}}}));
        for (int i = 0; i < 5; ++i)
            PlaybackController::PlaySound("tap");
        CHECK(PlaybackController::GetPlayingSounds("tap") == c.Playing);
        // Longer than the clip's 0.5 seconds, so all have ended and even a limit of 1 has room
        // again.
        room.Test.Run(0.6);
        PlaybackController::PlaySound("tap");
        CHECK(PlaybackController::GetPlayingSounds("tap") == 1);
    }
}

TEST_CASE("PlaybackController: which sounds call back, and when")
{
    struct Case
    {
        std::string_view Name;
        float Delay;
        std::uint32_t RepeatTime;
        void (*ThenDo)();
        double Ends; ///< seconds, 0 for never
    };
    // The delay counts towards the end: 2 seconds of waiting and 0.5 of clip make 2.5. A repeat
    // value of 5 still ends after one pass, at 0.5.
    const Case cases[] = {
        {"once", 0, 1, [] {}, 0.5},
        {"the value is no count", 0, 5, [] {}, 0.5},
        {"delayed", 2, 1, [] {}, 2.5},
        {"in a loop", 0, 0, [] {}, 0},
        {"stopped by its name", 0, 1, [] { PlaybackController::StopAllSounds("tap"); }, 0},
        {"stopped with all others", 0, 1, [] { PlaybackController::StopAllSounds(); }, 0},
        {"muted", 0, 1, [] { PlaybackController::AddSoundMuteReason("quiet"); }, 0.5},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        TestRoom room;
        PlaybackController::AddSettings(PlaybackSet({{"tap", 0, {TestClip(0.1f, 0.5)}}}));
        int calls = 0;
        double ended = 0;
        PlaybackController::PlaySound("tap", c.Delay, c.RepeatTime,
            [&]
            {
                ++calls;
                ended = room.Test.Time.Seconds();
            });
        const double began = room.Test.Time.Seconds();
        c.ThenDo();
        // Longer than the latest expected end, 2.5 seconds, so a callback that hasn't come by then
        // counts as never.
        room.Test.Run(4);
        // The comparison gives 1 or 0, so a second call fails the check as much as a missing one.
        CHECK(calls == (c.Ends > 0));
        // doctest scales the tolerance by one plus the value: about 0.15 seconds at 0.5, and 0.35
        // at 2.5.
        if (c.Ends > 0) CHECK(ended - began == doctest::Approx(c.Ends).epsilon(0.1));
    }
}

TEST_CASE("PlaybackController: a sound on the source of a stopped one calls back for itself")
{
    TestRoom room;
    PlaybackController::AddSettings(
        PlaybackSet({{"long", 0, {TestClip(0.1f, 1)}}, {"short", 0, {TestClip(0.1f, 0.2)}}}));
    std::string calls;
    PlaybackController::PlaySound("long", 0, 1, [&] { calls += "long "; });
    room.Test.Run(0.1);
    // Stopped after 0.1 of its 1 second, so its callback is still due. Had it stayed behind on the
    // source, the end of the short sound would add "long " to the text.
    PlaybackController::StopLastSound("long");
    PlaybackController::PlaySound("short", 0, 1, [&] { calls += "short "; });
    room.Test.Run(2);
    CHECK(calls == "short ");
}

TEST_CASE("PlaybackController: muted as long as there is a reason")
{
    TestRoom room;
    PlaybackController::AddSettings(PlaybackSet({{"tap", 0, {TestClip(0.1f, 5)}}}));
    std::string changes;
    const auto changed = PlaybackController::OnSoundMuteChanged().Subscribe(
        [&](bool mute) { changes += mute ? "on " : "off "; });

    PlaybackController::AddSoundMuteReason("settings");
    // The same reason again adds nothing, so removing it once is enough.
    PlaybackController::AddSoundMuteReason("settings");
    PlaybackController::AddSoundMuteReason("advertisement");
    PlaybackController::PlaySound("tap");
    // The sound began under the mute, so this silence shows that a new sound takes over the
    // current state.
    CHECK(room.LevelAfter(0.2) == 0);
    PlaybackController::RemoveSoundMuteReason("settings");
    // A reason that was never added raises no event, and "advertisement" still holds the mute.
    PlaybackController::RemoveSoundMuteReason("unknown");
    CHECK(PlaybackController::SoundMute());
    CHECK_FALSE(PlaybackController::MusicMute());
    PlaybackController::RemoveSoundMuteReason("advertisement");
    // Heard without being played again: it ran on silently, 0.2 of its 5 seconds, while muted.
    CHECK(room.LevelAfter(0.2) == 0.1f);
    // Three additions and three removals make only two events, for the first reason and the last.
    CHECK(changes == "on off ");
}

TEST_CASE("PlaybackController: stopping all sounds leaves the music")
{
    TestRoom room;
    const auto set = PlaybackSet({{"tap", 0, {TestClip(0.1f, 5)}}});
    // Must be there before the set is added, because playlists are looked up in a map that is
    // built at that moment.
    set->Playlists = {{"menu", false, {TestClip(0.2f, 5)}}};
    PlaybackController::AddSettings(set);
    PlaybackController::PlayPlaylist("menu");
    PlaybackController::PlayPlaylist("unknown");
    PlaybackController::PlaySound("tap");
    // 0.2 of music and 0.1 of sound. The unknown playlist hasn't stopped the one that plays.
    CHECK(room.LevelAfter(0.1) == 0.3f);
    PlaybackController::StopAllSounds();
    CHECK(room.LevelAfter(0.1) == 0.2f);
    PlaybackController::AddMusicMuteReason("settings");
    CHECK(room.LevelAfter(0.1) == 0);
    // Unmuted before the stop, so that the silence after it comes from the stop and not from the
    // mute.
    PlaybackController::RemoveMusicMuteReason("settings");
    PlaybackController::StopCurrentMusicPlaylist();
    CHECK(room.LevelAfter(0.1) == 0);
}

TEST_CASE("LoadGameSounds: every sound of the game is there and begins and ends without a click")
{
    engine::TestHost test;
    const auto set = LoadGameSounds();
    PlaybackController::AddSettings(set);
    for (int value = 0; value <= int(SoundType::TrophySound); ++value)
    {
        const auto type = SoundType(value);
        // The values have gaps, such as 3 to 19, where no member has a name. `None` lies beyond
        // the loop's end.
        if (engine::NameOf(type).empty()) continue;
        CAPTURE(engine::NameOf(type));
        PlaybackController::PlaySound(type);
        CHECK(PlaybackController::GetPlayingSounds(type) == 1);
    }
    for (const SoundModel& sound : set->SoundsModels)
    {
        CAPTURE(sound.Id);
        // The other direction: an id in the file that no member bears fails here.
        CHECK(engine::EnumFrom<SoundType>(sound.Id));
        for (const AudioClipModel& clip : sound.AudioClipModels)
        {
            const auto& samples = clip.AudioClip->Samples().LeftAndRight;
            // Left and right alternate, so this is more than 2000 pairs. It also has to stop the
            // case before the lines below read from an empty list.
            REQUIRE(samples.size() > 4000);
            CHECK(std::ranges::max(samples) > 1000);
            // A clip that starts or ends far from zero makes the level jump, which is heard as a
            // click. 100 is little on a 16-bit scale of 32767.
            CHECK(std::abs(samples.front()) < 100);
            CHECK(std::abs(samples.back()) < 100);
        }
    }
}

// doctest runs the body again for each subcase, and the last line runs every time. There is
// nothing to check but that the host's end goes through.
TEST_CASE("PlaybackController: harmless while the program ends")
{
    engine::TestHost test;
    // Here the first call to the controller comes from the component's destruction.
    SUBCASE("never used before") {}
    SUBCASE("playing")
    {
        PlaybackController::AddSettings(LoadGameSounds());
        PlaybackController::PlaySound(SoundType::WindowWin);
    }
    SUBCASE("after the last scene")
    {
        PlaybackController::AddSettings(LoadGameSounds());
        test.Running.Scenes().Persistent().AddChild("Late").Add<PlaybackLastWords>();
    }
    test.Make().Add<PlaybackLastWords>();
}

TEST_CASE("ReadSoundEngineSettings: what a file may set")
{
    const auto set = ReadSoundEngineSettings(R"({"priority": 200,
        "sounds": {"tap": {"atOnce": 2.5, "pitch": [0.9, 1.1], "volume": 0.5, "clips": ["one", "two"]}},
        "playlists": {"menu": {"shuffle": true, "clips": ["three"]}}})",
        [](const std::string& name) { return std::make_shared<engine::AudioClip>(name); });
    CHECK(set->Priority == 200);
    REQUIRE(set->SoundsModels.size() == 1);
    const SoundModel& tap = set->SoundsModels[0];
    CHECK(tap.Id == "tap");
    CHECK(tap.MaxCountSameTime == 2.5f);
    REQUIRE(tap.AudioClipModels.size() == 2);
    // Pitch and volume stand once for the whole entry, so the second clip is checked to have them
    // too.
    CHECK(tap.AudioClipModels[1].MinPitch == 0.9f);
    CHECK(tap.AudioClipModels[1].MaxPitch == 1.1f);
    CHECK(tap.AudioClipModels[1].VolumeFactor == 0.5f);
    REQUIRE(set->Playlists.size() == 1);
    CHECK(set->Playlists[0].Id == "menu");
    CHECK(set->Playlists[0].ShuffleClips);
    CHECK(set->Playlists[0].AudioClipModels.size() == 1);
    // The missing "clips" throws before any clip is looked for, so the empty function is never
    // called.
    CHECK_THROWS(ReadSoundEngineSettings(R"({"sounds": {"tap": {}}})", {}));
}

TEST_CASE("LoadSounds: a bundle's sounds")
{
    engine::TestHost test;
    const auto bundle = core::ContentBundle::OpenBytes(
        core::PackBundle({{"tap.ogg", "tap"}, {"Sounds.json", R"({"sounds": {"Click": {"clips": ["tap"]}}})"},
            {"Wrong.json", R"({"sounds": {"Click": {"clips": ["missing"]}}})"}}));
    const auto sounds = LoadSounds(*bundle, "Sounds");
    REQUIRE(sounds);
    // The same pointer, not merely an equal clip: the set shares the bundle's own.
    CHECK(sounds->SoundsModels.at(0).AudioClipModels.at(0).AudioClip ==
          bundle->Load<std::shared_ptr<const engine::AudioClip>>("tap"));
    CHECK_FALSE(LoadSounds(*bundle, "Missing"));
    // A missing file is no error and leaves no message, while a damaged one leaves exactly one.
    CHECK(test.TakeTexts().empty());
    CHECK_FALSE(LoadSounds(*bundle, "Wrong"));
    CHECK(test.TakeTexts() ==
          std::vector<std::string>{"Wrong in a bundle can't be read: There is no sound missing"});
}

TEST_CASE("SoundType: names")
{
    CHECK(ToStringWithoutMemoryAllocation(SoundType::BtnTap) == "BtnTap");
    CHECK(ToStringWithoutMemoryAllocation(SoundType::TrophySound) == "TrophySound");
    CHECK(ToStringWithoutMemoryAllocation(SoundType::None) == "None");
    CHECK(ToStringWithoutMemoryAllocation(SoundType(33)) == "33");
    // Compares addresses: later calls must return the same stored string.
    CHECK(&ToStringWithoutMemoryAllocation(SoundType::None) ==
          &ToStringWithoutMemoryAllocation(SoundType::None));
    CHECK(engine::EnumFrom<SoundType>("None") == SoundType::None);
}

} // namespace sound
