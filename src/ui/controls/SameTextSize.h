#pragma once

#include "engine/canvas/Text.h"

namespace ui
{

/// All of them take the largest size in which each fits its place.
void TakeSameSize(const std::vector<engine::Text*>& texts);

/// Keeps texts that stand side by side in one size, whatever they say.
class SameTextSize final : public engine::Component, public engine::ILateFrame
{
public:
    static void Describe(auto& type) { type("Texts", &SameTextSize::m_texts); }

    void OnLateFrame() override;

private:
    struct Seen
    {
        std::string Text;
        engine::Vector2 Room;
        bool operator==(const Seen&) const = default;
    };

    std::vector<engine::ObjectRef<engine::Text>> m_texts;
    std::vector<Seen> m_seen;
};

} // namespace ui
