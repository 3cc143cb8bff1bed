#pragma once

#include "engine/Event.h"
#include "game/Views.h"
#include "table/board/IClickable.h"
#include "table/board/UiBoardLayout.h"
#include "table/window/UiHomeLayout.h"

namespace table
{

/// The checkers that a side has borne off, on the tray of the game's window.
class HomeView final : public engine::Component,
                       public game::IHomeView,
                       public IClickable,
                       public IElementAboveBackground
{
public:
    static void Describe(auto& type) { type("NextChecker", &HomeView::m_nextChecker); }

    /// First a tap is explained, then it is played: that may take a checker off within the call.
    engine::Event<HomeView> BeforeClick;
    engine::Event<HomeView> Clicked;

    void Init(const HomeLayoutInfo& layout, UiHomeLayout& tray, bool showsNextChecker);

    engine::Vector3 SpotPosition(int checkersCount) const override;
    void UpdateView(std::span<game::ICheckerView* const> checkers) override;
    void Highlight(bool isHighlighted, int checkersCount) override;
    void SetCheckersLeftToOpen(int checkersInHome, int checkersOnBoard, bool isAnimated) override
    {
        m_tray->SetCheckersLeftToOpen(checkersInHome, checkersOnBoard, isAnimated);
    }
    void Click() override
    {
        BeforeClick.Raise();
        Clicked.Raise();
    }
    void MoveAboveBackground(const engine::Canvas& background) override;
    void MoveToInitialState() override;

private:
    /// Marks where the next one will lie.
    engine::ObjectRef<engine::Object> m_nextChecker;
    engine::ObjectRef<UiHomeLayout> m_tray;
    HomeLayoutInfo m_layout;
    bool m_showsNextChecker = false;
};

} // namespace table
