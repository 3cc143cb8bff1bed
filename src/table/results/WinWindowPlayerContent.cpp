#include "table/results/WinWindowPlayerContent.h"

#include "engine/Object.h"
#include "engine/Type.h"

namespace table
{

void WinWindowPlayerContent::Show(const engine::Sprite& avatar, bool isWinner, std::optional<int> points)
{
    m_winnerLook->SetActive(isWinner);
    m_loserLook->SetActive(!isWinner);
    for (const auto& image : m_avatars)
        image->SetSprite(avatar);
    m_score->Owner().SetActive(points.has_value());
    if (points) m_score->SetText(fmt::to_string(*points));
}

float WinWindowPlayerContent::FreeHeight() const
{
    return m_score->Owner().IsActiveSelf() ? 0 : m_score->Place().Size().Y;
}

} // namespace table

template struct engine::Registered<table::WinWindowPlayerContent>;
