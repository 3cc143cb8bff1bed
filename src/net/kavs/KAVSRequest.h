#pragma once

#include "engine/Event.h"

#include <cstdint>

namespace net
{

/// What somebody who asked for remote resources may follow.
class KAVSRequest
{
public:
    explicit KAVSRequest(std::uint64_t id) : m_id(id) {}

    std::uint64_t Id() const { return m_id; }
    bool IsFinished() const { return m_isFinished; }
    /// Everything that was asked for is there; never after a failure.
    engine::Event<KAVSRequest> Finished;
    /// Whether a downloaded resource could be kept on the disk.
    engine::Event<KAVSRequest, bool> CachedStateChanged;

    // For those who serve it.
    void OnFinished()
    {
        if (!std::exchange(m_isFinished, true)) Finished.Raise();
    }
    void OnCachedStateChanged(bool isCached) { CachedStateChanged.Raise(isCached); }

private:
    std::uint64_t m_id;
    bool m_isFinished = false;
};

} // namespace net
