#include "table/tutorial/TutorialStepShowVellPopup.h"

#include "analytics/AnalyticsController.h"
#include "engine/Signal.h"
#include "ui/kit/VellPopup.h"

namespace table
{

engine::Routine TutorialStepShowVellPopup::Run()
{
    const engine::Signal pressed;
    Table().Windows.OpenWith<ui::VellPopupController>(
        ui::VellPopupData{.TitleKey = Data().TitleTextKey,
            .TextKey = Data().TextKey,
            .ScreenId = Data().ScreenId,
            .Button1Data = {Data().ButtonTextKey, pressed.Raiser()},
            .BackButtonClick = [] {}},
        true);
    analytics::AnalyticsController::SendGScreen(Data().ScreenId);
    co_await pressed;
    analytics::AnalyticsController::SendGScreenAction(Data().ScreenId, "continue");
    Table().Windows.Back();
}

void TutorialStepShowVellPopup::ClearTable()
{
    TutorialStepBase::ClearTable();
    Table().Windows.Close<ui::VellPopupController>();
}

} // namespace table
