#pragma once

#include "engine/Component.h"
#include "localization/components/LocalizedSdfTextField.h"

namespace modules::liveops
{

/// Says on its button what lies before the player: the game, or the way to the card that is played.
class PostcardPlayButton final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Text", &PostcardPlayButton::m_text);
        type("KeyGoNext", &PostcardPlayButton::m_keyGoNext);
        type("KeyCurrent", &PostcardPlayButton::m_keyCurrent);
        type("KeyGoBack", &PostcardPlayButton::m_keyGoBack);
    }

    enum class States
    {
        GoNext,
        Current,
        GoBack,
    };
    void SetState(States state);

private:
    engine::ObjectRef<localization::LocalizedSdfTextField> m_text;
    std::string m_keyGoNext;
    std::string m_keyCurrent;
    std::string m_keyGoBack;
};

} // namespace modules::liveops
