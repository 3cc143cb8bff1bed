#pragma once

#include "engine/Component.h"
#include "engine/Event.h"

namespace modules::liveops
{

/// Gives the cards as much room as the device has, and spreads the rest between what stands above and below
/// them.
class LiveOpsPostcardScreenDynamicConfigurator final : public engine::Component, public engine::ISizeChanged
{
public:
    static void Describe(auto& type)
    {
        type("Timer", &LiveOpsPostcardScreenDynamicConfigurator::m_timer);
        type("Cards", &LiveOpsPostcardScreenDynamicConfigurator::m_cards);
        type("Paginator", &LiveOpsPostcardScreenDynamicConfigurator::m_paginator);
        type("Button", &LiveOpsPostcardScreenDynamicConfigurator::m_button);
    }

    engine::Event<LiveOpsPostcardScreenDynamicConfigurator> Configured;

    void OnSizeChanged() override { Configure(); }

protected:
    void OnCreated() override { Configure(); }

private:
    void Configure();

    // Below this object's upper edge hang the timer and the cards, above its lower one the others.
    engine::ObjectRef<engine::Object> m_timer;
    engine::ObjectRef<engine::Object> m_cards;
    engine::ObjectRef<engine::Object> m_paginator;
    engine::ObjectRef<engine::Object> m_button;
};

} // namespace modules::liveops
