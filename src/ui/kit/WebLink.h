#pragma once

#include "engine/Component.h"
#include "engine/Event.h"

#include <string>

namespace ui
{

/// Makes the button on its object open a page on the web.
class WebLink final : public engine::Component
{
public:
    static void Describe(auto& type) { type("Address", &WebLink::m_address); }

protected:
    void OnCreated() override;

private:
    std::string m_address;
    engine::Subscription m_clicked;
};

} // namespace ui
