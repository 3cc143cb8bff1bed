#pragma once

#include "engine/Component.h"

namespace ui
{

/// A row of dots, one for each page, in which the present one has another colour. A page alone has none.
class PageDots final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("ActiveDot", &PageDots::m_activeDot);
        type("Dots", &PageDots::m_dots);
    }

    void Show(int pages, int current);

private:
    engine::ObjectRef<engine::Object> m_activeDot;
    std::vector<engine::ObjectRef<engine::Object>> m_dots;
};

} // namespace ui
