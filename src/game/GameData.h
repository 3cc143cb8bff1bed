#pragma once

#include "game/Sides.h"

#include <optional>
#include <string_view>

namespace profile
{
class UserProfileManager;
}
namespace ui
{
class IWindowsManager;
}

namespace game
{

/// In what a game is played.
enum class GameModeType
{
    Default = 0,
    Tutorial = 1,
    DailyChallenge = 2,
    LiveOps = 3,
    EventsCore = 5,
};

/// Who plays.
enum class GameplayType
{
    PvP = 0,
    PvB = 1,
    BvB = 2,
    Autocomplete = 3,
};

struct WinWindowSettings;

/// What a game is about, and all that others ask about its kind. This is a match from the menu; a live module
/// derives its own, and hands it to `GameModeController::StartGame`.
struct DefaultGameData
{
    explicit DefaultGameData(int levelId = -1) : LevelId(levelId) {}
    virtual ~DefaultGameData() = default;

    int LevelId = -1; ///< -1 starts from the usual position
    float LevelProgress = 0;
    OwnerTypes UserColor = OwnerTypes::White;
    game::GameplayType GameplayType = game::GameplayType::PvB;

    bool HasLevelProgress() const { return LevelProgress > 0 && LevelProgress < 1; }

    virtual GameModeType Mode() const { return GameModeType::Default; }
    /// Chooses the records that the game is kept in.
    virtual void SetSaveKey(profile::UserProfileManager& profile) const;

    // In analytics: how it is called, and where the player chose it, unless the screens before tell that.
    virtual std::string_view AnalyticsName() const { return "main"; }
    virtual std::optional<std::string_view> AnalyticsPlacement() const { return {}; }
    /// What the question for a rating is asked for.
    virtual int RateUsPlacement() const { return 0; }

    // For the module whose level it is.
    virtual void StartLevel() {}
    virtual void WinLevel() {}
    virtual void LoseLevel() {}
    virtual void UpdateLevelProgress() {}

    // Open the window that ends it. After false the usual one does.
    virtual bool OpenWinWindow(const WinWindowSettings&) { return false; }
    virtual bool OpenLoseWindow(const WinWindowSettings& settings) { return OpenWinWindow(settings); }

    /// The way back, once the menu has opened after this game: the module's own screen, above the menu or in
    /// its place. False where none opens; a menu that was closed for it comes back then.
    virtual bool ReturnToModule(ui::IWindowsManager&) { return false; }
};

struct TutorialGameData final : DefaultGameData
{
    GameModeType Mode() const override { return GameModeType::Tutorial; }
    std::string_view AnalyticsName() const override { return ""; }
    std::optional<std::string_view> AnalyticsPlacement() const override { return ""; }
};

} // namespace game
