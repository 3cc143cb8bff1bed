/*
 * Keeps the introduction open until its button is tapped, then goes back to the window below.
 * Escape gets an empty action meanwhile, so it can't skip the greeting, and that handler is
 * cleared on unsubscribing.
 */
#pragma once

#include "table/window/PopupView.h"
#include "ui/windows/AbstractWindowController.h"

namespace table
{

class IntroWindowView final : public PopupView
{
};

/// Greets a new player before their first game.
class IntroWindowController final : public ui::AbstractWindowController<IntroWindowView>
{
public:
    std::string ScreenId() const override { return "intro_popup"; }

protected:
    void OnSubscribe() override
    {
        Manager().SetOnEscape([] {});
        GetViewAs().SubscribeOnce([this] { Manager().Back(); });
    }
    void OnUnsubscribe() override { Manager().SetOnEscape(nullptr); }
};

} // namespace table
