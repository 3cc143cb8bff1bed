#pragma once

#include "sound/SoundModel.h"

namespace sound
{

/// An endless order of play over a playlist's clips. There is at least one.
class IPlaylistPlayback
{
public:
    virtual ~IPlaylistPlayback() = default;
    virtual const AudioClipModel& Next() = 0;
};

class DefaultPlaylistPlayback final : public IPlaylistPlayback
{
public:
    explicit DefaultPlaylistPlayback(const std::vector<AudioClipModel>& models) : m_models(models) {}

    const AudioClipModel& Next() override;

private:
    const std::vector<AudioClipModel>& m_models;
    std::size_t m_currentIndex = 0;
};

/// All clips in a new order, then all again in another one.
class ShufflePlaylistPlayback final : public IPlaylistPlayback
{
public:
    explicit ShufflePlaylistPlayback(const std::vector<AudioClipModel>& models);

    const AudioClipModel& Next() override;

private:
    std::vector<const AudioClipModel*> m_models;
    std::size_t m_played;
};

} // namespace sound
