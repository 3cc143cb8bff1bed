#include "shell/menu/CounterBadge.h"

#include "engine/Object.h"
#include "engine/Type.h"

namespace shell
{

void CounterBadge::SetCount(int count)
{
    m_counter->SetText(count > 0 ? std::to_string(count) : "");
    Owner().SetActive(count > 0);
}

} // namespace shell

template struct engine::Registered<shell::CounterBadge>;
