/*
 * Checks the mixer by the summed level of what can be heard and by its count of playing sounds.
 * The clips have different levels, so a sum shows which of them are left. The last two cases cover
 * fades whose source has passed to another sound before they end.
 */
#include "sound/BaseMixerController.h"

#include "sound/TestSounds.h"

namespace sound
{

namespace
{

struct MixerRoom : TestRoom
{
    void Play(const std::string& id, float level, double seconds = 10, float fadeIn = 0)
    {
        Mixer.Play(id, TestClip(level, seconds), false, AudioCategory::Sound, 0, 1, {}, fadeIn);
    }

    BaseMixerController& Mixer = Test.Make().Add<BaseMixerController>();
};

} // namespace

TEST_CASE("BaseMixerController: sources are used again")
{
    MixerRoom room;
    for (int i = 0; i < 3; ++i)
        room.Play("tap", 0.1f, 0.1);
    room.Test.Run(0.5);
    CHECK(room.Mixer.GetPlayingSounds("tap") == 0);
    for (int i = 0; i < 3; ++i)
        room.Play("other", 0.1f);
    // Six plays, but the second three took over the sources of the first.
    CHECK(room.Mixer.Owner().FindAll<engine::AudioSource>().size() == 3);
    CHECK(room.LevelAfter(0.1) == 0.3f);
}

TEST_CASE("BaseMixerController: stops by name")
{
    MixerRoom room;
    room.Play("a", 0.1f);
    room.Play("a", 0.2f);
    room.Play("b", 0.4f);
    room.Mixer.StopAll("");
    room.Mixer.StopAll("unknown");
    room.Mixer.StopLast("unknown");
    // Ids that aren't playing change nothing: 0.1 + 0.2 + 0.4 = 0.7.
    CHECK(room.LevelAfter(0.1) == 0.7f);
    room.Mixer.StopLast("a");
    // The later "a" with 0.2 is gone, the one with 0.1 still plays.
    CHECK(room.LevelAfter(0.1) == 0.5f);
    room.Mixer.StopAll("a");
    CHECK(room.LevelAfter(0.1) == 0.4f);
}

TEST_CASE("BaseMixerController: fades run on game time")
{
    MixerRoom room;
    room.Play("a", 0.4f, 10, 1);
    CHECK(room.LevelAfter(0.5) == doctest::Approx(0.2).epsilon(0.1));
    CHECK(room.LevelAfter(1) == 0.4f);

    int calls = 0;
    room.Mixer.StopAll("a", 1, [&] { ++calls; });
    CHECK(room.LevelAfter(0.5) == doctest::Approx(0.2).epsilon(0.1));
    // With game time standing still the fade stays halfway, and the sound still counts as playing.
    room.Test.Running.GameTime().SetScale(0);
    room.Test.Run(3);
    CHECK(room.LevelAfter(1) == doctest::Approx(0.2).epsilon(0.1));
    CHECK(room.Mixer.GetPlayingSounds("a") == 1);
    room.Test.Running.GameTime().SetScale(1);
    // The fade had 0.5 s left.
    CHECK(room.LevelAfter(0.6) == 0);
    CHECK(room.Mixer.GetPlayingSounds("a") == 0);
    CHECK(calls == 1);
}

TEST_CASE("BaseMixerController: a fade-out leaves the next sound on its source alone")
{
    MixerRoom room;
    room.Play("a", 0.1f);
    int calls = 0;
    room.Mixer.StopAll("a", 1, [&] { ++calls; });
    room.Test.Run(0.2);
    room.Mixer.StopAll("a");
    // Gets the source that "a" has just given back, while the fade of "a" still runs.
    room.Play("b", 0.4f);
    // 0.7 s into a fade of 1 s; had it still held the source, "b" would be quieter by now.
    CHECK(room.LevelAfter(0.5) == 0.4f);
    CHECK(calls == 0);
    CHECK(room.LevelAfter(0.5) == 0.4f);
    CHECK(calls == 1); // its time is over all the same
}

TEST_CASE("BaseMixerController: the end of one fade may start a sound on the source of the next")
{
    MixerRoom room;
    room.Play("a", 0.1f);
    room.Play("a", 0.1f);
    int calls = 0;
    // Without a duration the first fade ends inside this call, and its callback releases the
    // second "a" before that one's fade begins.
    room.Mixer.StopAll("a", 0,
        [&]
        {
            // The second fade calls back too, though its sound was already stopped; it must not
            // start more sounds.
            if (++calls > 1) return;
            room.Mixer.StopAll("a");
            room.Play("a", 0.2f);
            room.Play("a", 0.2f);
        });
    CHECK(calls == 2);
    // Both new sounds keep their full level: 0.2 + 0.2.
    CHECK(room.LevelAfter(0.2) == 0.4f);
}

} // namespace sound
