#pragma once

#include "engine/Event.h"

#include <set>
#include <string>

namespace sound
{

/// Muted as long as anybody has a reason for it.
class MuteReasons
{
public:
    /// Raised with the first reason (true) and without the last one (false).
    engine::Event<MuteReasons, bool> Changed;

    void Add(const std::string& reason)
    {
        if (m_reasons.insert(reason).second && m_reasons.size() == 1) Changed.Raise(true);
    }
    void Remove(const std::string& reason)
    {
        if (m_reasons.erase(reason) > 0 && m_reasons.empty()) Changed.Raise(false);
    }
    bool IsMuted() const { return !m_reasons.empty(); }

private:
    std::set<std::string> m_reasons;
};

} // namespace sound
