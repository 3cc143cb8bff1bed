#include "table/window/DoubleScoreWindowController.h"

#include "sound/PlaybackController.h"

namespace table
{

using sound::PlaybackController;
using sound::SoundType;

void DoubleScoreWindowController::Open(const DoubleScoreOffer& offer)
{
    m_offering = offer.Settings.OfferPlayerTypes;
    m_onAnswered = offer.OnAnswered;
    m_botAnswer.reset();
    GetViewAs().SetOffer(m_offering, offer.Settings.CubeMultiplier);
    if (m_offering == game::PlayerTypes::Bot)
        PlaybackController::PlaySound(SoundType::WindowDoubleScore);
    else
        m_botAnswered = offer.Settings.DoubleScoreAnswerDone.Subscribe(
            [this](bool isAccepted)
            {
                m_botAnswered.End();
                m_botAnswer = isAccepted;
                if (isAccepted) PlaybackController::PlaySound(SoundType::GameOpponentAcceptedDoubleScore);
                ShowAnswer(isAccepted);
            });
}

void DoubleScoreWindowController::OnSubscribe()
{
    Manager().SetOnEscape([] {});
    if (m_botAnswer) ShowAnswer(*m_botAnswer);
    if (m_offering != game::PlayerTypes::Bot) return;

    GetViewAs().SubscribeQuestion([this] { Answer(SoundType::GameUserAcceptedDoubleScore, true); },
        [this] { Answer(SoundType::GameUserDeclinedDoubleScore, false); });
}

void DoubleScoreWindowController::Answer(SoundType sound, bool isAccepted)
{
    PlaybackController::PlaySound(sound);
    Close(isAccepted);
}

void DoubleScoreWindowController::ShowAnswer(bool isAccepted)
{
    GetViewAs().ShowAnswer(isAccepted, [this, isAccepted] { Close(isAccepted); });
}

void DoubleScoreWindowController::Close(bool isAccepted)
{
    const auto onAnswered = std::exchange(m_onAnswered, nullptr);
    Manager().Back();
    if (onAnswered) onAnswered(isAccepted);
}

} // namespace table
