#pragma once

#include "engine/Math.h"
#include "ui/windows/SafeAreaBase.h"

namespace ui
{

/// Notices that the screen's safe area or its width has changed.
class SafeAreaWatch
{
public:
    bool HasChanged() const;
    void Remember();

private:
    engine::Rect m_lastArea;
    float m_width = 0;
};

/// Sizes up to four borders so that they cover exactly the unsafe bands of the screen.
class SafeAreaBorders final : public SafeAreaBase, public engine::ILateFrame
{
public:
    static void Describe(auto& type)
    {
        type("FullScreen", &SafeAreaBorders::m_fullScreen);
        type("Top", &SafeAreaBorders::m_top);
        type("Bottom", &SafeAreaBorders::m_bottom);
        type("Left", &SafeAreaBorders::m_left);
        type("Right", &SafeAreaBorders::m_right);
        type("AutoApply", &SafeAreaBorders::m_autoApply);
    }

    engine::Object* Top() const { return m_top.Get(); }
    engine::Object* Bottom() const { return m_bottom.Get(); }
    engine::Object* Left() const { return m_left.Get(); }
    engine::Object* Right() const { return m_right.Get(); }
    void SetFullScreen(engine::Object& object) { m_fullScreen = object; }

    void Apply() override;
    void OnRotate(VellScreenOrientation) override {}
    void OnLateFrame() override;

protected:
    void OnStarted() override;

private:
    engine::ObjectRef<engine::Object> m_fullScreen;
    engine::ObjectRef<engine::Object> m_top;
    engine::ObjectRef<engine::Object> m_bottom;
    engine::ObjectRef<engine::Object> m_left;
    engine::ObjectRef<engine::Object> m_right;
    bool m_autoApply = true;
    SafeAreaWatch m_watch;
};

} // namespace ui
