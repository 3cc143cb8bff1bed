#include "table/board/NoPossibleTurnsHandler.h"

#include "core/di/ProjectContext.h"
#include "engine/Type.h"
#include "game/GameServices.h"
#include "sound/PlaybackController.h"

namespace table
{

using engine::Tween;

void NoPossibleTurnsHandler::ShowText(bool isShown)
{
    ClearPrevAnimation();
    m_text->SetColour(m_text->GetColour().WithAlpha(1));
    m_text->Place().SetScale(1);
    m_text->Owner().SetActive(isShown);
}

void NoPossibleTurnsHandler::PlayVibration()
{
    if (auto* vibration = core::ProjectContext::GetInstance<game::IVibrationController>())
        vibration->VibrateHaptic(game::HapticVibrationType::Failure);
}

void NoPossibleTurnsHandler::PlayAnimation(bool needSound, std::function<void()> onComplete)
{
    ShowText(true);
    m_text->Place().SetScale(0);
    m_showing = engine::Sequence(*this)
                    .Interval(m_startDelay)
                    .Call(
                        [needSound]
                        {
                            if (needSound)
                                sound::PlaybackController::PlaySound(sound::SoundType::GameNoMoves);
                        })
                    .Append(Tween::Scale(m_text, 1, m_fadeInDuration, m_fadeInCurve))
                    .Interval(m_fadeOutDelay)
                    .Call([this] { m_onBeforeHide.Raise(); })
                    .Append(Tween::Scale(m_text, m_fadeOutScale, m_fadeOutDuration, engine::Ease::InOutCubic))
                    .Join(Tween::Fade(engine::ObjectRef<engine::ITinted>(m_text), 0, m_fadeOutDuration,
                        engine::Ease::InOutCubic))
                    .Call(
                        [this, onComplete = std::move(onComplete)]
                        {
                            m_text->Owner().SetActive(false);
                            if (onComplete) onComplete();
                        });
}

} // namespace table

template struct engine::Registered<table::NoPossibleTurnsHandler>;
