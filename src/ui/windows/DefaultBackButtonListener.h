#pragma once

#include "engine/Component.h"
#include "ui/windows/WindowContracts.h"

namespace ui
{

/// Hands on the back key of the device.
class DefaultBackButtonListener final : public engine::Component,
                                        public IBackButtonListener,
                                        public engine::IEveryFrame
{
public:
    void SetBackClick(Action backClick) override { m_backClick = std::move(backClick); }
    void OnFrame() override;

private:
    Action m_backClick;
};

} // namespace ui
