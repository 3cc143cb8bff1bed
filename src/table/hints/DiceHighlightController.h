#pragma once

#include "engine/Tween.h"
#include "engine/canvas/Image.h"
#include "table/hints/IDiceHighlightController.h"

namespace table
{

/// A glow around the die, which it lies on.
class DiceHighlightController final : public engine::Component, public IDiceHighlightController
{
public:
    static void Describe(auto& type) { type("Glow", &DiceHighlightController::m_glow); }

    bool IsShown() const override { return m_isShown; }
    void Show(const DiceView& dice) override;
    void Hide() override;

protected:
    void OnCreated() override { Owner().SetActive(false); }

private:
    engine::ObjectRef<engine::Image> m_glow;
    bool m_isShown = false;
    engine::Tween m_fading;
};

} // namespace table
