#include "core/di/ProjectContext.h"
#include "engine/canvas/Text.h"
#include "localization/LocalizationController.h"
#include "localization/TextOf.h"
#include "modules/common/PagesPopup.h"
#include "modules/events_core/EventsTestGame.h"
#include "run/HeadlessGame.h"
#include "services/Services.h"
#include "sound/PlaybackController.h"
#include "themes/ThemeManager.h"
#include "ui/kit/VellPopup.h"
#include "ui/windows/WindowsManager.h"

#include <doctest/doctest.h>

namespace shell
{

namespace
{

using namespace modules::common;

struct EventPopupsRun
{
    EventPopupsRun() { Game.Run(1); }

    ui::WindowsManager& Windows() { return core::Need<ui::WindowsManager>(); }
    /// Its button, its pages and its end are noted.
    template <class Popup>
    void Open(std::string name, int pages)
    {
        PagesPopupSettings settings;
        settings.Title = [name] { return localization::TextOf("common_done") + name; };
        for (int page = 0; page < pages; ++page)
            settings.Pages.push_back(PicturePage({}, [page] { return std::to_string(page); }));
        settings.OnPageChanged = [this](int index) { Notes += std::to_string(index); };
        settings.OnClosed = [this, name] { Notes += name + " over "; };
        Windows().OpenWith<Popup>(settings, true);
        Game.Run(0.6);
    }
    std::string TakeNotes() { return std::exchange(Notes, {}); }

    run::HeadlessGame Game{Options{.Scene = "Gallery"}};
    std::string Notes;
};

} // namespace

TEST_CASE("PagesPopup: one ending after another, each with its own words")
{
    EventPopupsRun run;
    for (const std::string name : {"Map", "Kites"})
    {
        run.Open<FinishPopup>(name, 1);
        CHECK(run.Game.TextOf("Title") == "Done" + name);
        CHECK_FALSE(run.Game.IsReady("Dots"));
        run.Game.Press(engine::Key::Back);
        run.Game.Run(0.6);
        CHECK(run.TakeNotes() == "0" + name + " over ");
    }
}

TEST_CASE("PagesPopup: pages turn by button, dots, finger and back key")
{
    EventPopupsRun run;
    run.Open<TutorialPopup>("Rules", 3);
    CHECK(run.TakeNotes() == "0");
    const auto taps = [] { return sound::PlaybackController::GetPlayingSounds(sound::SoundType::BtnTap); };
    const auto turn = [&](auto how)
    {
        how();
        const int heard = taps(); // it is short
        run.Game.Run(0.6);
        CHECK(heard == (run.Notes.empty() ? 0 : 1));
        return run.TakeNotes();
    };
    CHECK(turn([&] { run.Game.Tap("NextButton"); }) == "1");
    CHECK(turn([&] { run.Game.Tap("Dots"); }) == "2");
    CHECK(turn([&] { run.Game.Tap("Dots"); }) == "1");
    CHECK(turn([&] { run.Game.Drag({250, 300}, {100, 300}); }) == "2");
    CHECK(turn([&] { run.Game.Press(engine::Key::Back); }) == "1");
    CHECK(turn([&] { run.Game.Drag({100, 300}, {250, 300}); }) == "0");
    CHECK(turn([&] { run.Game.Press(engine::Key::Back); }) == "");
    for (int i = 0; i < 3; ++i)
        turn([&] { run.Game.Tap("NextButton"); });
    CHECK(run.Game.TopWindow() == "gallery");
}

TEST_CASE("PagesPopup: pages whose templates were made for something else stay empty, and still turn")
{
    EventPopupsRun run;
    PagesPopupSettings settings{.Pages = {FinishPage({}, {}), CountedPage({}, {}, "25")}};
    for (PopupPage& page : settings.Pages)
        page.Template = "modules/ring";
    settings.OnClosed = [&run] { run.Notes += "over"; };
    run.Windows().OpenWith<TutorialPopup>(settings, true);
    for (int i = 0; i < 2; ++i)
    {
        run.Game.Run(0.6);
        run.Game.Tap("NextButton");
    }
    run.Game.Run(0.6);
    CHECK(run.TakeNotes() == "over");
    CHECK_FALSE(run.Game.TakeErrors().empty());
}

TEST_CASE("PagesPopup: what covers it doesn't end it, and it follows language and theme")
{
    EventPopupsRun run;
    run.Open<TutorialPopup>("!", 2);
    run.Game.Tap("NextButton");
    run.Game.Run(0.5);
    run.TakeNotes();
    run.Windows().OpenWith<ui::VellPopupController>(
        ui::VellPopupData{.TitleKey = "um_storage_full_popup_title", .TextKey = "um_storage_full_popup_text"},
        true);
    run.Game.Run(0.5);
    localization::LocalizationControllerBase::Instance()->SetLanguage("de");
    themes::ThemeManager::SetThemeStatic(1);
    run.Windows().Back();
    run.Game.Run(0.5);
    CHECK(run.TakeNotes() == "");
    CHECK(run.Game.TextOf("Title") == "Fertig!");
    run.Game.Tap("NextButton");
    run.Game.Run(0.6);
    CHECK(run.TakeNotes() == "! over ");
}

TEST_CASE("EventsCore: the player hears of each event that has ended, one after the other")
{
    EventPopupsRun run;
    auto& service = services::FindServices()->Events;
    for (const std::uint32_t id : {1, 2})
        service.SetEvent({.Meta = {.EventType = modules::events_core::TestEventType::TypeId,
                              .EventId = id,
                              .DurationSec = 10 * id}});
    native_bridge::TestConfig config;
    modules::events_core::EventsTestGame game;
    game.Windows = &run.Windows();
    net::VNetwork network(*core::ProjectContext::GetInstance<native_bridge::IVellAppController>(), config);
    modules::events_core::TestEventType type;
    modules::events_core::EventsController events(game.Managers(type, config, network));
    auto& ui = events.PublicApi.Ui;
    const auto asked =
        ui.ShowPopupRequest.Subscribe([&] { ui.TryShowPopup([&] { run.Notes += "closed "; }); });
    events.Initialize();
    run.Game.Run(30);
    for (const char* title : {"Event 1", "Event 2"})
    {
        CHECK(run.Game.TextOf("Title") == title);
        run.Game.Tap("NextButton");
        run.Game.Run(0.6);
        CHECK(run.TakeNotes() == "closed ");
        ui.RequestShowPopup();
        run.Game.Run(0.6);
    }
    CHECK(run.Game.TopWindow() == "gallery");
}

} // namespace shell
