/*
 * Turns static calls into work on a single `Playback`, which the current host holds. Adding or
 * removing a set rebuilds two maps from id to model, and playing looks an id up there before
 * handing the model to the sound or music controller, both on the same mixer. Stopping and
 * counting go by the id alone, so they still reach sounds whose set has been removed. Mute reasons
 * reach the controllers by events.
 */
#include "sound/PlaybackController.h"

#include "engine/Host.h"
#include "sound/BaseMusicController.h"
#include "sound/BaseSoundController.h"
#include "sound/MuteReasons.h"

namespace sound
{

namespace
{

struct Playback
{
    /// The sets stay as long as something of theirs plays.
    void OnSettingsListChanged()
    {
        // Ascending, so the maps below are overwritten by higher priorities: of 200 and 10, 200 is
        // written last and wins. The sort is stable, so between equal priorities the set added
        // later wins.
        std::ranges::stable_sort(Settings, {}, [](const auto& set) { return set->Priority; });
        SoundModels.clear();
        Playlists.clear();
        for (const auto& set : Settings)
        {
            // Each entry points at a model inside the set but shares ownership of the whole set,
            // so the model can't outlive its memory.
            for (const SoundModel& model : set->SoundsModels)
                SoundModels[model.Id] = {set, &model};
            for (const MusicPlaylist& playlist : set->Playlists)
                Playlists[playlist.Id] = {set, &playlist};
        }
    }

    std::vector<std::shared_ptr<const SoundEngineSettings>> Settings;
    std::map<std::string, std::shared_ptr<const SoundModel>> SoundModels;
    std::map<std::string, std::shared_ptr<const MusicPlaylist>> Playlists;

    // Members are built in this order: the mixer must come before the two controllers that take
    // it.
    BaseMixerController& Mixer =
        engine::Host::Current().Scenes().Persistent().AddChild("MixerController").Add<BaseMixerController>();
    BaseMusicController Music{Mixer, false};
    BaseSoundController Sounds{Mixer, false};
    MuteReasons SoundMute;
    MuteReasons MusicMute;
    // The subscriptions come after the reasons and controllers that they use, so they are
    // destroyed first.
    engine::Subscription SoundMuteChanged =
        SoundMute.Changed.Subscribe([this](bool mute) { Sounds.UpdateMute(mute); });
    engine::Subscription MusicMuteChanged =
        MusicMute.Changed.Subscribe([this](bool mute) { Music.UpdateMute(mute); });
};

Playback& TheOne()
{
    return engine::Host::Current().State<Playback>();
}

} // namespace

void PlaybackController::PlaySound(SoundId id, float firstPlayDelaySeconds, std::uint32_t repeatTime,
    std::function<void()> onPlaySoundFinished)
{
    Playback& playback = TheOne();
    // With an unknown id the callback is dropped as well, never called.
    if (const auto found = playback.SoundModels.find(id.Text); found != playback.SoundModels.end())
        playback.Sounds.PlaySound(
            *found->second, firstPlayDelaySeconds, repeatTime, std::move(onPlaySoundFinished));
}

void PlaybackController::StopLastSound(SoundId id)
{
    TheOne().Sounds.StopLast(id.Text);
}

void PlaybackController::StopAllSounds(SoundId id)
{
    TheOne().Sounds.StopAll(id.Text);
}

void PlaybackController::StopAllSounds()
{
    TheOne().Sounds.StopAll();
}

int PlaybackController::GetPlayingSounds(SoundId id)
{
    return TheOne().Sounds.GetPlayingSounds(id.Text);
}

void PlaybackController::PlayPlaylist(SoundId id)
{
    Playback& playback = TheOne();
    if (const auto found = playback.Playlists.find(id.Text); found != playback.Playlists.end())
        playback.Music.PlayPlaylist(found->second);
}

void PlaybackController::StopCurrentMusicPlaylist()
{
    TheOne().Music.StopCurrentMusicPlaylist();
}

void PlaybackController::AddSettings(std::shared_ptr<const SoundEngineSettings> settings)
{
    Playback& playback = TheOne();
    // Compares pointers, not contents: two equal sets made separately both count.
    if (std::ranges::find(playback.Settings, settings) != playback.Settings.end()) return;

    playback.Settings.push_back(std::move(settings));
    playback.OnSettingsListChanged();
}

void PlaybackController::RemoveSettings(const std::shared_ptr<const SoundEngineSettings>& settings)
{
    Playback& playback = TheOne();
    // A pointer that isn't in the list leaves the maps as they are.
    if (std::erase(playback.Settings, settings) > 0) playback.OnSettingsListChanged();
}

void PlaybackController::AddSoundMuteReason(const std::string& reason)
{
    TheOne().SoundMute.Add(reason);
}

void PlaybackController::RemoveSoundMuteReason(const std::string& reason)
{
    TheOne().SoundMute.Remove(reason);
}

bool PlaybackController::SoundMute()
{
    return TheOne().SoundMute.IsMuted();
}

engine::EventSource<bool>& PlaybackController::OnSoundMuteChanged()
{
    return TheOne().SoundMute.Changed;
}

void PlaybackController::AddMusicMuteReason(const std::string& reason)
{
    TheOne().MusicMute.Add(reason);
}

void PlaybackController::RemoveMusicMuteReason(const std::string& reason)
{
    TheOne().MusicMute.Remove(reason);
}

bool PlaybackController::MusicMute()
{
    return TheOne().MusicMute.IsMuted();
}

engine::EventSource<bool>& PlaybackController::OnMusicMuteChanged()
{
    return TheOne().MusicMute.Changed;
}

} // namespace sound
