#include "shell/menu/GameOptionsPoints.h"

#include "engine/Type.h"
#include "engine/draw/SpriteLibrary.h"

namespace shell
{

namespace
{

constexpr engine::Colour NumberActiveColour = engine::Colour::FromHex(0xFFFFFF);
constexpr engine::Colour NumberInactiveColour = engine::Colour::FromHex(0x2E86ED);

} // namespace

void GameOptionsPointButton::OnCreated()
{
    m_number->SetText(std::to_string(m_value));
    m_clicked = Owner().Find<engine::Button>()->Clicked.Subscribe([this] { Clicked.Raise(m_value); });
}

void GameOptionsPointButton::SetIsActivated(bool isActivated)
{
    Owner().Find<engine::Button>()->SetIsInteractable(!isActivated);
    m_chip->SetSprite(engine::FindSprite(isActivated ? "chip_chosen" : "chip"));
    m_number->SetColour(isActivated ? NumberActiveColour : NumberInactiveColour);
}

void GameOptionsPoints::OnCreated()
{
    for (const auto& point : m_points)
        m_clicks.Listen(point->Clicked, [this](int value) { Clicked.Raise(value); });
}

void GameOptionsPoints::ActivatePoint(int value)
{
    for (const auto& point : m_points)
        point->SetIsActivated(point->Value() == value);
}

} // namespace shell

template struct engine::Registered<shell::GameOptionsPointButton>;
template struct engine::Registered<shell::GameOptionsPoints>;
