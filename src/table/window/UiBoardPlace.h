#pragma once

#include "table/board/BoardView.h"
#include "table/window/UiHomeIndicatorView.h"
#include "table/window/UiHomeLayout.h"

namespace table
{

/// The part of a window in which a board lies, with the trays beside it and the marks of both home boards.
class UiBoardPlace final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("BoardPlace", &UiBoardPlace::m_boardPlace);
        type("UserHome", &UiBoardPlace::m_userHome);
        type("OpponentHome", &UiBoardPlace::m_opponentHome);
        type("UserHomeIndicator", &UiBoardPlace::m_userHomeIndicator);
        type("OpponentHomeIndicator", &UiBoardPlace::m_opponentHomeIndicator);
        type("HomeTooltipPlace", &UiBoardPlace::m_homeTooltipPlace);
    }

    /// Under it the board is built. It moves with the screen's layout.
    engine::Object& BoardPlace() const { return *m_boardPlace; }
    BoardView& MakeBoard(const BoardViewSettings& settings) const;

    UiHomeLayout& UserHome() const { return *m_userHome; }
    UiHomeLayout& OpponentHome() const { return *m_opponentHome; }
    UiHomeIndicatorView& UserHomeIndicator() const { return *m_userHomeIndicator; }
    const engine::Object& HomeTooltipPlace() const { return *m_homeTooltipPlace; }
    void ShowHomeIndicators(bool areShown) const;

private:
    engine::ObjectRef<engine::Object> m_boardPlace;
    engine::ObjectRef<UiHomeLayout> m_userHome;
    engine::ObjectRef<UiHomeLayout> m_opponentHome;
    engine::ObjectRef<UiHomeIndicatorView> m_userHomeIndicator;
    engine::ObjectRef<UiHomeIndicatorView> m_opponentHomeIndicator;
    engine::ObjectRef<engine::Object> m_homeTooltipPlace;
};

} // namespace table
