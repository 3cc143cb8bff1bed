#include "modules/liveops/screens/map/BadgeController.h"

#include "engine/Sequence.h"
#include "engine/Type.h"

namespace modules::liveops
{

void BadgeController::Setup(const engine::Sprite& medal)
{
    Owner().SetActive(true);
    Owner().Find<engine::Image>()->SetSprite(medal);
}

engine::Tween BadgeController::PlayHide()
{
    constexpr float Rise = 30;
    constexpr double Seconds = 0.3;
    const auto play = engine::Sequence(*this)
                          .Append(engine::Tween::MoveAnchoredY(
                              *this, Place().AnchoredPosition().Y + Rise, Seconds, engine::Ease::InOutQuad))
                          .Append(engine::Tween::Scale(*this, 0, Seconds, engine::Ease::InOutQuad));
    play.OnComplete([this] { Hide(); }).RealTime();
    return play;
}

} // namespace modules::liveops

template struct engine::Registered<modules::liveops::BadgeController>;
