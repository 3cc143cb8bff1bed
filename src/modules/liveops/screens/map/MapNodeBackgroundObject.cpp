#include "modules/liveops/screens/map/MapNodeBackgroundObject.h"

#include "engine/Type.h"

namespace modules::liveops
{

void MapNodeBackgroundObject::Setup(const engine::Sprite& picture)
{
    if (!picture) return;

    const engine::Vector2 room = Place().Size(), own = picture.Size();
    m_image->SetSprite(picture);
    m_image->Place().SetSizeDelta(own * std::min(room.X / own.X, room.Y / own.Y));
}

} // namespace modules::liveops

template struct engine::Registered<modules::liveops::MapNodeBackgroundObject>;
