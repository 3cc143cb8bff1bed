/*
 * Turns a row's rounding into a background sprite and decides whether the line below the row
 * shows. Creation and later changes both go through SetRounding, so sprite, separator and stored
 * value stay in step.
 */
#include "ui/controls/VellRoundedUiElement.h"

#include "engine/Type.h"
#include "engine/draw/SpriteLibrary.h"

namespace ui
{

namespace
{

const char* SpriteOf(ButtonRounding rounding)
{
    switch (rounding)
    {
    case ButtonRounding::None:
        return "row_square";
    case ButtonRounding::Top:
        return "row_top";
    case ButtonRounding::Bottom:
        return "row_bottom";
    case ButtonRounding::Around:
        return "row_around";
    }
    // Thrown before SetRounding has changed anything.
    throw std::out_of_range("No such rounding");
}

} // namespace

void VellRoundedUiElement::SetRounding(ButtonRounding rounding)
{
    m_spriteBackground->SetSprite(engine::FindSprite(SpriteOf(rounding)));
    m_spriteBackground->SetMode(engine::ImageMode::Sliced);
    m_rounding = rounding;
    // None and Top have another row below them in the group; Bottom and Around end it.
    if (m_nextSeparator)
        m_nextSeparator->SetActive(rounding == ButtonRounding::None || rounding == ButtonRounding::Top);
}

} // namespace ui

template struct engine::Registered<ui::VellRoundedUiElement>;
