#pragma once

#include "table/buttons/UiAutoCompleteButtonFactory.h"
#include "table/buttons/UiCubeButton.h"
#include "table/buttons/UiRollButton.h"
#include "table/buttons/UiUndoButton.h"
#include "table/window/GameWindowGroups.h"
#include "table/window/PlayerPanel.h"
#include "table/window/UiBoardPlace.h"
#include "ui/windows/AbstractWindowView.h"
#include "ui/windows/UprightContent.h"

namespace table
{

/// The screen of a running game: the players, the buttons, and the place where the board lies.
class GameWindowView final : public ui::AbstractWindowView
{
public:
    static void Describe(auto& type)
    {
        AbstractWindowView::Describe(type);
        type("Upright", &GameWindowView::m_upright);
        type("Content", &GameWindowView::m_content);
        type("Groups", &GameWindowView::m_groups);
        type("Board", &GameWindowView::m_board);
        type("BackButton", &GameWindowView::m_backButton);
        type("SettingsButton", &GameWindowView::m_settingsButton);
        type("UnreadBadge", &GameWindowView::m_unreadBadge);
        type("UnreadCount", &GameWindowView::m_unreadCount);
        type("TargetPoints", &GameWindowView::m_targetPoints);
        type("User", &GameWindowView::m_user);
        type("Opponent", &GameWindowView::m_opponent);
        type("EndTurnButton", &GameWindowView::m_endTurnButton);
        type("UndoButton", &GameWindowView::m_undoButton);
        type("RollButton", &GameWindowView::m_rollButton);
        type("CubeButton", &GameWindowView::m_cubeButton);
        type("DoublingScoreButton", &GameWindowView::m_doublingScoreButton);
        type("Autocomplete", &GameWindowView::m_autocomplete);
        type("PipsTooltipPlace", &GameWindowView::m_pipsTooltipPlace);
        type("UndoTooltipPlace", &GameWindowView::m_undoTooltipPlace);
        type("EndTurnTooltipPlace", &GameWindowView::m_endTurnTooltipPlace);
        type("ButtonGroups", &GameWindowView::m_buttonGroups);
    }

    // What the rules play with.
    UiBoardButton& EndTurnButton() const { return *m_endTurnButton; }
    UiUndoButton& UndoButton() const { return *m_undoButton; }
    UiRollButton& RollDicesButton() const { return *m_rollButton; }
    /// Which one it is depends on whether the dice have a button.
    UiCubeButton& CubeButton() const;
    UiAutocomplete& AutocompleteButton() const { return m_autocomplete->Button(); }

    UiBoardPlace& Board() const { return *m_board; }
    UiPipsLeftPanelView& UserPipsLeftPanelView() const { return m_user->PipsLeft(); }
    engine::Button& BackButton() const { return *m_backButton; }
    engine::Button& SettingsButton() const { return *m_settingsButton; }

    /// What explains the table is built there, and what it points at.
    engine::Object& HintsPlace() const { return m_content->Owner(); }
    const engine::Object& PipsTooltipPlace() const { return *m_pipsTooltipPlace; }
    const engine::Object& UndoTooltipPlace() const { return *m_undoTooltipPlace; }
    const engine::Object& EndTurnTooltipPlace() const { return *m_endTurnTooltipPlace; }

    void SetContentVisible(bool isVisible) { m_content->SetOpacity(isVisible ? 1 : 0); }
    /// All that the rules have to press, whatever they show of it.
    void ShowButtons(bool areShown);
    void SetAvatars();
    void SetPoints(int user, int opponent, int target);
    void SetNewOnboardingEnabled(bool isEnabled);
    void SetPipsLeftPanelsActive(bool areActive);
    void SetPipsLeft(game::OwnerTypes userColor, int white, int black);
    /// A side's number, or -1 while the cube lies in the middle.
    void SetCubeOwner(game::OwnerTypes userColor, int owner, int cube);
    void SetZendeskUnreadMessageCount(int count);
    /// So many pixels high.
    void MakeRoomForBanner(int height);

private:
    engine::ObjectRef<ui::UprightContent> m_upright;
    engine::ObjectRef<engine::CanvasGroup> m_content;
    engine::ObjectRef<GameWindowGroups> m_groups;
    engine::ObjectRef<UiBoardPlace> m_board;
    engine::ObjectRef<engine::Button> m_backButton;
    engine::ObjectRef<engine::Button> m_settingsButton;
    engine::ObjectRef<engine::Object> m_unreadBadge;
    engine::ObjectRef<engine::Text> m_unreadCount;
    engine::ObjectRef<engine::Text> m_targetPoints;
    engine::ObjectRef<PlayerPanel> m_user;
    engine::ObjectRef<PlayerPanel> m_opponent;
    engine::ObjectRef<UiBoardButton> m_endTurnButton;
    engine::ObjectRef<UiUndoButton> m_undoButton;
    engine::ObjectRef<UiRollButton> m_rollButton;
    engine::ObjectRef<UiCubeButton> m_cubeButton;
    engine::ObjectRef<UiDoublingScoreButton> m_doublingScoreButton;
    engine::ObjectRef<UiAutoCompleteButtonFactory> m_autocomplete;
    engine::ObjectRef<engine::Object> m_pipsTooltipPlace;
    engine::ObjectRef<engine::Object> m_undoTooltipPlace;
    engine::ObjectRef<engine::Object> m_endTurnTooltipPlace;
    std::vector<engine::ObjectRef<engine::CanvasGroup>> m_buttonGroups;
    engine::Tween m_buttonsFading;
};

} // namespace table
