#pragma once

#include "engine/Component.h"
#include "engine/Event.h"
#include "engine/ObjectRef.h"

namespace ui
{

/// Shows what is drawn for an upright screen in the middle of one that is wider than the device: beside it
/// the scene goes on. On one that lies on its side it is scaled to the height, or to what a banner below
/// leaves of it.
class UprightContent final : public engine::Component, public engine::ISizeChanged
{
public:
    static void Describe(auto& type) { type("Content", &UprightContent::m_content); }

    /// An upright screen is left as it is: there the content makes room itself.
    void SetRoomBelow(float room);
    /// For all of them, also upright ones: a banner that the phone can't take away lies there.
    static void SetCoveredBelow(float room);
    void OnSizeChanged() override { Fit(); }

protected:
    void OnCreated() override;

private:
    void Fit();

    engine::ObjectRef<engine::Object> m_content;
    float m_roomBelow = 0;
    engine::Subscription m_coveredChanged;
};

} // namespace ui
