#include "ui/kit/CounterBadge.h"

#include "engine/Object.h"
#include "engine/Type.h"

namespace ui
{

void CounterBadge::SetCount(int count)
{
    m_counter->SetText(count > 0 ? std::to_string(count) : "");
    Owner().SetActive(count > 0);
}

} // namespace ui

template struct engine::Registered<ui::CounterBadge>;
