#pragma once

#include "engine/Event.h"
#include "engine/Sequence.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Text.h"
#include "table/buttons/IElementAboveBackground.h"

namespace table
{

/// The tray for a side's checkers that are off the board. Where new players are guided, a padlock on it
/// counts how many have come home, and opens with the last one.
class UiHomeLayout final : public engine::Component, public LiftedAsOne<UiHomeLayout>
{
public:
    static void Describe(auto& type)
    {
        type("ActiveLook", &UiHomeLayout::m_activeLook);
        type("Lock", &UiHomeLayout::m_lock);
        type("Panel", &UiHomeLayout::m_panel);
        type("Padlock", &UiHomeLayout::m_padlock);
        type("Shackle", &UiHomeLayout::m_shackle);
        type("Counter", &UiHomeLayout::m_counter);
        type("NextCounter", &UiHomeLayout::m_nextCounter);
    }

    /// A padlock has opened.
    engine::Event<UiHomeLayout> OnHomeOpen;

    void Highlight(bool isHighlighted) { m_activeLook->SetActive(isHighlighted); }
    /// Of the checkers still on the board, how many stand in the home board.
    void SetCheckersLeftToOpen(int checkersInHome, int checkersOnBoard, bool isAnimated);
    bool IsAnimating() const { return m_running.IsActive(); }

protected:
    void OnCreated() override;

private:
    void ShowLocked(bool isLocked);
    void Open(const engine::Sequence& sequence);

    engine::ObjectRef<engine::Object> m_activeLook;
    engine::ObjectRef<engine::CanvasGroup> m_lock;
    engine::ObjectRef<engine::Object> m_panel;
    engine::ObjectRef<engine::Object> m_padlock;
    engine::ObjectRef<engine::Object> m_shackle;
    engine::ObjectRef<engine::Text> m_counter;
    engine::ObjectRef<engine::Text> m_nextCounter;
    float m_shackleY = 0;
    bool m_isLocked = false;
    int m_lastCheckersInHome = 0;
    int m_lastCheckersOnBoard = 0;
    engine::Tween m_running;
};

} // namespace table
