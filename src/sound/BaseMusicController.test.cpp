/*
 * Checks the orders of play and then the switches between playlists, by the level heard at chosen
 * moments. Most of it is one table: each case starts from the same playing music, makes its
 * requests, and is measured during and after the fade. The levels are chosen so that their sum
 * tells which playlists are playing.
 */
#include "sound/BaseMusicController.h"

#include "sound/PlaylistPlayback.h"
#include "sound/TestSounds.h"

namespace sound
{

namespace
{

using Switch = SwitchPlaylistsTransitionType;

std::shared_ptr<const MusicPlaylist> MusicOf(std::string id, float level, double seconds = 10)
{
    return std::make_shared<MusicPlaylist>(MusicPlaylist{std::move(id), false, {TestClip(level, seconds)}});
}

// Levels 0.1, 0.2 and 0.4 give a different sum for every combination, such as 0.3 for A with B.
struct MusicRoom : TestRoom
{
    BaseMusicController Music{Test.Make().Add<BaseMixerController>(), false};
    std::shared_ptr<const MusicPlaylist> A = MusicOf("a", 0.1f);
    std::shared_ptr<const MusicPlaylist> B = MusicOf("b", 0.2f);
    std::shared_ptr<const MusicPlaylist> C = MusicOf("c", 0.4f);
};

// Next must return a reference into this very vector: its distance from the start becomes the
// letter, 2 being C.
std::string MusicOrder(IPlaylistPlayback& order, const std::vector<AudioClipModel>& clips, int count)
{
    std::string names;
    for (; count > 0; --count)
        names += char('A' + (&order.Next() - clips.data()));
    return names;
}

} // namespace

TEST_CASE("PlaylistPlayback: orders of play")
{
    engine::TestHost test;
    const std::vector<AudioClipModel> two(2), three(3);
    DefaultPlaylistPlayback inOrder(three);
    CHECK(MusicOrder(inOrder, three, 7) == "ABCABCA");

    ShufflePlaylistPlayback shuffledTwo(two);
    // In rounds of two this is BA, AB, BA: each round reverses the one before, and no clip plays
    // twice in the same round.
    CHECK(MusicOrder(shuffledTwo, two, 6) == "BAABBA");

    std::map<std::string, int> beginnings;
    for (int i = 0; i < 1000; ++i)
    {
        ShufflePlaylistPlayback shuffled(three);
        ++beginnings[MusicOrder(shuffled, three, 3)];
    }
    // Of the six orders of three clips, BCA and CAB are the only ones in which no clip keeps its
    // place.
    CHECK(beginnings.size() == 2);
    // About half of the 1000 runs, give or take some 75.
    CHECK(beginnings["BCA"] == doctest::Approx(500).epsilon(0.15));
    CHECK(beginnings["CAB"] > 0);
}

TEST_CASE("BaseMusicController: clip after clip, endlessly")
{
    MusicRoom room;
    room.Music.PlayPlaylist(std::make_shared<MusicPlaylist>(
        MusicPlaylist{"list", false, {TestClip(0.1f, 1), TestClip(0.2f, 1)}}));
    CHECK(room.LevelAfter(0.5) == 0.1f);
    // 1.6 s in, the second clip plays; at 2.6 s the list has begun again.
    CHECK(room.LevelAfter(1.1) == 0.2f);
    CHECK(room.LevelAfter(1) == 0.1f);

    // An empty playlist still stops the old one, and then nothing plays.
    room.Music.PlayPlaylist(std::make_shared<MusicPlaylist>(MusicPlaylist{"empty"}));
    CHECK(room.LevelAfter(3) == 0);
}

TEST_CASE("BaseMusicController: in the end only the playlist asked for last plays")
{
    struct Case
    {
        std::string_view Name;
        void (*Do)(MusicRoom&);
        float InTheMiddle; ///< after 1.2 s
        float AtTheEnd;
    };
    // Fades mostly last 2.4 s, so after 1.2 s A is down to half, 0.05. With B at full level beside
    // it that makes 0.25.
    const Case cases[] = {
        {"at once", [](MusicRoom& room) { room.Music.PlayPlaylist(room.B); }, 0.2f, 0.2f},
        {"crossfade without any time",
            [](MusicRoom& room) { room.Music.PlayPlaylist(room.B, Switch::Crossfade); }, 0.2f, 0.2f},
        {"one fades while the other plays",
            [](MusicRoom& room) { room.Music.PlayPlaylist(room.B, Switch::Crossfade, 0, 2.4f); }, 0.25f,
            0.2f},
        {"one after the other",
            [](MusicRoom& room) { room.Music.PlayPlaylist(room.B, Switch::FadeInFadeOut, 0, 2.4f); }, 0.05f,
            0.2f},
        {"another one while the old one fades",
            [](MusicRoom& room)
            {
                room.Music.PlayPlaylist(room.B, Switch::FadeInFadeOut, 0, 2.4f);
                // C replaces B as the one that waits, without starting the fade anew.
                room.Music.PlayPlaylist(room.C, Switch::FadeInFadeOut, 0, 2.4f);
            },
            0.05f, 0.4f},
        {"one after the other, asked for during a crossfade",
            [](MusicRoom& room)
            {
                room.Music.PlayPlaylist(room.B, Switch::Crossfade, 0, 2.4f);
                // C waits for the fade of A that already runs, and B plays until then.
                room.Music.PlayPlaylist(room.C, Switch::FadeInFadeOut, 0, 2.4f);
            },
            0.25f, 0.4f},
        {"a crossfade takes the place of what was to follow",
            [](MusicRoom& room)
            {
                room.Music.PlayPlaylist(room.B, Switch::FadeInFadeOut, 0, 2.4f);
                // B never begins; C joins the fading A at once, 0.05 + 0.4.
                room.Music.PlayPlaylist(room.C, Switch::Crossfade, 0, 2.4f);
            },
            0.45f, 0.4f},
        {"two crossfades",
            [](MusicRoom& room)
            {
                room.Music.PlayPlaylist(room.B, Switch::Crossfade, 0, 2.4f);
                // B isn't fading, so it is cut off when C begins, while A fades on.
                room.Music.PlayPlaylist(room.C, Switch::Crossfade, 0, 2.4f);
            },
            0.45f, 0.4f},
        {"the end of an older fade doesn't begin what waits for a newer one",
            [](MusicRoom& room)
            {
                // The first fade would be over after 1 s, before the measurement. B is then
                // halfway through its own fade at 0.1, and C must not have begun.
                room.Music.PlayPlaylist(room.B, Switch::FadeInFadeOut, 0, 1);
                room.Music.PlayPlaylist(room.B);
                room.Music.PlayPlaylist(room.C, Switch::FadeInFadeOut, 0, 2.4f);
            },
            0.1f, 0.4f},
        {"stopped during the fade: the next one begins all the same",
            [](MusicRoom& room)
            {
                room.Music.PlayPlaylist(room.B, Switch::FadeInFadeOut, 0, 2.4f);
                // A falls silent at once, but B still waits for the full 2.4 s.
                room.Music.StopCurrentMusicPlaylist();
            },
            0, 0.2f},
        {"nothing to fade",
            [](MusicRoom& room)
            {
                room.Music.StopCurrentMusicPlaylist();
                // Nothing is playing, so B doesn't wait and is heard in both measurements.
                room.Music.PlayPlaylist(room.B, Switch::FadeInFadeOut, 0, 2.4f);
            },
            0.2f, 0.2f},
        {"muted", [](MusicRoom& room) { room.Music.UpdateMute(true); }, 0, 0},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        MusicRoom room;
        room.Music.PlayPlaylist(room.A);
        room.Test.Run(0.1);
        c.Do(room);
        CHECK(room.LevelAfter(1.2) == doctest::Approx(c.InTheMiddle).epsilon(0.1));
        // 3.2 s after the requests every fade is over.
        CHECK(room.LevelAfter(2) == c.AtTheEnd);
        // Longer than the clips of 10 s, so this also sees them start again.
        CHECK(room.LevelAfter(20) == c.AtTheEnd);
    }
}

TEST_CASE("BaseMusicController: a clip that ends during its fade isn't followed by the next one")
{
    MusicRoom room;
    room.Music.PlayPlaylist(MusicOf("short", 0.1f, 1));
    room.Test.Run(0.5);
    room.Music.PlayPlaylist(room.B, Switch::Crossfade, 0, 3);
    // The short clip has ended 0.5 s into the fade. Had its playlist gone on, the next clip would
    // add 0.1 at full level.
    CHECK(room.LevelAfter(1) == 0.2f);
}

} // namespace sound
