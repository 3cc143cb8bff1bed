#include "table/results/WinWindowScrollController.h"

#include "engine/Type.h"

namespace table
{

void WinWindowScrollController::OnCreated()
{
    m_scrolled = m_scroll->ValueChanged.Subscribe([this](engine::Vector2) { Follow(); });
    SetOverflow(0);
}

void WinWindowScrollController::SetOverflow(float height)
{
    m_scroll->SetEnabled(height > 0);
    engine::Placement& content = m_scroll->Content()->Place();
    content.SetAnchoredPosition({});
    content.SetSizeDelta({0, height});
    Follow();
}

void WinWindowScrollController::Follow()
{
    constexpr float FarthestDown = -70; // it can't be pulled down any further
    constexpr float FadeDistance = 50;  // after which the rays are gone, and the title's edge is soft
    constexpr float SmallestPlayers = 0.65f;
    constexpr float PlayersSmallestAt = 230, PlayersShrinkOver = 100;

    engine::Placement& content = m_scroll->Content()->Place();
    const float place = std::max(content.AnchoredPosition().Y, FarthestDown);
    if (place != content.AnchoredPosition().Y) content.SetAnchoredPosition({0, place});
    m_rays->SetOpacity(std::clamp(1 - place / FadeDistance, 0.f, 1.f));
    m_topFade->SetOpacity(std::clamp(place / FadeDistance, 0.f, 1.f));
    const float size = std::clamp((PlayersSmallestAt - place) / PlayersShrinkOver, 0.f, 1.f);
    m_players->Place().SetScale(std::lerp(SmallestPlayers, 1.f, size));
}

} // namespace table

template struct engine::Registered<table::WinWindowScrollController>;
