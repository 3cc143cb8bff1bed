#pragma once

#include "engine/Component.h"
#include "engine/ObjectRef.h"
#include "engine/canvas/Text.h"

namespace modules::daily_challenge
{

/// Where a game may put something beside the word on a play button. It is drawn over the word, which moves
/// aside for it. This game has nothing to put there.
class DailyChallengePlayButton final : public engine::Component
{
public:
    enum class Placement
    {
        Banner,
        Calendar, ///< also after a lost level
    };
    static void Describe(auto& type)
    {
        type("Placement", &DailyChallengePlayButton::m_placement);
        type("Word", &DailyChallengePlayButton::m_word);
    }

    /// Also when the word has changed.
    void Show();
    void Hide();

protected:
    void OnCreated() override;

private:
    Placement m_placement = Placement::Banner;
    engine::ObjectRef<engine::Text> m_word;
    engine::ObjectRef<engine::Object> m_content;
    engine::Vector2 m_middle; ///< of the button's words
};

} // namespace modules::daily_challenge
