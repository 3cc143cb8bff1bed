/*
 * Finds the largest size that suits a whole group of texts and fixes them all to it. OnLateFrame
 * gathers the active texts and does this anew only when a text, its room or the set of them has
 * changed.
 */
#include "ui/controls/SameTextSize.h"

#include "engine/Type.h"

namespace ui
{

void TakeSameSize(const std::vector<engine::Text*>& texts)
{
    const auto restyle = [](engine::Text& text, auto change)
    {
        engine::TextStyle style = text.Style();
        change(style);
        text.SetStyle(style);
    };
    float size = std::numeric_limits<float>::infinity();
    for (engine::Text* text : texts)
    {
        // Automatic sizing has to be on before ChosenSize is asked, since an earlier pass left a
        // fixed size.
        restyle(*text, [](engine::TextStyle& style) { style.IsSizeAutomatic = true; });
        size = std::min(size, text->ChosenSize());
    }
    for (engine::Text* text : texts)
        restyle(*text,
            [size](engine::TextStyle& style)
            {
                style.IsSizeAutomatic = false;
                style.Size = size;
            });
}

void SameTextSize::OnLateFrame()
{
    std::vector<engine::Text*> shown;
    std::vector<Seen> seen;
    for (const auto& text : m_texts)
    {
        if (!text || !text->Owner().IsActive()) continue;
        shown.push_back(text.Get());
        seen.push_back({text->GetText(), text->Place().Size()});
    }
    if (seen == m_seen) return;

    m_seen = std::move(seen);
    TakeSameSize(shown);
}

} // namespace ui

template struct engine::Registered<ui::SameTextSize>;
