#pragma once

#include "engine/Subscriptions.h"
#include "modules/daily_challenge/result/DailyChallengeResultView.h"
#include "ui/windows/AbstractWindowController.h"

namespace modules::daily_challenge
{

struct DailyChallengeGameResultScreenSettings
{
    engine::DateTime Day; ///< whose level it was
    float Progress = 0;
    /// Templates of what stands below the result, from above.
    std::vector<std::string> Widgets = {};
    /// The star's rectangle in the world: from there it goes on in the calendar.
    std::function<void(const engine::Rect& star)> OnOpenDailyChallengeCalendar = {};
    std::function<void()> OnRestart = {};
    /// Of a level that was won: takes the star's place. This game has none.
    engine::Sprite Picture = {};
    /// Of all copies: the window is made anew when it comes back, and isn't celebrated twice.
    std::shared_ptr<bool> WasShown = std::make_shared<bool>(false);
};

/// The end of a day's level, above the table. The player goes on to the calendar.
class DailyChallengeGameResultScreen : public ui::AbstractWindowController<DailyChallengeResultView>,
                                       public ui::IOpen<DailyChallengeGameResultScreenSettings>
{
public:
    void Open(const DailyChallengeGameResultScreenSettings& settings) override { m_settings = settings; }

protected:
    const DailyChallengeGameResultScreenSettings& Settings() const { return m_settings; }
    engine::Subscriptions& Clicks() { return m_clicks; }
    /// True once for each result.
    bool TakeFirstShow() { return !std::exchange(*m_settings.WasShown, true); }
    void OnUnsubscribe() override;
    /// Nothing answers any more.
    void EndInput();
    void GoToCalendar() const { m_settings.OnOpenDailyChallengeCalendar(GetViewAs().StarInWorld()); }

private:
    DailyChallengeGameResultScreenSettings m_settings;
    engine::Subscriptions m_clicks;
};

class DailyChallengeWinScreen final : public DailyChallengeGameResultScreen
{
public:
    std::string ScreenId() const override { return "dc_win_screen"; }

protected:
    void OnShow(bool playAnimation, ui::Action onComplete) override;
    void OnSubscribe() override;

private:
    void NextLevel();
};

/// Here the player can also try again.
class DailyChallengeLoseScreen final : public DailyChallengeGameResultScreen
{
public:
    std::string ScreenId() const override { return "dc_lose_screen"; }

protected:
    void OnShow(bool playAnimation, ui::Action onComplete) override;
    void OnSubscribe() override;
};

/// The templates of both, for the game's windows manager.
std::shared_ptr<ui::UiSceneSettingsBase> DailyChallengeResultSceneSettings();

} // namespace modules::daily_challenge
