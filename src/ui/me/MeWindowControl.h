#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "localization/components/LocalizedSdfTextField.h"
#include "ui/me/MeWindowSettings.h"

namespace ui
{

/// A row of the screen that can be pressed. On a tablet the one whose page is open is marked.
class MeWindowControl final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Icon", &MeWindowControl::m_icon);
        type("IconBack", &MeWindowControl::m_iconBack);
        type("Title", &MeWindowControl::m_title);
        type.Optional("Subtitle", &MeWindowControl::m_subtitle);
        type("Sign", &MeWindowControl::m_chevron);
        type("Marker", &MeWindowControl::m_marker);
    }

    void Initialize(const MeWindowElementSettings& settings);
    engine::EventSource<>& Pressed() { return Owner().Find<engine::Button>()->Clicked; }
    void SetSelected(bool isSelected) { m_marker->SetActive(isSelected); }

protected:
    /// Templates add it last, above the icon.
    void OnCreated() override { m_iconBack->Owner().SetSiblingIndex(m_icon->Owner().SiblingIndex()); }

private:
    engine::ObjectRef<engine::Image> m_icon;
    engine::ObjectRef<engine::Image> m_iconBack;
    engine::ObjectRef<localization::LocalizedSdfTextField> m_title;
    engine::ObjectRef<localization::LocalizedSdfTextField> m_subtitle;
    engine::ObjectRef<engine::Object> m_chevron;
    engine::ObjectRef<engine::Object> m_marker;
};

} // namespace ui
