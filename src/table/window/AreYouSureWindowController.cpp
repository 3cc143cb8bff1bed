#include "table/window/AreYouSureWindowController.h"

#include "engine/Type.h"

namespace table
{

AreYouSureWindowSettings AreYouSureWindowSettings::CreateNewGameSettings(ui::Action yesButtonOnClick)
{
    return {.ScreenId = "are_you_sure_popup",
        .DescriptionKey = "are_you_sure_description",
        .YesButtonKey = "common_new_game",
        .NoButtonKey = "common_cancel",
        .UseHideAnimationOnYesButton = false,
        .YesButtonOnClick = std::move(yesButtonOnClick)};
}

void AreYouSureWindowView::SetText(const AreYouSureWindowSettings& settings)
{
    m_description->SetKey(settings.DescriptionKey);
    m_yes->SetKey(settings.YesButtonKey);
    m_no->SetKey(settings.NoButtonKey);
}

void AreYouSureWindowController::Open(const AreYouSureWindowSettings& settings)
{
    m_settings = settings;
    GetViewAs().SetText(settings);
}

void AreYouSureWindowController::OnSubscribe()
{
    Manager().SetOnEscape([] {});
    GetViewAs().SubscribeOnce([this]
        { Close(m_settings.UseHideAnimationOnYesButton, m_settings.YesButtonOnClick); },
        [this] { Close(m_settings.UseHideAnimationOnNoButton, m_settings.NoButtonOnClick); });
}

/// What comes next may open this window anew.
void AreYouSureWindowController::Close(bool isAnimated, const ui::Action& next)
{
    const ui::Action goOn = next;
    GetViewAs().SetNextHideAnimated(isAnimated);
    Manager().Back();
    if (goOn) goOn();
}

} // namespace table

template struct engine::Registered<table::AreYouSureWindowView>;
