#pragma once

#include "engine/Sequence.h"
#include "engine/canvas/CanvasGroup.h"
#include "ui/windows/WindowContracts.h"

namespace table
{

/// Brings the card about a double quickly, from its lower edge, and takes it away slowly. Both go on while
/// the game is held.
class DoubleScoreAnimation final : public engine::Component,
                                   public ui::IShowAnimation,
                                   public ui::IHideAnimation
{
public:
    static void Describe(auto& type) { type("Card", &DoubleScoreAnimation::m_card); }

    void PlayShow(ui::Action showLogic, ui::Action onComplete) override;
    /// It still arrives: a turn of the device cuts this short, too, and the pop-up stays open.
    void StopShow() override { m_onShown = nullptr; }
    void PlayHide(ui::Action hideLogic, ui::Action onComplete) override;
    void StopHide() override { m_running.Kill(); }

protected:
    /// Shown without a motion, it is simply there.
    void OnEnabled() override;

private:
    void Set(float share);

    engine::ObjectRef<engine::CanvasGroup> m_card;
    ui::Action m_onShown;
    engine::Tween m_running;
};

} // namespace table
