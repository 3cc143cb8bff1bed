#pragma once

#include "engine/Component.h"

namespace modules::liveops
{

/// Gives the cards as much room as the device has, and spreads the rest between what stands above and below
/// them.
class LiveOpsPostcardScreenDynamicConfigurator final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Timer", &LiveOpsPostcardScreenDynamicConfigurator::m_timer);
        type("Cards", &LiveOpsPostcardScreenDynamicConfigurator::m_cards);
        type("Paginator", &LiveOpsPostcardScreenDynamicConfigurator::m_paginator);
        type("Button", &LiveOpsPostcardScreenDynamicConfigurator::m_button);
    }

    void Configure();
    float CardSize() const { return m_cardSize; }

private:
    // Below this object's upper edge hang the timer and the cards, above its lower one the others.
    engine::ObjectRef<engine::Object> m_timer;
    engine::ObjectRef<engine::Object> m_cards;
    engine::ObjectRef<engine::Object> m_paginator;
    engine::ObjectRef<engine::Object> m_button;
    float m_cardSize = 0;
};

} // namespace modules::liveops
