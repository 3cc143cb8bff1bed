/*
 * Runs the opener and the windows it shows in a headless game. One fixture plays both the event
 * and the adapter to the game: its flags decide what the opener finds, and calls that reach it are
 * written to Notes. Take lets the game run, then returns these notes together with the name of the
 * top window, so that one string shows both what was called and what the player sees.
 */
#include "modules/events_core/CommonEventScreenOpener.h"

#include "core/di/ProjectContext.h"
#include "platform/Application.h"
#include "run/HeadlessGame.h"
#include "ui/kit/VellPopup.h"
#include "ui/windows/WindowsManager.h"

#include <doctest/doctest.h>

namespace modules::events_core
{

namespace
{

struct EventToOpenRun final : IEventsAdapterUi, IEventToOpen
{
    static constexpr int LiftedOrder = 70;

    EventToOpenRun() { Game.Run(1); }

    ui::IWindowsManager* GetWindowsManager() override
    {
        return core::ProjectContext::GetInstance<ui::WindowsManager>();
    }
    void OpenStartScreen() override { Notes += "menu "; }
    void ReturnToWinScreen() override {}
    bool IsCanShowFullUi() const override { return IsReady; }
    engine::EventSource<>& CanShowFullUi() override { return m_ready; }
    bool HasValidationError() const override { return IsDamaged; }
    Downloads GetDownloadInfo() const override { return Info; }
    void ResetFailsAndRestartDownload() override { Notes += "again "; }
    engine::EventSource<EventsAlertPopupType>& Failed() override { return m_failed; }
    bool OpenEventScreen() override
    {
        Notes += "event ";
        return true;
    }

    void BecomeReady() { m_ready.Raise(); }
    void Fail(EventsAlertPopupType type) { m_failed.Raise(type); }
    /// What has happened, and what is on top then.
    std::string Take()
    {
        // Windows need the game to run before the top one is asked for. The notes are emptied
        // here, so the next check sees just what came after this one.
        Game.Run(0.6);
        return std::exchange(Notes, {}) + Game.TopWindow();
    }

    run::HeadlessGame Game{shell::Options{.Scene = "Gallery"}};
    std::string Notes;
    bool IsReady = false;
    bool IsDamaged = false;
    Downloads Info;
    SubControllerUi Ui{*this, nullptr, LiftedOrder};
    CommonEventScreenOpener Opener{*this, Ui};

private:
    engine::Event<EventToOpenRun> m_ready;
    engine::Event<EventToOpenRun, EventsAlertPopupType> m_failed;
};

} // namespace

TEST_CASE("CommonEventScreenOpener: an event opens, is waited for, or says why not")
{
    EventToOpenRun run;
    SUBCASE("ready")
    {
        // Both flags are set to show the order: an event that can be shown opens even if it also
        // reports a validation error.
        run.IsReady = run.IsDamaged = true;
        CHECK(run.Opener.TryOpen({}));
        CHECK(run.Take() == "event gallery");
    }
    SUBCASE("damaged")
    {
        run.IsDamaged = true;
        CHECK(run.Opener.TryOpen({}));
        CHECK(run.Take() == "smth_wrong_popup");
        run.Game.Press(engine::Key::Back);
        CHECK(run.Take() == "gallery");
    }
    SUBCASE("without room, whatever else")
    {
        // Three errors at once, with requests still going on: lack of space is asked about first
        // and hides the other two.
        run.Info = {.HasOfflineError = true, .HasSpaceError = true, .HasOtherError = true};
        CHECK(run.Opener.TryOpen({}));
        CHECK(run.Take() == "storage_full_popup");
    }
    SUBCASE("given up, and no network")
    {
        run.Info.IsAllRequestsFinished = true;
        // All requests have ended, so the opener asks for the network itself; the download flags
        // are all false here.
        platform::Application::Current().SetNetwork(false);
        CHECK(run.Opener.TryOpen({}));
        CHECK(run.Take() == "no_internet_popup");
    }
    SUBCASE("given up, but there is a network now")
    {
        run.Info.IsAllRequestsFinished = true;
        CHECK(run.Opener.TryOpen({}));
        CHECK(run.Take() == "again loading_screen");
        // The loading screen is already up and m_waiting isn't empty, so a second wish is refused.
        CHECK_FALSE(run.Opener.TryOpen({}));
        run.BecomeReady();
        // The first call emptied the subscriptions, so this one reaches nobody and "event " is
        // noted once. The loading screen stays on top because the fixture's OpenEventScreen opens
        // no window.
        run.BecomeReady();
        CHECK(run.Take() == "event loading_screen");
    }
    SUBCASE("it fails while the player waits")
    {
        CHECK(run.Opener.TryOpen({}));
        run.Fail(EventsAlertPopupType::NoInternet);
        CHECK(run.Take() == "no_internet_popup");
        run.Game.Press(engine::Key::Back);
        // Closing the pop-up after a failed wait leads to the start screen, unlike the pop-ups
        // that TryOpen shows, which leave the player where they were.
        CHECK(run.Take().starts_with("menu "));
    }
    SUBCASE("the player doesn't want to wait")
    {
        CHECK(run.Opener.TryOpen({}));
        run.Take();
        run.Game.Press(engine::Key::Back);
        CHECK(run.Take() == "gallery");
        // Back has closed the loading screen and with it ended the wait. Neither the event
        // becoming ready nor its end may now open anything or add "menu ".
        run.BecomeReady();
        run.Opener.OnTerminated();
        CHECK(run.Take() == "gallery");
    }
}

TEST_CASE("SubControllerUi: what events show lies above other canvases, and closes when they say so")
{
    EventToOpenRun run;
    const common::PagesPopupSettings popup{.Pages = {common::FinishPage({}, {})}};
    CHECK(run.Ui.OpenCommonFinish(popup, {}, true));
    CHECK(run.Take() == "events_finish_common");
    const auto& window = dynamic_cast<const common::FinishPopup&>(*run.GetWindowsManager()->GetTop());
    CHECK(window.Owner().FindBelow<engine::Canvas>()->Order() == run.LiftedOrder);
    // The finish window is open but no tutorial is, so this call must report false and leave the
    // window alone.
    CHECK_FALSE(run.Ui.CloseCommonTutorial(true));
    CHECK(run.Ui.CloseCommonFinish(true));
    CHECK(run.Take() == "gallery");

    // The order given here, 80, takes the place of the 70 that the fixture passed to
    // SubControllerUi.
    CHECK(run.Ui.ShowAlertPopup(EventsAlertPopupType::NoInternet, {}, {.SortingOrder = 80}));
    CHECK(run.Take() == "no_internet_popup");
    const auto& alert = *run.GetWindowsManager()->GetView<ui::VellPopupView>();
    CHECK(alert.Owner().FindBelow<engine::Canvas>()->Order() == 80);
}

} // namespace modules::events_core
