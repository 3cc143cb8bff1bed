#include "modules/daily_challenge/result/DailyChallengeResultScroll.h"

#include "engine/Type.h"

namespace modules::daily_challenge
{

void DailyChallengeResultScroll::OnCreated()
{
    m_scrolled = m_scroll->ValueChanged.Subscribe([this](engine::Vector2) { Follow(); });
    OnSizeChanged();
}

void DailyChallengeResultScroll::OnSizeChanged()
{
    if (!m_scroll) return; // while the template is made

    const float top = Owner().Parent()->Place().OwnRect().Top();
    const float lowerEnd = (Place().ToParent() * Place().OwnRect().Min()).Y;
    const float overflow = std::max(top - lowerEnd - m_scroll->Place().Size().Y, 0.f);
    m_scroll->Content()->Place().SetSizeDelta({0, overflow});
    Follow();
}

void DailyChallengeResultScroll::ScrollToTop()
{
    m_scroll->SetNormalisedPosition(engine::Axis::Vertical, 1);
}

void DailyChallengeResultScroll::BringBackStar()
{
    if (RoomAboveStar() <= 0) ScrollToTop();
}

float DailyChallengeResultScroll::RoomAboveStar() const
{
    const engine::Placement& sheet = m_scroll->Owner().Parent()->Place();
    const engine::Vector2 middle = sheet.FromWorld() * m_star->Place().Position().XY();
    return sheet.OwnRect().Top() - middle.Y - m_star->Place().Size().Y / 6;
}

void DailyChallengeResultScroll::Follow()
{
    constexpr float SmallestStar = 0.4f, LowerFadeDistance = 100;
    const engine::Placement& content = m_scroll->Content()->Place();
    const float tenth = m_scroll->Owner().Parent()->Place().Size().Y / 10; // of the screen's height
    const float scrolled = content.AnchoredPosition().Y;
    m_star->Place().SetScale(std::clamp(RoomAboveStar() / tenth, SmallestStar, 1.f));
    m_rays->Place().SetPosition(m_star->Place().Position());
    m_rays->SetOpacity(std::clamp(1 - scrolled / tenth, 0.f, 1.f));
    m_lowerFade->SetOpacity(std::clamp((content.SizeDelta().Y - scrolled) / LowerFadeDistance, 0.f, 1.f));
}

} // namespace modules::daily_challenge

template struct engine::Registered<modules::daily_challenge::DailyChallengeResultScroll>;
