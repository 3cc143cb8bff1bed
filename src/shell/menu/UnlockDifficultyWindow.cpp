/*
 * Fills and runs the pop-up that announces a new difficulty. Open stores the settings and has the
 * view build one row per difficulty, then OnSubscribe connects the two buttons. Starting goes
 * through the usual new-game logic, in a variant that selects the new difficulty and closes the
 * pop-up just before the options appear; the other button simply goes back.
 */
#include "shell/menu/UnlockDifficultyWindow.h"

#include "analytics/AnalyticsController.h"
#include "core/di/ProjectContext.h"
#include "engine/Template.h"
#include "engine/Type.h"
#include "game/bot/BotLocalizationKeys.h"
#include "localization/TextOf.h"
#include "profile/GameSettings.h"

namespace shell
{

using localization::TextOf;

namespace
{

constexpr std::string_view UnlockedDifficultyScreen = "unlocked_difficulty";

// With 1 unlocked and a maximum of 3, the rows from 0 to 3 are available, unlocked, unavailable,
// unavailable.
const char* RowOf(int difficulty, int unlocked)
{
    return difficulty < unlocked    ? "menu/difficulty_available"
           : difficulty == unlocked ? "menu/difficulty_unlocked"
                                    : "menu/difficulty_unavailable";
}

/// The options come up with the new opponent chosen, in place of the pop-up.
class StartNewGameWithUnlockedDifficultyLogic final : public StartNewGameDefaultLogic
{
public:
    StartNewGameWithUnlockedDifficultyLogic(
        profile::UserProfileManager& profile, ui::IWindowsManager& windows, int difficulty)
        : StartNewGameDefaultLogic(profile, windows), m_difficulty(difficulty)
    {
    }

private:
    // Called by the base class after any question about lost progress. A player who declines that
    // question therefore keeps the old difficulty and the pop-up.
    void BeforeGameOptions() override
    {
        Profile().GameSettings.BotDifficulty = m_difficulty;
        Windows().Close<UnlockDifficultyWindowController>();
    }

    int m_difficulty;
};

} // namespace

void UnlockDifficultyWindowView::Prepare(
    const UnlockDifficultyWindowSettings& settings, const std::string& description)
{
    // Rows from the template or an earlier opening must be gone before new ones are added to the
    // same parent.
    for (engine::Object* row : m_difficultiesParent->ChildList())
        row->DestroyNow();
    std::string_view last;
    // The maximum is included, so 3 gives four rows. It must have a name in the table of
    // difficulties, or at() throws.
    for (int i = 0; i <= settings.MaxDifficulty; ++i)
    {
        const std::string_view row = RowOf(i, settings.UnlockedDifficulty);
        // A separator goes between neighbours of the same kind: with 1 unlocked out of 3 there is
        // one, between rows 2 and 3. With 3 unlocked there are two, among the available rows 0 to
        // 2.
        if (row == last) engine::MakeFromTemplate("menu/difficulty_separator", *m_difficultiesParent);
        last = row;
        engine::MakeFromTemplate(row, *m_difficultiesParent)
            .FindBelow<engine::Text>()
            ->SetText(TextOf(game::BotLocalizationKeys::Difficulties.at(std::size_t(i))));
    }
    m_description->SetText(description);
    m_lastDifficultyUnlockedExtraSpace->SetActive(settings.UnlockedDifficulty == settings.MaxDifficulty);
}

void UnlockDifficultyWindowController::Open(const UnlockDifficultyWindowSettings& settings)
{
    analytics::AnalyticsController::SendUnlockedDifficultyScreen(settings.UnlockedDifficulty);
    m_settings = settings;
    // Logic left from an earlier opening would still carry that opening's difficulty.
    m_startNewGameLogic.reset();
    using namespace game::BotLocalizationKeys;
    // One game won has its own set of sentences; for 2 or more the other set is used. The unlocked
    // difficulty picks the sentence, and the count is passed to it.
    const Keys& keys = settings.WonGamesCount == 1 ? UserWonOneGameToUnlockNewDifficultyKeys
                                                   : UserWonMoreThanOneGameToUnlockNewDifficultyKeys;
    GetViewAs().Prepare(
        settings, TextOf(keys.at(std::size_t(settings.UnlockedDifficulty)), settings.WonGamesCount));
}

void UnlockDifficultyWindowController::OnSubscribe()
{
    // An empty handler, not a null one: the back key does nothing here, and the player has to
    // choose a button.
    Manager().SetOnEscape([] {});
    GetViewAs().SubscribeOnce(
        [this]
        {
            analytics::AnalyticsController::SendGScreenAction(
                UnlockedDifficultyScreen, "start_new_difficulty");
            // Kept in a member, because a question about lost progress may call back into it after
            // this handler has returned.
            if (!m_startNewGameLogic)
                m_startNewGameLogic = std::make_unique<StartNewGameWithUnlockedDifficultyLogic>(
                    core::Need<profile::UserProfileManager>(), Manager(), m_settings.UnlockedDifficulty);
            m_startNewGameLogic->StartNewGame();
        },
        [this]
        {
            analytics::AnalyticsController::SendGScreenAction(UnlockedDifficultyScreen, "later");
            Manager().Back();
        });
}

} // namespace shell

template struct engine::Registered<shell::UnlockDifficultyWindowView>;
