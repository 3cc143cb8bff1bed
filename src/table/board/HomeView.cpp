#include "table/board/HomeView.h"

#include "engine/Type.h"

namespace table
{

void HomeView::Init(const HomeLayoutInfo& layout, UiHomeLayout& tray, bool showsNextChecker)
{
    m_layout = layout;
    m_tray = tray;
    m_showsNextChecker = showsNextChecker;
    Place().SetLocalPosition(layout.Touch.Centre());
    Place().SetSize(layout.Touch.Size());
    m_nextChecker->Place().SetSize(layout.CheckerSize);
}

engine::Vector3 HomeView::SpotPosition(int checkersCount) const
{
    const float index = float(std::max(checkersCount - 1, 0));
    return {m_layout.FirstCheckerPosition + m_layout.OffsetBetweenCheckers * index, CheckerDepthStep * index};
}

void HomeView::UpdateView(std::span<game::ICheckerView* const> checkers)
{
    if (!checkers.empty()) checkers.back()->SetCheckerLocation(game::CheckerLocation::Home);
}

void HomeView::Highlight(bool isHighlighted, int checkersCount)
{
    m_tray->Highlight(isHighlighted);
    m_nextChecker->SetActive(isHighlighted && m_showsNextChecker);
    m_nextChecker->Place().SetLocalPosition((SpotPosition(checkersCount + 1) - Place().LocalPosition()).XY());
}

void HomeView::MoveAboveBackground(const engine::Canvas& background)
{
    m_tray->MoveAboveBackground(background);
    engine::Lift::Set(Owner(), background.Order());
}

void HomeView::MoveToInitialState()
{
    m_tray->MoveToInitialState();
    engine::Lift::Set(Owner(), 0);
}

} // namespace table

template struct engine::Registered<table::HomeView>;
