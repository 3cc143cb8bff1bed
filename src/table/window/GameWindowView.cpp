#include "table/window/GameWindowView.h"

#include "core/ScreenUtils.h"
#include "core/di/ProjectContext.h"
#include "engine/Host.h"
#include "engine/Type.h"
#include "localization/TextOf.h"
#include "table/window/AvatarsContainer.h"

namespace table
{

namespace
{

constexpr float ButtonsFadeDuration = 0.2f; // seconds

} // namespace

UiCubeButton& GameWindowView::CubeButton() const
{
    const auto& params = core::Need<profile::ExtendedParams>();
    return params.IsRollButtonEnabled() ? *m_doublingScoreButton : *m_cubeButton;
}

void GameWindowView::ShowButtons(bool areShown)
{
    m_buttonsFading.Kill();
    m_buttonsFading =
        engine::Tween::Value(m_buttonGroups.front()->Opacity(), areShown ? 1 : 0, ButtonsFadeDuration,
            [this](float opacity)
            {
                for (const auto& group : m_buttonGroups)
                    group->SetOpacity(opacity);
            })
            .RealTime()
            .TiedTo(*this);
}

void GameWindowView::SetAvatars()
{
    m_user->SetAvatar(AvatarsContainer::PlayerAvatar());
    m_opponent->SetAvatar(AvatarsContainer::OpponentAvatar());
}

void GameWindowView::SetPoints(int user, int opponent, int target)
{
    m_user->SetPoints(user);
    m_opponent->SetPoints(opponent);
    m_targetPoints->SetText(
        localization::TextOf(target == 1 ? "game_points_to_win_1" : "game_points_to_win", target));
}

void GameWindowView::SetNewOnboardingEnabled(bool isEnabled)
{
    m_user->PipsLeft().Init(isEnabled);
    m_opponent->PipsLeft().Init(isEnabled);
    m_board->ShowHomeIndicators(isEnabled);
}

void GameWindowView::SetPipsLeftPanelsActive(bool areActive)
{
    m_user->PipsLeft().Owner().SetActive(areActive);
    m_opponent->PipsLeft().Owner().SetActive(areActive);
}

void GameWindowView::SetPipsLeft(game::OwnerTypes userColor, int white, int black)
{
    const bool isUserWhite = userColor == game::OwnerTypes::White;
    m_user->PipsLeft().SetPipsLeft(isUserWhite ? white : black);
    m_opponent->PipsLeft().SetPipsLeft(isUserWhite ? black : white);
}

void GameWindowView::SetCubeOwner(game::OwnerTypes userColor, int owner, int cube)
{
    const auto show = [cube](PlayerPanel& player, bool isOwner)
    {
        if (isOwner) player.Cube().SetCube(cube);
        player.Cube().Show(isOwner);
    };
    show(*m_user, owner == int(userColor));
    show(*m_opponent, owner == int(GetOppositeOwnerType(userColor)));
}

void GameWindowView::MakeRoomForBanner(int height)
{
    m_groups->ShowBanner(height > 0);
    const float covered = height > 0 ? float(height) + core::ScreenUtils::SafeArea().Y : 0;
    m_upright->SetRoomBelow(covered / GetHost().State<engine::Screen>().PixelsPerUnit());
}

void GameWindowView::SetZendeskUnreadMessageCount(int count)
{
    m_unreadCount->SetText(fmt::to_string(count));
    m_unreadBadge->SetActive(count > 0);
}

} // namespace table

template struct engine::Registered<table::GameWindowView>;
