#pragma once

#include "engine/Sequence.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Graphic.h"
#include "shell/action_sheet/ActionSheetWindowView.h"

namespace shell
{

/// Dims what lies behind the sheet, while the sheet comes its own way. Both go on while the game is held.
class ActionSheetAnimations : public engine::Component, public ui::IShowAnimation, public ui::IHideAnimation
{
public:
    static void Describe(auto& type)
    {
        type("Back", &ActionSheetAnimations::m_back);
        type("Content", &ActionSheetAnimations::m_content);
    }

    void PlayShow(ui::Action showLogic, ui::Action onComplete) override;
    void StopShow() override { m_running.Complete(); }
    void PlayHide(ui::Action hideLogic, ui::Action onComplete) override;
    void StopHide() override { Rest(); }

protected:
    void OnDisabled() override { Rest(); }

    engine::CanvasGroup& Content() const { return *m_content; }
    /// Its layout is done.
    virtual void PlaceContent() {}
    /// From its place, when it isn't seen.
    virtual float HiddenOffset() const = 0;
    virtual float HiddenOpacity() const { return 1; }

private:
    engine::Sequence Move(float y, float opacity, float backOpacity);
    /// Stops, and looks as if nothing had ever moved.
    void Rest();

    engine::ObjectRef<engine::Graphic> m_back;
    engine::ObjectRef<engine::CanvasGroup> m_content;
    struct Resting
    {
        float BackOpacity;
        float Y;
        float HiddenY;
    };
    Resting FindResting() const;

    /// Known while something moves.
    std::optional<Resting> m_resting;
    engine::Tween m_running;
};

/// Up from the lower edge.
class ActionSheetPhoneAnimations final : public ActionSheetAnimations
{
    float HiddenOffset() const override;
};

/// Where the button is that has opened it, also when the device was turned.
class ActionSheetTabletAnimations final : public ActionSheetAnimations, public engine::ISizeChanged
{
public:
    static void Describe(auto& type)
    {
        ActionSheetAnimations::Describe(type);
        type("View", &ActionSheetTabletAnimations::m_view);
    }

    void OnSizeChanged() override;

private:
    void PlaceContent() override;
    engine::Routine Follow();
    float HiddenOffset() const override { return -10; }
    float HiddenOpacity() const override { return 0; }

    engine::ObjectRef<ActionSheetWindowView> m_view;
    engine::RoutineHandle m_following;
};

} // namespace shell
