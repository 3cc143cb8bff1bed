#pragma once

#include "engine/canvas/Image.h"
#include "modules/tournaments/PlayerAvatars.h"

namespace modules::tournaments
{

/// The face of a player beside the name. A game that has more to show derives its own.
class PlayerAvatarView : public engine::Component
{
public:
    static void Describe(auto& type) { type("Face", &PlayerAvatarView::m_face); }

    /// How far the player has come in the game.
    virtual void Init(int /*stage*/) {}
    /// Null until it has come.
    virtual void SetAvatar(const IPlayerAvatarController::Picture& picture);

private:
    engine::ObjectRef<engine::Image> m_face;
};

} // namespace modules::tournaments
