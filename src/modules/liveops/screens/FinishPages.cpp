#include "modules/liveops/screens/FinishPages.h"

#include "engine/canvas/Image.h"
#include "modules/liveops/screens/EventTexts.h"
#include "modules/liveops/screens/postcards/MedalsPage.h"

namespace modules::liveops
{

namespace
{

/// In the colours of the event.
void ShowSign(engine::Object& page, const LiveOpsEventResources& resources)
{
    const auto imageOf = [&](const char* name) { return page.FindChild(name)->Find<engine::Image>(); };
    imageOf("Back")->SetColour(resources.BundleData.EventTopColor);
    imageOf("Front")->SetColour(resources.BundleData.EventBottomColor);
    imageOf("Sign")->SetSprite(resources.Picture(resources.Popups.EventIcon));
}

} // namespace

common::PopupPage FinishPageOf(const LiveOpsController& controller, common::LocalizedText text)
{
    const LiveOpsEvent& event = *controller.CurrentEvent();
    const bool isWon = event.State() == LiveOpsEventState::Won;
    if (isWon && event.Config().seasonal_type == LiveOpsEventType::postcard && !event.GetAwards().empty())
        return MedalsPage(controller.Game().Awards, event.GetAwards(), std::move(text));

    common::PopupPage page = common::FinishPage(
        {}, std::move(text), isWon ? common::LocalizedText() : EventText(EventTexts::TimeIsUp));
    page.Template = isWon ? "liveops/sign_page" : "liveops/sign_time_page";
    page.Fill = [fill = std::move(page.Fill), resources = event.Resources()](engine::Object& object)
    {
        fill(object);
        const bool hasSign = !resources.Popups.EventIcon.empty();
        object.FindChild("Picture")->SetActive(hasSign);
        if (hasSign) ShowSign(object, resources);
    };
    return page;
}

} // namespace modules::liveops
