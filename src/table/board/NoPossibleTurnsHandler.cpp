#include "table/board/NoPossibleTurnsHandler.h"

#include "engine/Type.h"
#include "sound/PlaybackController.h"

namespace table
{

using engine::Tween;

void NoPossibleTurnsHandler::PlayAnimation(bool needSound, std::function<void()> onComplete)
{
    m_showing.Kill();
    m_text->SetColour(m_text->GetColour().WithAlpha(1));
    m_text->Place().SetScale(0);
    m_text->Owner().SetActive(true);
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
