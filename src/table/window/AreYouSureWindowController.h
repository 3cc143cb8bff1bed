#pragma once

#include "localization/components/LocalizedSdfTextField.h"
#include "table/window/PopupView.h"
#include "ui/kit/VellPopupAnimation.h"
#include "ui/windows/AbstractWindowController.h"

namespace table
{

struct AreYouSureWindowSettings
{
    std::string ScreenId;
    std::string DescriptionKey;
    std::string YesButtonKey;
    std::string NoButtonKey;
    /// Without a motion another pop-up can take its place.
    bool UseHideAnimationOnYesButton = true;
    bool UseHideAnimationOnNoButton = true;
    ui::Action YesButtonOnClick;
    ui::Action NoButtonOnClick;

    /// Before a new game puts an end to the match in progress.
    static AreYouSureWindowSettings CreateNewGameSettings(ui::Action yesButtonOnClick);
};

class AreYouSureWindowView final : public PopupView
{
public:
    static void Describe(auto& type)
    {
        PopupView::Describe(type);
        type("Description", &AreYouSureWindowView::m_description);
        type("Yes", &AreYouSureWindowView::m_yes);
        type("No", &AreYouSureWindowView::m_no);
        type("Animation", &AreYouSureWindowView::m_animation);
    }

    void SetText(const AreYouSureWindowSettings& settings);
    void SetNextHideAnimated(bool isAnimated) { m_animation->SetNextHideAnimated(isAnimated); }

private:
    engine::ObjectRef<localization::LocalizedSdfTextField> m_description;
    engine::ObjectRef<localization::LocalizedSdfTextField> m_yes;
    engine::ObjectRef<localization::LocalizedSdfTextField> m_no;
    engine::ObjectRef<ui::VellPopupAnimation> m_animation;
};

/// Asks before something that can't be undone.
class AreYouSureWindowController final : public ui::AbstractWindowController<AreYouSureWindowView>,
                                         public ui::IOpen<AreYouSureWindowSettings>
{
public:
    std::string ScreenId() const override { return m_settings.ScreenId; }
    void Open(const AreYouSureWindowSettings& settings) override;

protected:
    void OnSubscribe() override;
    void OnUnsubscribe() override { Manager().SetOnEscape(nullptr); }

private:
    void Close(bool isAnimated, const ui::Action& next);

    AreYouSureWindowSettings m_settings;
};

} // namespace table
