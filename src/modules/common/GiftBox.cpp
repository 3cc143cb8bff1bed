#include "modules/common/GiftBox.h"

#include "engine/Sequence.h"
#include "engine/Type.h"

namespace modules::common
{

void GiftBox::SetStartAngle(float angle)
{
    m_startAngle = angle;
    if (!m_shaking.IsActive()) return;

    OnDisabled();
    Shake();
}

void GiftBox::OnDisabled()
{
    m_shaking.Kill();
    if (m_box) m_box->Place().SetRotation(m_startAngle);
}

void GiftBox::Shake()
{
    engine::Sequence shaking(*this);
    shaking.Interval(m_delay);
    float angle = m_startAngle >= 0 ? -m_targetAngle : m_targetAngle;
    for (int i = 0; i < m_cycles; ++i, angle = -angle)
        shaking.Append(engine::Tween::Rotate(m_box, angle, m_duration, m_ease));
    shaking.Append(engine::Tween::Rotate(m_box, m_startAngle, m_duration, m_ease));
    m_box->Place().SetRotation(m_startAngle);
    m_shaking = shaking.Loops(engine::Tween::Endless);
}

} // namespace modules::common

template struct engine::Registered<modules::common::GiftBox>;
