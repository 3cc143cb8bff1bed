#include "table/buttons/UiCubeButton.h"

#include "engine/Type.h"
#include "table/buttons/CubeSprite.h"

namespace table
{

void UiCubeButton::Show(bool isShown)
{
    UiBoardButton::Show(isShown);
    ShowPivots(isShown);
}

void UiCubeButton::SetCubeMultiplier(int multiplier)
{
    m_cube->SetSprite(CubeSprite(multiplier));
}

void UiDoublingScoreButton::Show(bool isShown)
{
    UiCubeButton::Show(isShown);
    if (isShown)
        m_appearance.Show(*m_group);
    else
        m_appearance.Hide(*m_group);
}

} // namespace table

template struct engine::Registered<table::UiCubeButton>;
template struct engine::Registered<table::UiDoublingScoreButton>;
