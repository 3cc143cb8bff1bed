#include "modules/liveops/screens/postcards/LiveOpsLevelPreviewController.h"

#include "engine/Type.h"

namespace modules::liveops
{

void LiveOpsLevelPreviewController::OnScreenShow(engine::Object& screen, Pictures pictures)
{
    m_pictures = std::move(pictures);
    HideAnimation(false);
    Owner().SetParent(screen, engine::Keep::LocalPlace);
}

void LiveOpsLevelPreviewController::OnScreenHide()
{
    HideAnimation(false);
    m_current.reset();
    m_next.reset();
    m_picture->SetSprite({});
}

void LiveOpsLevelPreviewController::ChangeView(bool isAnimated)
{
    Fade(false, isAnimated, 0,
        [this, isAnimated]
        {
            SwitchToTarget();
            ShowAnimation(isAnimated);
        });
}

void LiveOpsLevelPreviewController::ShowAnimation(bool isAnimated, double delay)
{
    if (m_next || !m_current) return;

    Fade(true, isAnimated, delay);
    PlaceBesideTarget();
}

void LiveOpsLevelPreviewController::SwitchToTarget()
{
    if (!m_next) return;

    m_current = std::exchange(m_next, {});
    if (!m_current->Area || !m_current->Target) return m_current.reset();
    Owner().SetParent(*m_current->Area, engine::Keep::LocalPlace);
    Owner().SetAsLastSibling();
    const engine::Sprite picture = m_pictures(m_current->Level);
    m_picture->SetSprite(picture);
    m_picture->Owner().SetActive(bool(picture));
}

void LiveOpsLevelPreviewController::Fade(
    bool isShown, bool isAnimated, double delay, std::function<void()> then)
{
    m_fade.Kill();
    // What the fade before has left to do may begin another one, whose place this one takes.
    if (const auto left = std::exchange(m_then, {})) left();
    m_fade.Kill();
    m_then = {};

    m_isShown = isShown;
    m_then = std::move(then);
    m_group->SetIsInteractable(false);
    m_group->SetBlocksTouches(false);
    if (!isAnimated) return EndFade();

    m_fade = engine::Tween::Fade(engine::ObjectRef<engine::IOpacity>(*m_group), m_isShown ? 1 : 0,
        m_isShown ? m_showDuration : m_hideDuration)
                 .After(delay)
                 .RealTime()
                 .OnComplete([this] { EndFade(); });
}

void LiveOpsLevelPreviewController::EndFade()
{
    m_group->SetOpacity(m_isShown ? 1 : 0);
    m_group->SetIsInteractable(m_isShown);
    m_group->SetBlocksTouches(m_isShown);
    if (const auto then = std::exchange(m_then, {})) then();
}

void LiveOpsLevelPreviewController::UpdatePosition(float targetScale)
{
    if (m_current) m_current->Scale = targetScale;
    PlaceBesideTarget();
}

void LiveOpsLevelPreviewController::PlaceBesideTarget()
{
    if (!m_current || !m_current->Area || !m_current->Target) return;

    const engine::Placement& area = m_current->Area->Place();
    const engine::Placement& target = m_current->Target->Place();
    const engine::Vector2 point = area.FromWorld() * (target.ToWorld() * target.OwnRect().Centre());
    const float gap = m_current->IsNewLevel ? m_offsetClean : m_offsetWithProgress;
    const float height = target.Size().Y * m_current->Scale / 2 + gap;

    const float left = area.OwnRect().X + Place().Size().X / 2;
    const float right = left + std::max(0.f, area.Size().X - Place().Size().X);
    const float x = std::clamp(point.X, left, right);
    // Its own size ends at the arrow's tip, which is turned to the level.
    const bool isBelow = point.Y > area.OwnRect().Centre().Y + target.Size().Y / 2;
    engine::Placement& arrow = m_arrow->Place();
    const float tip = arrow.Size().Y, middle = tip / 2, whole = Place().Size().Y;
    Place().SetLocalPosition(engine::Vector2{x, isBelow ? point.Y - height - tip - whole : point.Y + height});
    arrow.SetLocalPosition(engine::Vector2{point.X - x, isBelow ? whole + middle : middle});
    arrow.SetScale({1, isBelow ? -1.f : 1.f, 1});
}

} // namespace modules::liveops

template struct engine::Registered<modules::liveops::LiveOpsLevelPreviewController>;
