/*
 * Plays a constant tone through a test host and checks what comes out of it: how long, how loud
 * and how smooth. Time moves only when a test runs frames, and TestEar collects the left channel
 * rendered meanwhile. Each Take empties the ear, so tests call it to drop what they don't want to
 * judge. The last two cases feed damaged files to the decoder.
 */
#include "engine/audio/AudioSource.h"

#include "engine/Assets.h"
#include "engine/TestHost.h"
#include "engine/audio/TestEar.h"

namespace engine
{

namespace
{

/// Half a second at half the full level.
std::shared_ptr<const AudioClip> AudioSourceTone()
{
    // 48000 values are 24000 pairs, which last half a second at 48000 pairs a second; 16384 is
    // half of 32768.
    return std::make_shared<AudioClip>(AudioSamples{std::vector<std::int16_t>(48000, 16384), 48000});
}

struct AudioSourceStage
{
    AudioSourceStage() { Source.SetClip(AudioSourceTone()); }

    /// Seconds until it is over, to a frame.
    double PlayingTime()
    {
        int frames = 0;
        // A loop never ends, so counting stops at 640 frames, which are the 10 seconds expected of
        // the looping case.
        for (; Source.IsPlaying() && frames < 640; ++frames)
            Test.Frames();
        return frames / 64.0;
    }

    // The order matters: the ear subscribes to the host's output, and so is made after the host
    // and destroyed before it.
    TestHost Test;
    TestEar Ear{Test.Running};
    Object& Player = Test.Make();
    AudioSource& Source = Player.Add<AudioSource>();
};

} // namespace

TEST_CASE("AudioSource: how long and how loud")
{
    struct Case
    {
        std::string_view Name;
        void (*Change)(AudioSource&);
        double Seconds;
        float Peak;
    };
    const Case cases[] = {
        {"as the clip is", [](AudioSource&) {}, 0.5, 0.5f},
        {"quieter", [](AudioSource& source) { source.SetVolume(0.5f); }, 0.5, 0.25f},
        {"an octave up", [](AudioSource& source) { source.SetPitch(2); }, 0.25, 0.5f},
        {"muted, it takes its time all the same", [](AudioSource& source) { source.SetMuted(true); }, 0.5, 0},
        {"in a loop", [](AudioSource& source) { source.SetLooping(true); }, 10, 0.5f},
        {"without a clip", [](AudioSource& source) { source.SetClip(nullptr); }, 0, 0},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        AudioSourceStage stage;
        c.Change(stage.Source);
        stage.Source.Play();
        CHECK(stage.PlayingTime() == doctest::Approx(c.Seconds).epsilon(0.05));
        CHECK(stage.Ear.TakePeak() == doctest::Approx(c.Peak).epsilon(0.01));
    }
}

TEST_CASE("AudioSource: a delay runs on real time and counts as playing")
{
    AudioSourceStage stage;
    // Game time stands still from here on, so a delay that followed it would never end.
    stage.Test.Running.GameTime().SetScale(0);
    stage.Source.Play(1);
    CHECK(stage.Source.IsPlaying());
    stage.Test.Run(0.9);
    CHECK(stage.Source.IsPlaying());
    CHECK(stage.Ear.TakePeak() == 0);
    stage.Test.Run(0.2);
    CHECK(stage.Ear.TakePeak() == doctest::Approx(0.5));

    // The first sound is still playing, so this Play fades it out. The 0.2 seconds outlast that
    // fade, and Take drops its rest; Stop then comes 0.8 seconds before the new sound would start.
    stage.Source.Play(1);
    stage.Test.Run(0.2);
    stage.Ear.Take();
    stage.Source.Stop();
    CHECK_FALSE(stage.Source.IsPlaying());
    stage.Test.Run(2);
    CHECK(stage.Ear.TakePeak() == 0);
}

TEST_CASE("AudioSource: falls silent without a click")
{
    AudioSourceStage stage;
    stage.Source.Play();
    stage.Test.Run(0.1);
    stage.Ear.Take();

    SUBCASE("stopped")
    {
        stage.Source.Stop();
    }
    SUBCASE("its object is switched off")
    {
        stage.Player.SetActive(false);
    }
    SUBCASE("its object is destroyed")
    {
        stage.Player.Destroy();
    }
    stage.Test.Run(0.2);
    const auto heard = stage.Ear.Take();
    // The ear was emptied in the middle of the tone, so the first sample is compared with its
    // level, 0.5. A sudden end would show as a step of 0.5.
    float step = std::abs(heard.front() - 0.5f);
    for (std::size_t i = 1; i < heard.size(); ++i)
        step = std::max(step, std::abs(heard[i] - heard[i - 1]));
    CHECK(step < 0.01f);
    CHECK(heard.back() == 0);
}

TEST_CASE("AudioSource: a paused program goes on where it was")
{
    AudioSourceStage stage;
    stage.Test.Frames();
    stage.Source.Play();
    stage.Test.Run(0.25);
    stage.Test.Running.SetPaused(true);
    stage.Test.Run(5);
    CHECK(stage.Source.IsPlaying());
    CHECK(stage.Source.Position() == doctest::Approx(0.25).epsilon(0.05));
    stage.Test.Running.SetPaused(false);
    CHECK(stage.PlayingTime() == doctest::Approx(0.25).epsilon(0.1));
}

TEST_CASE("AudioOutput: a leap of the clock ends what is short")
{
    AudioSourceStage stage;
    stage.Source.Play();
    stage.Test.Time.Advance(30 * 24 * 3600);
    stage.Test.Running.Frame();
    CHECK_FALSE(stage.Source.IsPlaying());
    // Of the 30 days only the last 60 seconds are rendered, and the ear keeps one sample for each
    // pair.
    CHECK(stage.Ear.Take().size() == 60 * 48000);
}

TEST_CASE("AudioClip: a damaged one is over at once")
{
    AudioSourceStage stage;
    stage.Source.SetClip(std::make_shared<AudioClip>("OggS, or so it says"));
    stage.Source.Play();
    CHECK(stage.PlayingTime() < 0.1);
    CHECK(stage.Test.TakeErrors().size() == 1);
}

TEST_CASE("DecodeOgg: a sound that claims to be over in no time isn't decoded for hours")
{
    std::string ogg = ReadAsset("sounds/BtnPlay.ogg");
    // Shows that the untouched file decodes, so that the failure below comes from the changed
    // rate.
    REQUIRE(DecodeOgg(ogg).Rate > 0);
    const std::size_t begin = ogg.find("\1vorbis"), checksum = 22;
    const std::size_t pageEnd = begin + 30;
    // The seven bytes found, four of version and one of channels come before the rate, hence 12.
    // The new rate is far above the 192,000 that DecodeOgg accepts.
    std::ranges::fill_n(&ogg[begin + 12], 4, '\xEE'); // its rate
    std::uint32_t sum = 0;
    // Ogg computes a page's checksum with the checksum's own field set to zero. The sum must match
    // again, or the page would be rejected before its rate is looked at.
    std::ranges::fill_n(&ogg[checksum], 4, '\0');
    for (std::size_t bit = 0; bit < pageEnd * 8; ++bit)
    {
        // Takes the highest bit of each byte first, as Ogg's checksum does.
        const bool isSet = ogg[bit / 8] >> (7 - bit % 8) & 1;
        sum = sum << 1 ^ (isSet != bool(sum >> 31) ? 0x04C11DB7 : 0);
    }
    std::memcpy(&ogg[checksum], &sum, sizeof(sum));
    CHECK_THROWS_WITH(DecodeOgg(ogg), "a damaged sound");
}

} // namespace engine
