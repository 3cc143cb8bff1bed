#pragma once

#include "core/bundles/BundleOpening.h"
#include "engine/canvas/Image.h"
#include "ui/windows/WindowContracts.h"

namespace modules::holidays
{

/// Covers the screen until its pictures have come, then fades.
class HolidayScreenAppearAnimation final : public engine::Component, public ui::IShowAnimation
{
public:
    static void Describe(auto& type) { type("Cover", &HolidayScreenAppearAnimation::m_cover); }

    /// What to wait for, and what to do before the screen is seen; it isn't when that fails.
    void Prepare(core::BundleOpening pictures, std::function<bool()> onLoaded);
    bool IsLoaded() const { return !m_onLoaded; }

    void PlayShow(ui::Action showLogic, ui::Action onComplete) override;
    /// The screen comes all the same, when a turn of the device has cut this short.
    void StopShow() override { m_onComplete = nullptr; }

private:
    engine::Routine Appear();

    engine::ObjectRef<engine::Image> m_cover;
    core::BundleOpening m_pictures;
    std::function<bool()> m_onLoaded;
    ui::Action m_onComplete;
    engine::RoutineHandle m_appearing;
};

} // namespace modules::holidays
