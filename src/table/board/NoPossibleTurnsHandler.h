#pragma once

#include "engine/Event.h"
#include "engine/Sequence.h"
#include "engine/canvas/Text.h"
#include "game/Views.h"

namespace table
{

/// A short message over the board: the thrown dice can't be played.
class NoPossibleTurnsHandler final : public engine::Component, public game::INoPossibleTurnsView
{
public:
    static void Describe(auto& type)
    {
        type("Text", &NoPossibleTurnsHandler::m_text);
        type("StartDelay", &NoPossibleTurnsHandler::m_startDelay);
        type("FadeInDuration", &NoPossibleTurnsHandler::m_fadeInDuration);
        type("FadeInCurve", &NoPossibleTurnsHandler::m_fadeInCurve);
        type("FadeOutDelay", &NoPossibleTurnsHandler::m_fadeOutDelay);
        type("FadeOutDuration", &NoPossibleTurnsHandler::m_fadeOutDuration);
        type("FadeOutScale", &NoPossibleTurnsHandler::m_fadeOutScale);
    }

    /// Beside the dice, which can be read all the while.
    void SetPlace(engine::Vector2 middle) { m_text->Place().SetLocalPosition(middle); }

    /// One that is still shown is cut off, and calls nobody any more.
    void PlayAnimation(bool needSound, std::function<void()> onComplete) override;
    engine::EventSource<>& OnBeforeHide() override { return m_onBeforeHide; }
    bool IsShowing() const { return m_text->Owner().IsActiveSelf(); }

    // For a caller with a motion of its own. The first two cut off the one that is played.
    void ShowText(bool isShown);
    void ClearPrevAnimation() { m_showing.Kill(); }
    /// As for something that failed.
    static void PlayVibration();

protected:
    void OnCreated() override { m_text->Owner().SetActive(false); }

private:
    engine::ObjectRef<engine::Text> m_text;
    float m_startDelay = 0;
    float m_fadeInDuration = 0;
    engine::Ease m_fadeInCurve;
    float m_fadeOutDelay = 0;
    float m_fadeOutDuration = 0;
    float m_fadeOutScale = 1.5f;
    engine::Tween m_showing;
    engine::Event<NoPossibleTurnsHandler> m_onBeforeHide;
};

} // namespace table
