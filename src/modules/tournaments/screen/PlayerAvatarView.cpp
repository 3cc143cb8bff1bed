#include "modules/tournaments/screen/PlayerAvatarView.h"

#include "engine/Type.h"

namespace modules::tournaments
{

void PlayerAvatarView::SetAvatar(const IPlayerAvatarController::Picture& picture)
{
    m_face->Owner().SetActive(picture != nullptr);
    if (picture) m_face->SetSprite(*picture);
}

} // namespace modules::tournaments

template struct engine::Registered<modules::tournaments::PlayerAvatarView>;
