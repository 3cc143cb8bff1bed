#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Graphic.h"
#include "sound/PlaybackController.h"

namespace ui
{

/// The game's own button. A tap that somebody listens to is heard; one that can't be pressed lies flat.
class VellButton final : public engine::Button
{
public:
    static void Describe(auto& type)
    {
        Button::Describe(type);
        type("ClickSound", &VellButton::m_clickSound);
        type.Optional("Shadow", &VellButton::m_shadow);
        type("Content", &VellButton::m_content);
        type("ContentColour", &VellButton::m_contentColour);
        type("DisabledContentColour", &VellButton::m_disabledContentColour);
    }

    /// In place of the usual one; any that is defined.
    void SetClickSound(sound::SoundId sound) { m_clickSound = std::move(sound.Text); }
    void OnPointerClick(const engine::Pointer& pointer) override;

protected:
    void ShowState(engine::ControlState state, bool isInstant) override;

private:
    void FadeContent(float seconds);

    std::string m_clickSound = "BtnTap";
    engine::ObjectRef<engine::Graphic> m_shadow;
    /// Label and icon.
    std::vector<engine::ObjectRef<engine::Graphic>> m_content;
    engine::Colour m_contentColour;
    engine::Colour m_disabledContentColour;
    engine::Colour m_shownContentColour;
    engine::Tween m_contentFade;
};

} // namespace ui
