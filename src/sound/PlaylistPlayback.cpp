/*
 * Hands out a playlist's clips without end, in order or shuffled by rounds. Both ways refer to the
 * given clips without copying them, so that list must outlive them unchanged.
 */
#include "sound/PlaylistPlayback.h"

#include "engine/Host.h"

namespace sound
{

namespace
{

/// Sattolo's way: no element stays in its place.
template <class T>
void Shuffle(std::vector<T>& list)
{
    engine::Random& chance = engine::Host::Current().ShowChance();
    // The partner is always below `i`: of three, 2 swaps with 0 or 1, then 1 with 0.
    for (std::size_t i = list.size(); i-- > 1;)
        std::swap(list[i], list[chance.Index(i)]);
}

} // namespace

const AudioClipModel& DefaultPlaylistPlayback::Next()
{
    const AudioClipModel& next = m_models[m_currentIndex];
    m_currentIndex = (m_currentIndex + 1) % m_models.size();
    return next;
}

// Starts as if a round were over, so the first `Next` shuffles.
ShufflePlaylistPlayback::ShufflePlaylistPlayback(const std::vector<AudioClipModel>& models)
    : m_played(models.size())
{
    for (const AudioClipModel& model : models)
        m_models.push_back(&model);
}

const AudioClipModel& ShufflePlaylistPlayback::Next()
{
    if (m_played == m_models.size())
    {
        Shuffle(m_models);
        m_played = 0;
    }
    return *m_models[m_played++];
}

} // namespace sound
