#pragma once

#include "engine/Sequence.h"

namespace ui
{

/// One move of parts of a face, counted from how they are drawn: to nowhere is back home.
class FaceMove final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Parts", &FaceMove::m_parts);
        type("At", &FaceMove::m_at);
        type("Length", &FaceMove::m_length);
        type("To", &FaceMove::m_to);
        type("Turn", &FaceMove::m_turn);
        type("Scale", &FaceMove::m_scale);
        type("Alpha", &FaceMove::m_alpha);
        type("FadeLength", &FaceMove::m_fadeLength);
        type("Ease", &FaceMove::m_ease);
        type.Optional("Successor", &FaceMove::m_successor);
    }

    void AddTo(const engine::Sequence& sequence) const;

private:
    void MakeRoom() const;

    std::vector<engine::ObjectRef<engine::Object>> m_parts;
    float m_at = 0; // seconds
    float m_length = 0;
    engine::Vector2 m_to;
    float m_turn = 0; // counter-clockwise degrees
    engine::Vector2 m_scale{1, 1};
    float m_alpha = 1;                 ///< in the end; a picture that is to appear is drawn without any
    std::optional<float> m_fadeLength; ///< where it differs from that of the move
    engine::Ease m_ease;
    /// Takes the place of the parts when they have moved.
    engine::ObjectRef<engine::Object> m_successor;
};

/// Plays all moves of a face, once.
class FaceAnimator final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Length", &FaceAnimator::m_length);
        type("Ease", &FaceAnimator::m_ease);
    }

    engine::Sequence PlayAnimation(std::function<void()> onAnimationComplete);

private:
    float m_length = 1.4f; // seconds
    /// Of the whole play.
    engine::Ease m_ease = engine::Ease::Linear;
};

} // namespace ui
