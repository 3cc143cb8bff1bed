#include "engine/Template.h"
#include "engine/canvas/PaintOrder.h"
#include "engine/canvas/Text.h"
#include "localization/GameTexts.h"
#include "localization/TextOf.h"
#include "run/MenuRun.h"
#include "table/results/FinishRoundWindowController.h"
#include "table/results/WinWindowController.h"
#include "table/tutorial/TutorialStepData.h"
#include "table/window/AreYouSureWindowController.h"
#include "table/window/DoubleScoreWindowController.h"
#include "ui/windows/WindowsManager.h"

namespace shell
{

namespace
{

/// What reaches beyond its place, or is cut off there.
std::string FindLongTexts(engine::Host& host)
{
    constexpr float Tolerance = 1;
    engine::PaintOrder order;
    order.Collect(host.Scenes().Roots());
    std::string found;
    for (const auto& item : order.Items())
    {
        const auto* text = dynamic_cast<const engine::Text*>(item.What);
        if (!text || item.Opacity == 0 || text->GetText().empty()) continue;

        const engine::Rect room = text->Place().OwnRect(), ink = text->Ink();
        if (ink.Width > room.Width + Tolerance || ink.Height > room.Height + Tolerance)
            found += fmt::format("{}: \"{}\" is {:.0f} x {:.0f} in {:.0f} x {:.0f}\n", text->Owner().Name(),
                text->GetText(), ink.Width, ink.Height, room.Width, room.Height);
    }
    return found;
}

} // namespace

TEST_CASE("TextsOnScreen: every language fits its places on a phone")
{
    run::MenuRun game;
    game::GameEvent<bool> answered;
    for (const auto& file : localization::LoadGameLanguages().Files)
    {
        CAPTURE(file.FileCode);
        game.Profile().ResetRoundProgress();
        game.Get<localization::LocalizationControllerBase>().SetLanguage(file.LanguageCode());
        game.OpenMenuAnew();
        const auto check = [&]
        {
            CAPTURE(game.TopWindow());
            CHECK(FindLongTexts(game.Running()) == "");
        };
        check();
        for (const char* button : {"SettingsButton", "AboutButton", "DoneButton", "NewGameButton"})
        {
            game.TapAll({button});
            check();
        }
        game.TapAll({"NewGameButton"});
        game.Run(2);
        check();

        auto& windows = game.Get<ui::WindowsManager>();
        const auto checkPopup = [&]<class Window>(std::type_identity<Window>, const auto& settings)
        {
            windows.OpenWith<Window>(settings, true);
            game.Run(1);
            check();
            windows.Close<Window>();
            game.Run(1);
        };
        using namespace table;
        checkPopup(std::type_identity<AreYouSureWindowController>(),
            AreYouSureWindowSettings::CreateNewGameSettings({}));
        for (const auto player : {game::PlayerTypes::User, game::PlayerTypes::Bot})
            checkPopup(std::type_identity<DoubleScoreWindowController>(),
                DoubleScoreOffer{{64, player, answered}, {}});
        checkPopup(std::type_identity<FinishRoundWindowController>(),
            FinishRoundWindowSettings{{true, 2, false, 10, 8, 12, 20, 10}, {}});
        for (const bool isWon : {true, false})
            checkPopup(
                std::type_identity<WinWindowController>(), game::WinWindowSettings{true, isWon, 11, 10});
    }
}

TEST_CASE("TextsOnScreen: no lesson needs more than two rows on a phone")
{
    run::MenuRun game;
    engine::Object& root = *game.Running().Scenes().Roots().front();
    const auto& box =
        *engine::MakeFromTemplate("table/popover", root).FindChild("PopoverText")->Find<engine::Text>();
    const auto& header = *engine::MakeFromTemplate("table/tutorial_window", root)
                              .FindChild("StepDescription")
                              ->Find<engine::Text>();
    for (const auto& file : localization::LoadGameLanguages().Files)
    {
        CAPTURE(file.FileCode);
        game.Get<localization::LocalizationControllerBase>().SetLanguage(file.LanguageCode());
        const auto check = [](const engine::Text& text, const std::string& key, float width)
        {
            CAPTURE(key);
            if (!key.empty()) CHECK(text.RowsOf(localization::TextOf(key), {width, 1000}).size() <= 2);
        };
        for (const char* list : {"new_players", "experienced_players"})
            for (const table::TutorialStepData& step : table::LoadTutorialSteps(list))
            {
                check(box, step.TextKey, 303);
                for (const table::MoveInfo& move : step.Moves)
                    check(box, move.PopoverTextKey, 303);
            }
        for (const table::TutorialStepData& step : table::LoadTutorialSteps("tutorial"))
            check(header, fmt::format("tutorial_step_{}", step.Id), 327);
    }
}

} // namespace shell
