#pragma once

#include "engine/canvas/Text.h"
#include "shell/menu/StartNewGameLogic.h"
#include "table/window/PopupView.h"
#include "ui/windows/AbstractWindowController.h"

namespace shell
{

/// Difficulties count from 0, the easiest.
struct UnlockDifficultyWindowSettings
{
    int UnlockedDifficulty = 1;
    int MaxDifficulty = 3;
    /// How many games had to be won for it.
    int WonGamesCount = 1;
};

class UnlockDifficultyWindowView final : public table::PopupView
{
public:
    static void Describe(auto& type)
    {
        PopupView::Describe(type);
        type("DifficultiesParent", &UnlockDifficultyWindowView::m_difficultiesParent);
        type("Description", &UnlockDifficultyWindowView::m_description);
        type("LastDifficultyUnlockedExtraSpace",
            &UnlockDifficultyWindowView::m_lastDifficultyUnlockedExtraSpace);
    }

    /// The list from the easiest to the highest one.
    void Prepare(const UnlockDifficultyWindowSettings& settings, const std::string& description);

private:
    engine::ObjectRef<engine::Object> m_difficultiesParent;
    engine::ObjectRef<engine::Text> m_description;
    engine::ObjectRef<engine::Object> m_lastDifficultyUnlockedExtraSpace;
};

/// Tells that there is a stronger opponent now, and begins a game against it if the player likes.
class UnlockDifficultyWindowController final
    : public ui::AbstractWindowController<UnlockDifficultyWindowView>,
      public ui::IOpen<UnlockDifficultyWindowSettings>
{
public:
    std::string ScreenId() const override { return "unlocked_difficulty"; }
    void Open(const UnlockDifficultyWindowSettings& settings) override;

protected:
    void OnSubscribe() override;
    void OnUnsubscribe() override { Manager().SetOnEscape(nullptr); }

private:
    UnlockDifficultyWindowSettings m_settings;
    std::unique_ptr<StartNewGameDefaultLogic> m_startNewGameLogic;
};

} // namespace shell
