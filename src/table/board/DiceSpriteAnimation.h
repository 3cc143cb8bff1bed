#pragma once

#include "table/board/DiceView.h"

namespace table
{

/// Throws a side's dice onto their places.
class DiceSpriteAnimation final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Faces", &DiceSpriteAnimation::m_faces);
        type("Shadows", &DiceSpriteAnimation::m_shadows);
        type("Duration", &DiceSpriteAnimation::m_duration);
        type("FadeInFrames", &DiceSpriteAnimation::m_fadeInFrames);
    }

    struct Look
    {
        bool IsFromAbove = false;
        bool IsMirrored = false;
    };

    /// Who has to show something first locks it, and unlocks it afterwards.
    engine::Event<DiceSpriteAnimation> BeforePlay;

    /// A throw that hasn't begun yet waits. One that is in the air comes down first.
    void SetIsLocked(bool isLocked);

    /// The film shows the sides that the dice have, or will have when it starts.
    void Play(std::vector<DiceView*> dices, Look look, float delay, game::ThrowSteps steps);

protected:
    void OnCreated() override;

private:
    /// A moment of a die's way. Places count from where it comes to rest.
    struct Frame
    {
        engine::Vector2 Ground; ///< the point below it
        float Turn = 0;         ///< clockwise
        float Height = 0;
        float Scale = 1;
        int TouchesLeft = 0; ///< each brings up another side
    };

    void Show(float time);
    void ShowDice(std::size_t index, const Frame& frame, float opacity);
    void Hide();

    std::vector<engine::ObjectRef<engine::Image>> m_faces;
    std::vector<engine::ObjectRef<engine::Image>> m_shadows;
    float m_duration = 0.5f;
    int m_fadeInFrames = 0;

    /// For the left die, or the only one, and for the right one.
    std::array<std::vector<Frame>, 2> m_film;
    std::vector<DiceView*> m_dices;
    Look m_look;
    bool m_isLocked = false;
    engine::Tween m_running;
};

} // namespace table
