#pragma once

#include "engine/Subscriptions.h"
#include "shell/action_sheet/ActionSheetWindowView.h"
#include "ui/windows/AbstractWindowController.h"

namespace shell
{

struct ActionSheetWindowSettings
{
    std::string ScreenId;
    /// The button that the sheet belongs to.
    engine::ObjectRef<engine::Object> TargetRect;
    std::vector<ActionSheetButtonData> ButtonsData;
};

/// A few choices about something that was tapped: from below on a phone, at that very place on a tablet.
/// Opened again for the same thing it is the same sheet. It stays until it is closed by whoever has opened
/// it, by the back key or by a tap beside it.
class ActionSheetWindowController final : public ui::AbstractWindowController<ActionSheetWindowView>,
                                          public ui::IOpen<ActionSheetWindowSettings>
{
public:
    std::string ScreenId() const override { return m_settings.ScreenId; }
    void Open(const ActionSheetWindowSettings& settings) override;

protected:
    void OnSubscribe() override;
    void OnUnsubscribe() override { m_clicked.clear(); }

private:
    ActionSheetWindowSettings m_settings;
    engine::Subscriptions m_clicked;
};

/// The templates of the sheet, for every windows manager that opens one.
std::shared_ptr<ui::UiSceneSettingsBase> ActionSheetSceneSettings();

} // namespace shell
