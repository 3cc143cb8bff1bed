#include "modules/liveops/screens/postcards/LiveOpsTutorialPostcardStep1.h"

#include "engine/Type.h"

namespace modules::liveops
{

void LiveOpsTutorialPostcardStep1::ShowAnimation()
{
    using engine::Tween;
    constexpr auto Ease = engine::Ease::InOutCubic;
    constexpr float PressedScale = 0.825f;
    constexpr double FadeOn = 0.4, Move = 0.5, Press = 0.3, Choose = 0.1, ChooseDelay = 0.2, FadeOff = 0.3;

    m_animation.Kill();
    m_hand->SetColour({1, 1, 1, 0});
    m_cell->SetColour({1, 1, 1, 0});
    engine::Object& hand = m_hand->Owner();
    hand.Place().SetScale(1);

    const auto fade = [](engine::Image& image, float alpha, double seconds)
    { return Tween::Fade(engine::ObjectRef<engine::ITinted>(image), alpha, seconds, Ease); };
    engine::Sequence steps(*this);
    steps.Append(fade(*m_hand, 1, FadeOn));
    for (const engine::Vector2 point : m_path)
    {
        const engine::Vector2 place{point.X, -point.Y};
        if (point == m_path.front())
            hand.Place().SetAnchoredPosition(place);
        else
            steps.Append(Tween::MoveAnchored(hand, place, Move, Ease));
    }
    steps.Append(Tween::Scale(hand, PressedScale, Press, Ease));
    steps.Join(fade(*m_cell, 1, Choose).After(ChooseDelay));
    steps.Append(Tween::Scale(hand, 1, Press, Ease));
    steps.Append(fade(*m_hand, 0, FadeOff));
    steps.Join(fade(*m_cell, 0, FadeOff));
    m_animation = steps.Loops(Tween::Endless).RealTime();
}

} // namespace modules::liveops

template struct engine::Registered<modules::liveops::LiveOpsTutorialPostcardStep1>;
