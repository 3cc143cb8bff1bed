#pragma once

#include "engine/Component.h"
#include "engine/Event.h"
#include "ui/windows/WindowContracts.h"

namespace ui
{

/// Hands on the back key, except in the frame in which a window of its manager has opened, and while another
/// manager's windows are on top.
class BackButtonListener final : public engine::Component,
                                 public IBackButtonListener,
                                 public engine::IEveryFrame
{
public:
    void SetBackClick(Action backClick) override { m_backClick = std::move(backClick); }
    void OnFrame() override;

protected:
    void OnEnabled() override;
    void OnDisabled() override { m_windowOpened.End(); }

private:
    engine::Routine AllowInNextFrame();

    Action m_backClick;
    bool m_canProcessInput = true;
    engine::Subscription m_windowOpened;
};

} // namespace ui
