#include "table/results/FinishRoundWindowController.h"

#include "analytics/AnalyticsController.h"
#include "core/di/ProjectContext.h"
#include "engine/Type.h"
#include "localization/TextOf.h"
#include "profile/ExtendedParams.h"
#include "sound/PlaybackController.h"
#include "table/window/AvatarsContainer.h"

namespace table
{

using sound::PlaybackController;
using sound::SoundType;

void FinishRoundPlayer::Show(const engine::Sprite& avatar, int points, int increase, int doublets)
{
    const bool isWinner = increase > 0;
    m_avatar->SetSprite(avatar);
    m_score->SetText(fmt::to_string(points));
    m_increase->SetText(fmt::format("+{}", increase));
    m_doublets->SetText(fmt::to_string(doublets));
    for (const auto& part : m_winnerParts)
        part->SetActive(isWinner);
    m_loserPlate->SetActive(!isWinner);
}

void FinishRoundWindowView::ApplySettings(const game::GameFinishedEventData& result, bool areDoubletsShown)
{
    m_title->SetText(localization::TextOf("game_screen_round_number_popup", result.RoundAmount));
    m_user->Show(AvatarsContainer::PlayerAvatar(), result.UserPoints, result.PlayerWon ? result.Score : 0,
        result.UserDoubletsCount);
    m_opponent->Show(AvatarsContainer::OpponentAvatar(), result.OpponentPoints,
        result.PlayerWon ? 0 : result.Score, result.OpponentDoubletsCount);
    for (const auto& part : m_doublets)
        part->SetActive(areDoubletsShown);
}

void FinishRoundWindowController::Open(const FinishRoundWindowSettings& settings)
{
    analytics::AnalyticsController::SendGScreen(ScreenId(), "game_screen");
    m_yesAction = settings.OnClosed;
    const auto& params = core::Need<profile::ExtendedParams>();
    GetViewAs().ApplySettings(settings.Result, params.SmartDice().IsSmartDiceWidgetEnabled());
    if (settings.Result.PlayerWon) PlaybackController::PlaySound(SoundType::WindowFinishRound);
}

void FinishRoundWindowController::OnSubscribe()
{
    Manager().SetOnEscape([] {});
    GetViewAs().SubscribeOnce([this] { ContinueButtonOnClick(); });
}

void FinishRoundWindowController::ContinueButtonOnClick()
{
    analytics::AnalyticsController::SendGScreenAction(ScreenId(), "continue");
    PlaybackController::StopAllSounds(SoundType::WindowFinishRound);
    const auto next = std::exchange(m_yesAction, nullptr);
    Manager().Back();
    if (next) next();
}

} // namespace table

template struct engine::Registered<table::FinishRoundPlayer>;
template struct engine::Registered<table::FinishRoundWindowView>;
