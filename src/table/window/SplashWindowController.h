#pragma once

#include "engine/Event.h"
#include "engine/Tween.h"
#include "engine/canvas/Graphic.h"
#include "ui/windows/AbstractWindowController.h"

namespace table
{

/// The emblem grows over the picture that is there from the first frame on.
class SplashWindowView final : public ui::AbstractWindowView
{
public:
    static void Describe(auto& type)
    {
        AbstractWindowView::Describe(type);
        type("ScaleRoot", &SplashWindowView::m_scaleRoot);
        type("Parts", &SplashWindowView::m_parts);
        type("PlaysAnimation", &SplashWindowView::m_playsAnimation);
        type("Seconds", &SplashWindowView::m_seconds);
        type("SecondsAfter", &SplashWindowView::m_secondsAfter);
    }

    engine::Event<SplashWindowView> AnimationFinished;

protected:
    void OnCreated() override;

private:
    engine::ObjectRef<engine::Object> m_scaleRoot;
    /// What fades in with it.
    std::vector<engine::ObjectRef<engine::Graphic>> m_parts;
    bool m_playsAnimation = true;
    float m_seconds = 0.5f;
    float m_secondsAfter = 0;
};

/// The first thing that is seen of the program.
class SplashWindowController final : public ui::AbstractWindowController<SplashWindowView>
{
public:
    std::string ScreenId() const override { return "splash_window"; }

protected:
    void OnSubscribe() override
    {
        Manager().SetOnEscape([] {});
    }
};

} // namespace table
