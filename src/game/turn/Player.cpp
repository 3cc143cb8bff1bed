#include "game/turn/Player.h"

#include "game/turn/MovesController.h"
#include "sound/PlaybackController.h"

namespace game
{

void Player::UpdateMoves(MovesController& movesController)
{
    movesController.SetMoves(*this);
}

bool Player::CanOfferCube() const
{
    if (m_game.Params.IsUnlimDoublingEnabled()) return true;

    const int neededLead = m_game.Params.IsRollButtonEnabled() ? 0 : m_cubeConfig.UserOffer;
    return m_pipsLeft.GetMovesDiff(OwnerType()) >= neededLead;
}

void Player::OnActivated()
{
    m_holderTapped =
        m_game.Views.Board.HolderTapped().Subscribe([this](std::optional<int> id) { OnHolderTapped(id); });
}

void Player::OnHolderTapped(std::optional<int> id)
{
    if (!id) return Select(nullptr);

    Station* station = m_game.Board.FindStation(*id);
    if (!station)
        return Select(
            &m_game.Board.Home(*id == HomeOf(OwnerTypes::White) ? OwnerTypes::White : OwnerTypes::Black));

    if (station->State() == StationStates::ImpossibleMove && station->OwnerType() != OwnerType())
        sound::PlaybackController::PlaySound(sound::SoundType::GameImpossibleMove);
    m_game.Hints.StationViewOnClicked(*station, [this, station] { Select(station); });
}

} // namespace game
