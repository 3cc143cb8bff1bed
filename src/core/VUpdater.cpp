#include "core/VUpdater.h"

namespace core
{

void VUpdater::Remove(IVUpdate& object)
{
    const auto found = std::ranges::find(m_updates, &object);
    if (found != m_updates.end()) *found = nullptr;
}

void VUpdater::OnFrame()
{
    std::erase(m_updates, nullptr);
    for (std::size_t i = 0; i < m_updates.size(); ++i)
        if (IVUpdate* object = m_updates[i]) GetHost().Guard([object] { object->VUpdate(); });
}

} // namespace core
