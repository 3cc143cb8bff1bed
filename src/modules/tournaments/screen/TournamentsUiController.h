#pragma once

#include "modules/tournaments/TournamentsAnalytics.h"
#include "modules/tournaments/TournamentsController.h"
#include "ui/windows/IWindowsManager.h"

namespace modules::tournaments
{

/// What the module's screens ask of the game.
class ITournamentsUiAdapter
{
public:
    virtual ~ITournamentsUiAdapter() = default;

    /// On which all windows open; null where there is none.
    virtual ui::IWindowsManager* GetWindowsManager() = 0;
    /// A pop-up waits for its moment. The game calls `TryShowPendingPopUp` then, perhaps at once.
    virtual void RequestShowPopUp() = 0;
    virtual void CancelRequestShowPopup() = 0;
    /// For what isn't a button of the kit: those are heard by themselves.
    virtual void RequestClickSound() = 0;
    virtual void ShowHelpCenter() = 0;
};

/// What a screen of a tournament is opened with.
struct TournamentUISettings
{
    std::shared_ptr<TournamentEvent> Tournament;
    /// The screen that it was opened from, for the statistics.
    std::string Placement;
    /// It asks the service for the latest places.
    bool SendRequest = false;
    /// A look from within a game: nothing leads on to another one.
    bool IsModal = false;
};

/// Open leaderboards show the last places themselves before the player hears how it has ended.
class ILeaderboardsView
{
public:
    virtual ~ILeaderboardsView() = default;
    virtual void ProceedTournamentFinished(ui::Action onShown) = 0;
};

/// Decides which screen or pop-up of the tournaments is shown, and when.
class TournamentsUiController : public core::StaticInstance<TournamentsUiController>
{
public:
    TournamentsUiController(TournamentsController& tournaments, ITournamentsUiAdapter& adapter);
    ~TournamentsUiController();

    TournamentsController& Tournaments;
    ITournamentsUiAdapter& Adapter;

    /// Once on this device: the player has met tournaments.
    engine::Event<TournamentsUiController> BannerShownFirst;

    /// Of the current tournament; with no package or a silent one there is none.
    std::string BannerTemplate() const;
    /// A tournament shows its banner for the first time.
    void OnBannerShown();
    void OnBannerClicked();
    /// The same from within a game, with a motion of the game's own.
    void OpenLeaderboardWithClientTransition(ui::Transition transition);
    void OnWidgetClicked();
    /// True when the link is for tournaments, and one of their screens is open now.
    bool OpenFromDeeplink(const std::string& link);
    /// The game has a moment for what waits.
    void TryShowPendingPopUp();
    void ShowTutorialPopUp();
    bool IsTutorialPopUpShown() const;
    /// The latest places couldn't be had. `onClosed` follows the player's answer.
    void ShowUpdateFail(ui::Action onClosed);

    /// Null while none is open.
    void SetLeaderboards(ILeaderboardsView* view) { m_leaderboards = view; }
    /// With the current package; null when there is no window to open on.
    ui::IWindowsManager* WindowsManager();

private:
    enum class PopUp
    {
        None,
        CalibrationPassed,
        TournamentEnded,
    };
    enum class Alert
    {
        NoInternet,
        LeaderboardUpdateFail,
        SmthWrong,
    };

    bool CanShowUi() const;
    void Request(PopUp type);
    void ProceedEventFinish();
    void ShowFinishPopUp();
    void ShowCalibrationFinished();
    void ShowAwards(const std::vector<std::uint32_t>& medals);
    void ShowNextTime();
    void ShowAlert(Alert alert, ui::Action onClosed = {});

    /// True when the tournament is one to be shown, whatever becomes of it.
    bool OpenCurrent(const std::string& placement, bool sendsRequest, ui::Transition transition = nullptr);
    bool IsUnreachable(const TournamentEvent& tournament) const;
    void OpenScreen(const TournamentUISettings& settings, ui::Transition transition = nullptr);
    void OpenLoadingScreen(const std::string& placement);
    bool IsScreenOpened();
    std::string TopScreen();

    PopUp m_requested = PopUp::None;
    ILeaderboardsView* m_leaderboards = nullptr;
    std::shared_ptr<ui::UiSceneSettingsBase> m_sceneSettings;
    engine::Subscriptions m_subscriptions;
    int m_loading = 0; ///< tells apart what waits for an answer
};

} // namespace modules::tournaments
