/*
 * Shows how many of a player's checkers are home, as in 11/15, and a padlock until all of them
 * are. SetCheckersLeftToOpen takes the new counts and either sets everything at once, fades the
 * lock in, or swaps the text softly and opens the lock. m_isLocked is the state being moved to,
 * which the picture may not have reached yet. All motions share m_running, so a new one ends the
 * old.
 */
#include "table/window/UiHomeLayout.h"

#include "engine/Type.h"
#include "ui/ControlsCurve.h"

namespace table
{

namespace
{

// Seconds.
constexpr float TextAnimationDuration = 0.17f;
constexpr float HideAnimationDelay = 0.17f;
constexpr float HideAnimationDuration = 0.4f;
constexpr float FadeOutAnimationDuration = 0.4f;
constexpr float FadeInAnimationDuration = 0.4f;

constexpr float PanelHideScale = 1.2f;
constexpr float LockHideScale = 1.33f;
constexpr float ShackleOffsetY = 2;

} // namespace

void UiHomeLayout::OnCreated()
{
    // Read before ShowLocked, which puts the shackle back to this height.
    m_shackleY = m_shackle->Place().AnchoredPosition().Y;
    m_nextCounter->Owner().SetActive(false);
    ShowLocked(false);
}

void UiHomeLayout::ShowLocked(bool isLocked)
{
    m_isLocked = isLocked;
    m_lock->Owner().SetActive(isLocked);
    m_lock->SetOpacity(1);
    m_panel->Place().SetScale(1);
    m_padlock->Place().SetScale(1);
    m_shackle->Place().SetAnchoredPosition({m_shackle->Place().AnchoredPosition().X, m_shackleY});
}

void UiHomeLayout::SetCheckersLeftToOpen(int checkersInHome, int checkersOnBoard, bool isAnimated)
{
    if (checkersInHome == m_lastCheckersInHome && checkersOnBoard == m_lastCheckersOnBoard) return;

    m_lastCheckersInHome = checkersInHome;
    m_lastCheckersOnBoard = checkersOnBoard;
    // 11 of 15 is locked, 15 of 15 open. With no checkers left, 0 of 0 is open too.
    const bool isLocked = checkersInHome != checkersOnBoard, wasLocked = m_isLocked;
    const std::string text = fmt::format("{}/{}", checkersInHome, checkersOnBoard);
    // An open home stays open while checkers leave it. Returning before the Kill lets an opening
    // under way play to its end.
    if (isAnimated && !isLocked && !wasLocked) return;

    m_running.Kill();
    m_nextCounter->Owner().SetActive(false);
    m_counter->SetColour(m_counter->GetColour().WithAlpha(1));
    if (!isAnimated || !wasLocked)
    {
        // ShowLocked resets the opacity to 1, so it is kept here. A lock that was fading out at
        // 0.6 comes back from 0.6, without a jump.
        const float seen = m_lock->Owner().IsActive() ? m_lock->Opacity() : 0; // it may not have gone yet
        m_counter->SetText(text);
        ShowLocked(isLocked);
        if (!isAnimated) return;

        m_lock->SetOpacity(seen);
        m_running = engine::Sequence(*this).Append(
            engine::Tween::Fade(m_lock, 1, FadeInAnimationDuration, ui::ControlsCurve()));
        return;
    }

    // Set before the motion, so a call that comes in the middle of it already compares with the
    // new state.
    m_isLocked = isLocked;
    m_nextCounter->SetText(text);
    m_nextCounter->SetColour(m_nextCounter->GetColour().WithAlpha(0));
    m_nextCounter->Owner().SetActive(true);
    const auto sequence = engine::Sequence(*this)
                              .Append(engine::Tween::Fade(engine::ObjectRef<engine::ITinted>(m_counter), 0,
                                  TextAnimationDuration, ui::ControlsCurve()))
                              .Join(engine::Tween::Fade(engine::ObjectRef<engine::ITinted>(m_nextCounter), 1,
                                  TextAnimationDuration, ui::ControlsCurve()))
                              .Call(
                                  [this, text]
                                  {
                                      // The first counter takes over the new text at full opacity,
                                      // which leaves the second one free for the next change.
                                      m_counter->SetText(text);
                                      m_counter->SetColour(m_counter->GetColour().WithAlpha(1));
                                      m_nextCounter->Owner().SetActive(false);
                                  });
    if (!isLocked) Open(sequence);
    m_running = sequence;
}

void UiHomeLayout::Open(const engine::Sequence& sequence)
{
    // The three steps start together at 0.17 s, when the text has been swapped, and end at 0.57 s.
    // The fade is appended after them, so the home is reported open at about 0.97 s.
    const auto insert = [&](const engine::Tween& step) { sequence.Insert(HideAnimationDelay, step); };
    insert(engine::Tween::Scale(m_panel, PanelHideScale, HideAnimationDuration, ui::ControlsCurve()));
    insert(engine::Tween::Scale(m_padlock, LockHideScale, HideAnimationDuration, ui::ControlsCurve()));
    insert(engine::Tween::MoveAnchoredY(
        m_shackle, m_shackleY + ShackleOffsetY, HideAnimationDuration, ui::ControlsCurve()));
    sequence.Append(engine::Tween::Fade(m_lock, 0, FadeOutAnimationDuration, ui::ControlsCurve()))
        .Call(
            [this]
            {
                // Switches the lock off and undoes the scales and the shackle's offset, so that it
                // can return in its usual shape.
                ShowLocked(false);
                OnHomeOpen.Raise();
            });
}

} // namespace table

template struct engine::Registered<table::UiHomeLayout>;
