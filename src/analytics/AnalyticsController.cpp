#include "analytics/AnalyticsController.h"

#include "analytics/ScreenHistory.h"
#include "game/BoardDataUtils.h"
#include "profile/GameSettings.h"
#include "profile/LevelSettings.h"
#include "profile/SmallSettings.h"

#include <fmt/ranges.h>

namespace analytics
{

using game::GameModeType;
using game::OwnerTypes;
using native_bridge::VellMontAnalytics;
using native_bridge::VellSessionState;
using ui::ProjectScenes;
using ui::SceneHelper;

namespace
{

std::string TextUnlessNegative(int number)
{
    return number < 0 ? "" : std::to_string(number);
}

std::string_view SettingsPlacement()
{
    return SceneHelper::Current().CurrentScene() == ProjectScenes::Menu ? "start_screen" : "game_screen";
}

} // namespace

AnalyticsController::AnalyticsController(profile::UserProfileManager& profile,
    native_bridge::IVellAppController& app, game::GameModeController& gameMode,
    const profile::ExtendedParams& params)
    : m_profile(profile), m_gameMode(gameMode), m_params(params),
      m_sessionChanged(app.SessionStateChanged().Subscribe(
          [this](VellSessionState state)
          {
              if (state != VellSessionState::started) return;
              m_isGStartScreenSent = false;
              if (SceneHelper::Current().CurrentScene() == ProjectScenes::Menu) SendGStartScreen();
          }))
{
}

void AnalyticsController::SendGScreen(std::string_view screen, std::string_view placement)
{
    VellMontAnalytics::Create("g_screen")
        .AddParam("screen", screen)
        .AddParam("placement", ScreenHistory::PlacementOf(screen, placement))
        .Send();
}

void AnalyticsController::SendUnlockedDifficultyScreen(int botDifficulty)
{
    const bool isInGame = SceneHelper::Current().CurrentScene() == ProjectScenes::Game;
    VellMontAnalytics::Create("g_screen")
        .AddParam("screen", "unlocked_difficulty")
        .AddParam("placement", isInGame ? "win_screen" : "start_screen")
        .AddParam("difficulty", TextUnlessNegative(botDifficulty))
        .Send();
}

void AnalyticsController::SendGScreenAction(std::string_view screen, std::string_view action)
{
    VellMontAnalytics::Create("g_screen_action").AddParam("screen", screen).AddParam("action", action).Send();
}

void AnalyticsController::SendGStartScreen()
{
    if (!std::exchange(m_isGStartScreenSent, true)) VellMontAnalytics::Create("g_start_screen").Send();
}

void AnalyticsController::SendGGameScreenAction(
    std::string_view action, const game::GameScreenActionInfo& info)
{
    const auto& round = m_profile.RoundSettings;
    VellMontAnalytics::Create("g_screen_action")
        .AddParam("screen", "game_screen")
        .AddParam("action", action)
        .AddParam("move_number", info.MoveNumber)
        .AddParam("number_of_moves", info.NumberOfMoves)
        .AddParam("double_dice", info.DoubleDice)
        .AddParam("count_out_user", info.CountOutUser)
        .AddParam("count_home_user", info.CountHomeUser)
        .AddParam("count_bar_user", info.CountBarUser)
        .AddParam("count_out_bot", info.CountOutOpponent)
        .AddParam("count_home_bot", info.CountHomeOpponent)
        .AddParam("count_bar_bot", info.CountBarOpponent)
        .AddParam("could_lock", info.CouldLock)
        .AddParam("level_num", m_profile.AnalyticsSettings.LevelNum.Get())
        .AddParam("difficulty", Difficulty())
        .AddParam("balance", m_params.GameConfigId())
        .AddParam("round_number", round.GamesPlayed() + 1)
        .AddParam("user_score", round.UserPoints.Get())
        .AddParam("bot_score", round.OpponentPoints.Get())
        .AddParam("double_cube_state", m_profile.LevelSettings.Cube.Get())
        .AddParam("user_pips_count", info.UserPipsCount)
        .AddParam("bot_pips_count", info.OpponentPipsCount)
        .AddParam("content_id", ContentId())
        .AddParam("mode", Mode())
        .Send();
}

void AnalyticsController::SendCubeAction(std::string_view action)
{
    const auto& analytics = m_profile.AnalyticsSettings;
    const auto& level = m_profile.LevelSettings;
    VellMontAnalytics::Create("g_screen_action")
        .AddParam("screen", "game_screen")
        .AddParam("action", action)
        .AddParam("content_id", ContentId())
        .AddParam("level_num", analytics.LevelNum.Get())
        .AddParam("game_match_complete", analytics.MatchNumberComplete.Get())
        .AddParam("game_number_complete", analytics.GameNumberComplete.Get())
        .AddParam("user_pips_count", PipsOf(OwnerTypes::White))
        .AddParam("bot_pips_count", PipsOf(OwnerTypes::Black))
        .AddParam("time_1s", level.Time1S.Get())
        .AddParam("double_cube_state", level.Cube.Get())
        .AddParam("total_user_score", m_profile.RoundSettings.UserPoints.Get())
        .AddParam("total_bot_score", m_profile.RoundSettings.OpponentPoints.Get())
        .AddParam("balance", m_params.GameConfigId())
        .AddParam("difficulty", Difficulty())
        .Send();
}

void AnalyticsController::SendGGameStart()
{
    const auto& round = m_profile.RoundSettings;
    VellMontAnalytics::Create("g_game_start")
        .AddParam("placement", LevelPlacement())
        .AddParam("level_num", m_profile.AnalyticsSettings.LevelNum.Get())
        .AddParam("game_number_complete", m_profile.AnalyticsSettings.GameNumberComplete.Get())
        .AddParam("balance", m_params.GameConfigId())
        .AddParam("difficulty", Difficulty())
        .AddParam("score_to_win", round.TargetPoints.Get())
        .AddParam("double_cube", int(round.IsCubeEnabled()))
        .AddParam("content_id", ContentId())
        .AddParam("mode", Mode())
        .AddParam("checkers_state", CheckersState())
        .Send();
}

/// What most events of a game begin with.
void AnalyticsController::AddLevel(Event& event, int roundNumber)
{
    const auto& analytics = m_profile.AnalyticsSettings;
    const auto& level = m_profile.LevelSettings;
    const auto& round = m_profile.RoundSettings;
    const OwnerTypes user = m_gameMode.GameData().UserColor;
    event.AddParam("placement", LevelPlacement())
        .AddParam("content_id", ContentId())
        .AddParam("level_num", analytics.LevelNum.Get())
        .AddParam("game_match_complete", analytics.MatchNumberComplete.Get())
        .AddParam("game_number_complete", analytics.GameNumberComplete.Get())
        .AddParam("time_1s", level.Time1S.Get())
        .AddParam("balance", m_params.GameConfigId())
        .AddParam("difficulty", Difficulty())
        .AddParam("mode", Mode())
        .AddParam("move_number", level.MoveNumber.Get())
        .AddParam("score_to_win", round.TargetPoints.Get())
        .AddParam("double_cube", int(round.IsCubeEnabled()))
        .AddParam("double_cube_state", level.Cube.Get())
        .AddParam("user_pips_count", PipsOf(user))
        .AddParam("bot_pips_count", PipsOf(game::GetOppositeOwnerType(user)))
        .AddParam("number_round", roundNumber)
        .AddParam("user_round_mars_wins", round.UserMarsWins.Get())
        .AddParam("bot_round_mars_wins", round.OpponentMarsWins.Get())
        .AddParam("user_round_coke_wins", round.UserCokeWins.Get())
        .AddParam("bot_round_coke_wins", round.OpponentCokeWins.Get())
        .AddParam("total_user_score", round.UserPoints.Get())
        .AddParam("total_bot_score", round.OpponentPoints.Get())
        .AddParam("autocomplete_used", level.AutocompleteUsed > 0)
        .AddParam("pause_used", int(level.AutocompletePauseUsed));
}

void AnalyticsController::SendGGameContinue()
{
    Event event = VellMontAnalytics::Create("g_game_continue");
    AddLevel(event, m_profile.RoundSettings.GamesPlayed() + 1);
    event.AddParam("checkers_state", CheckersState()).Send();
}

void AnalyticsController::SendGStartLevel()
{
    Event event = VellMontAnalytics::Create("g_start_level");
    AddLevel(event, m_profile.RoundSettings.GamesPlayed() + 1);
    event.Send();
}

void AnalyticsController::SendGFinishLevel(bool isUserWon)
{
    const auto& level = m_profile.LevelSettings;
    Event event = VellMontAnalytics::Create("g_finish_level");
    AddLevel(event, m_profile.RoundSettings.GamesPlayed());
    event.AddParam("status", isUserWon ? "win" : "lose")
        .AddParam("user_double_dice_count", level.UserDoubleDiceCount.Get())
        .AddParam("bot_double_dice_count", level.OpponentDoubleDiceCount.Get())
        .AddParam("undo", level.UndoUsed.Get())
        .AddParam("autocomplete", level.AutocompleteUsed.Get())
        .AddParam("user_cube_points_count", level.UserCubePointsCount.Get())
        .AddParam("bot_cube_points_count", level.BotCubePointsCount.Get())
        .Send();
}

void AnalyticsController::SendGGameQuit()
{
    const auto& round = m_profile.RoundSettings;
    Event event = VellMontAnalytics::Create("g_game_quit");
    AddLevel(event, round.GamesPlayed() + 1);
    event.AddParam("continued", int(!m_gameMode.IsNewGame()))
        .AddParam("user_round_wins", round.UserWins.Get())
        .AddParam("bot_round_wins", round.OpponentWins.Get())
        .AddParam("user_double_dice_count", round.UserDoubleDiceCount.Get())
        .AddParam("bot_double_dice_count", round.OpponentDoubleDiceCount.Get())
        .AddParam("undo", round.UndoUsed.Get())
        .AddParam("autocomplete", round.AutocompleteUsed.Get())
        .Send();
}

void AnalyticsController::SendGGameFinish(bool isContinued, bool isUserWon)
{
    const auto& round = m_profile.RoundSettings;
    VellMontAnalytics::Create("g_game_finish")
        .AddParam("placement", LevelPlacement())
        .AddParam("level_num", m_profile.AnalyticsSettings.LevelNum.Get())
        .AddParam("game_number_complete", m_profile.AnalyticsSettings.GameNumberComplete.Get())
        .AddParam("time_1s", round.Time1S.Get())
        .AddParam("balance", m_params.GameConfigId())
        .AddParam("continued", int(isContinued))
        .AddParam("status", isUserWon ? "win" : "lose")
        .AddParam("difficulty", Difficulty())
        .AddParam("score_to_win", round.TargetPoints.Get())
        .AddParam("double_cube", int(round.IsCubeEnabled()))
        .AddParam("number_round", round.GamesPlayed())
        .AddParam("user_round_wins", round.UserWins.Get())
        .AddParam("bot_round_wins", round.OpponentWins.Get())
        .AddParam("user_round_mars_wins", round.UserMarsWins.Get())
        .AddParam("bot_round_mars_wins", round.OpponentMarsWins.Get())
        .AddParam("user_round_coke_wins", round.UserCokeWins.Get())
        .AddParam("bot_round_coke_wins", round.OpponentCokeWins.Get())
        .AddParam("total_user_score", round.UserPoints.Get())
        .AddParam("total_bot_score", round.OpponentPoints.Get())
        .AddParam("autocomplete_used", round.AutocompleteUsed > 0)
        .AddParam("pause_used", int(round.AutocompletePauseUsed))
        .AddParam("content_id", ContentId())
        .AddParam("mode", Mode())
        .AddParam("move_number", m_profile.LevelSettings.MoveNumber.Get())
        .AddParam("user_double_dice_count", round.UserDoubleDiceCount.Get())
        .AddParam("bot_double_dice_count", round.OpponentDoubleDiceCount.Get())
        .AddParam("undo", round.UndoUsed.Get())
        .AddParam("autocomplete", round.AutocompleteUsed.Get())
        .AddParam("user_cube_points_count", round.UserCubePointsCount.Get())
        .AddParam("bot_cube_points_count", round.BotCubePointsCount.Get())
        .Send();
}

void AnalyticsController::SendSolvedGameNumber()
{
    const int number = m_profile.AnalyticsSettings.GameNumberComplete;
    constexpr std::array FirstOnes = {1, 2, 3, 5, 10, 20, 30, 50, 75, 100};
    const bool isLaterOne = number > 100 && number <= 1000 && number % 50 == 0;
    if (isLaterOne || std::ranges::find(FirstOnes, number) != FirstOnes.end())
        VellMontAnalytics::Create(fmt::format("solved{}", number)).Send();
}

void AnalyticsController::SendEveryNGame()
{
    for (const int step : {5, 10, 30, 50, 75, 100})
        if (m_profile.AnalyticsSettings.MatchNumberComplete % step == 0)
            VellMontAnalytics::Create(fmt::format("every{}game", step)).Send();
}

void AnalyticsController::SendGMessage(std::string_view type)
{
    Event::Create("g_game_message").AddParam("type", type).AddParam("content_id", ContentId()).Send();
}

void AnalyticsController::SendGSettingsDisplay()
{
    auto& number = m_profile.AnalyticsSettings.SettingsNumber;
    number += 1;
    VellMontAnalytics::Create("g_settings_display")
        .AddParam("placement", SettingsPlacement())
        .AddParam("number", number.Get())
        .Send();
}

void AnalyticsController::SendGSettingsAction(std::string_view action)
{
    VellMontAnalytics::Create("g_settings_action")
        .AddParam("placement", SettingsPlacement())
        .AddParam("action", action)
        .AddParam("number", m_profile.AnalyticsSettings.SettingsNumber.Get())
        .Send();
}

void AnalyticsController::SendGTutorialDisplay(profile::UserExperienceLevel level)
{
    Event event = Event::Create("g_tutorial_display");
    AddTutorial(event, level);
    event.Send();
}

void AnalyticsController::SendGTutorialAction(
    profile::UserExperienceLevel level, int stepOrder, std::string_view action)
{
    Event event = Event::Create("g_tutorial_action");
    AddTutorial(event, level);
    event.AddParam("screen", stepOrder).AddParam("action", action).Send();
}

void AnalyticsController::SendGTutorialFinish(profile::UserExperienceLevel level)
{
    Event event = Event::Create("g_tutorial_finish");
    AddTutorial(event, level);
    event.Send();
}

void AnalyticsController::AddTutorial(Event& event, profile::UserExperienceLevel level) const
{
    using enum profile::UserExperienceLevel;
    event
        .AddParam("type", level == None          ? "default"
                          : level == Experienced ? "onboarding_expert"
                                                 : "onboarding_new")
        .AddParam("placement", m_profile.GameSettings.IsTutorialCompleted ? "settings" : "install")
        .AddParam("number", m_profile.AnalyticsSettings.TutorialNumber.Get());
}

void AnalyticsController::SendHint(std::string_view event, std::string_view hintType)
{
    VellMontAnalytics::Create(event)
        .AddParam("game_number_complete", m_profile.AnalyticsSettings.GameNumberComplete.Get())
        .AddParam("type", hintType)
        .Send();
}

std::string AnalyticsController::Difficulty() const
{
    return TextUnlessNegative(m_profile.GameSettings.GetBotDifficulty(int(m_gameMode.GameData().Mode())));
}

std::string AnalyticsController::ContentId() const
{
    return TextUnlessNegative(m_gameMode.GameData().LevelId);
}

std::string_view AnalyticsController::Mode() const
{
    return m_gameMode.AnalyticsName();
}

std::string_view AnalyticsController::LevelPlacement() const
{
    const auto placement = m_gameMode.AnalyticsPlacement();
    return placement ? *placement : ScreenHistory::PlacementOfMatch();
}

/// Of levels that begin from a position of their own.
std::string AnalyticsController::CheckersState() const
{
    if (m_gameMode.GameData().Mode() == GameModeType::Default) return "";

    const profile::BoardData& board = m_profile.LevelSettings.BoardData();
    if (!board.HasProgress()) return "";
    return fmt::format(
        "White = {};Black = {};", fmt::join(board.WhiteCheckers, ","), fmt::join(board.BlackCheckers, ","));
}

int AnalyticsController::PipsOf(OwnerTypes side) const
{
    return game::BoardDataUtils::GetPipsLeft(m_profile.LevelSettings.BoardData(), side);
}

} // namespace analytics
