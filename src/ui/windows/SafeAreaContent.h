#pragma once

#include "ui/windows/SafeAreaBorders.h"

namespace ui
{

/// Fits its own rectangle between the unsafe bands above and below.
class SafeAreaContent : public SafeAreaBase, public engine::ILateFrame
{
public:
    static void Describe(auto& type)
    {
        type("ManualApply", &SafeAreaContent::m_manualApply);
        type("IgnoreTop", &SafeAreaContent::m_ignoreTop);
        type("IgnoreBottom", &SafeAreaContent::m_ignoreBottom);
    }

    /// The heights of the unsafe bands, in the rectangle's units.
    virtual float TopSafeAreaSize() const { return m_topSafeAreaSize; }
    virtual float BottomSafeAreaSize() const { return m_bottomSafeAreaSize; }

    void Apply() override;
    void OnRotate(VellScreenOrientation orientation) override;
    void OnLateFrame() override;

protected:
    void OnStarted() override;

private:
    engine::Vector2 Room() const;
    void Initialize();

    bool m_manualApply = false;
    bool m_ignoreTop = false;
    bool m_ignoreBottom = false;
    bool m_isInitialized = false;
    engine::Rect m_initialRect;
    /// The parent's size when it was measured, and how much of its growth it takes.
    engine::Vector2 m_room;
    engine::Vector2 m_shareOfRoom;
    VellScreenOrientation m_currentOrientation = VellScreenOrientation::Nothing;
    SafeAreaWatch m_watch;
    int m_ratioCheckCount = 0;
    float m_topSafeAreaSize = 0;
    float m_bottomSafeAreaSize = 0;
};

} // namespace ui
