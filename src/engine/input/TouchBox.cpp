#include "engine/input/TouchBox.h"

#include "engine/Host.h"
#include "engine/Type.h"
#include "engine/input/Input.h"

namespace engine
{

bool TouchBox::Contains(Vector2 world) const
{
    const Rect own = Place().OwnRect();
    const Vector2 local = Place().FromWorld() * world;
    return Rect::Between(own.Min() - m_margin, own.Max() + m_margin).Contains(local);
}

void TouchBox::OnEnabled()
{
    GetHost().State<Input>().m_boxes.push_back(this);
}

void TouchBox::OnDisabled()
{
    std::erase(GetHost().State<Input>().m_boxes, this);
}

template struct Registered<TouchBox>;

} // namespace engine
