#include "modules/liveops/screens/EventPopups.h"

#include "localization/TextOf.h"
#include "modules/common/AwardPage.h"
#include "modules/liveops/LiveOpsConstants.h"
#include "modules/liveops/screens/EventTexts.h"

namespace modules::liveops
{

namespace
{

using Analytics = LiveOpsAnalytics;
using Sound = LiveOpsSubControllerSounds::SoundPlacement;
using Step = LiveOpsConstants::OnBoardingStep;

common::PagesPopupSettings PopupOf(
    const LiveOpsController& controller, const char* screenId, const char* title, const char* done)
{
    return {.ScreenId = screenId,
        .Title = EventText(title),
        .ButtonNext = EventText(EventTexts::Next),
        .ButtonDone = EventText(done),
        .SoundClick = [&controller] { controller.Sounds.PlaySound(Sound::ButtonClick); }};
}

std::optional<common::PopupPage> PageOf(
    const LiveOpsController& controller, const LiveOpsRewardItem_v3& reward)
{
    const LiveOpsEventResources& resources = controller.CurrentEvent()->Resources();
    const auto& pages = resources.Popups.Rewards;
    const auto page = std::ranges::find(pages, reward.Type, &LiveOpsRewardPage::RewardType);
    if (page == pages.end()) return {};

    if (reward.Type == LiveOpsRewardType::Medal)
        return common::AwardPage(
            controller.Game().Awards, reward.Id, EventText(page->Text), "liveops/medal_page");
    return common::CountedPage(resources.Picture(page->Picture), EventText(page->Text),
        LiveOpsLocalization::FormatCounter(reward.Data, true));
}

} // namespace

void OpenEventTutorial(LiveOpsController& controller, TutorialReason reason, ui::Action onDone, int firstPage)
{
    LiveOpsEvent& event = *controller.CurrentEvent();
    const bool isKnown = controller.CommonProgress.IsTutorialCompleted(event.Config().seasonal_type);
    controller.CommonProgress.CompleteTutorial(event.Config().seasonal_type);
    if (reason == TutorialReason::FirstVisit) event.SetCustomValue(LiveOpsEventProgress::Tutorial);
    const auto report = [event = event.weak_from_this(), isKnown](const std::string& step)
    {
        if (const auto shown = isKnown ? nullptr : event.lock()) shown->CompleteOnBoardingStep(step);
    };
    report(Step::Tutorial);

    auto popup =
        PopupOf(controller, "event_tutorial_popup", EventTexts::TutorialTitle, EventTexts::TutorialDone);
    for (const LiveOpsPopupPage& page : event.Resources().Popups.Tutorial)
    {
        popup.Pages.push_back(
            common::PicturePage(event.Resources().Picture(page.Picture), EventText(page.Text)));
        popup.Pages.back().Template = page.Template;
    }
    if (popup.Pages.empty()) return onDone();

    popup.StartIndex = firstPage;
    popup.OnPageChanged = [report](int index) { report(Step::TutorialPrefix + std::to_string(index + 1)); };
    popup.OnClosed = std::move(onDone);
    controller.Game().Windows.OpenWith<common::TutorialPopup>(popup, true);
}

void OpenEventRewards(LiveOpsController& controller, const std::vector<LiveOpsRewardItem_v3>& rewards,
    ui::Action onClaimed, int firstPage)
{
    LiveOpsEvent& event = *controller.CurrentEvent();
    event.VisitReward();
    auto popup = PopupOf(controller, "event_reward_popup", EventTexts::RewardTitle, EventTexts::RewardDone);
    for (const LiveOpsRewardItem_v3& reward : rewards)
        if (auto page = PageOf(controller, reward)) popup.Pages.push_back(std::move(*page));
    if (popup.Pages.empty()) return onClaimed();
    popup.StartIndex = firstPage;

    constexpr auto Type = Analytics::PopupType::g_event_reward;
    Analytics::LiveopsPopupOpen(event.AnalyticsMeta(), Type, Analytics::OpenPlacement::ge_screen);
    popup.OnButtonPressed = [meta = event.AnalyticsMeta()](bool isLastPage)
    {
        if (isLastPage) Analytics::LiveopsPopupClose(meta, Type, Analytics::CloseAction::claim);
    };
    popup.OnClosed = std::move(onClaimed);
    controller.Game().Windows.OpenWith<common::RewardPopup>(popup, true);
    controller.Sounds.PlaySound(Sound::WinSound);
}

} // namespace modules::liveops
