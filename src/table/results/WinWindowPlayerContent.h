#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"

#include <optional>

namespace table
{

/// A player at the end of a match, larger when they have won it.
class WinWindowPlayerContent final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("WinnerLook", &WinWindowPlayerContent::m_winnerLook);
        type("LoserLook", &WinWindowPlayerContent::m_loserLook);
        type("Avatars", &WinWindowPlayerContent::m_avatars);
        type("Score", &WinWindowPlayerContent::m_score);
    }

    /// Levels have no points.
    void Show(const engine::Sprite& avatar, bool isWinner, std::optional<int> points);
    /// What is free below the name, where no points stand.
    float FreeHeight() const;

private:
    engine::ObjectRef<engine::Object> m_winnerLook;
    engine::ObjectRef<engine::Object> m_loserLook;
    /// One in each look.
    std::vector<engine::ObjectRef<engine::Image>> m_avatars;
    engine::ObjectRef<engine::Text> m_score;
};

} // namespace table
