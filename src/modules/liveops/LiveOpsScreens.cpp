#include "modules/liveops/LiveOpsScreens.h"

#include "modules/liveops/LiveOpsConstants.h"
#include "modules/liveops/screens/LiveOpsEventScreenBase.h"
#include "ui/windows/UiSceneSettings.h"

#include <stdexcept>

namespace modules::liveops
{

namespace
{

/// In links, in small letters.
enum class LiveOpsDeeplinkType
{
    any = 0,
    themed = 1,
    universal = 2,
};

std::optional<LiveOpsDeeplinkType> TypeIn(const common::DeepLink& link)
{
    if (const auto type = engine::EnumFrom<LiveOpsDeeplinkType>(link.Parameter("eventtype").value_or("")))
        return type;
    const auto number = link.NumberParameter<int>("eventtype");
    return number ? std::optional(LiveOpsDeeplinkType(*number)) : std::nullopt;
}

} // namespace

LiveOpsAnalytics::OpenPlacement GetAnalytics(LiveOpsScreenPlacement placement)
{
    using Placement = LiveOpsAnalytics::OpenPlacement;
    switch (placement)
    {
    case LiveOpsScreenPlacement::Tutorial:
    case LiveOpsScreenPlacement::RewardPopup:
        return Placement::none;
    case LiveOpsScreenPlacement::GameScreen:
        return Placement::g_event_gamescreen;
    case LiveOpsScreenPlacement::WinScreen:
        return Placement::g_event_winscreen;
    case LiveOpsScreenPlacement::Banner:
        return Placement::g_event_banner_active;
    case LiveOpsScreenPlacement::LoseScreen:
        return Placement::g_event_losescreen;
    case LiveOpsScreenPlacement::Deeplink:
        return Placement::g_event_deeplink;
    case LiveOpsScreenPlacement::LosePlacements:
        break;
    }
    throw std::out_of_range("placement");
}

bool LiveOpsScreens::OpenLiveOpsEventScreen(LiveOpsScreenPlacement placement, int postcard)
{
    const LiveOpsEvent* event = m_event.Current();
    if (!event || !event->IsEventInitialized() || !event->PackagesValidation().IsPackagesValidAll() ||
        !m_event.HasEventScreen())
        return false;

    m_windows.OpenWith<LiveOpsEventScreenBase>(
        EventScreenSettings{GetAnalytics(placement), placement, postcard});
    return true;
}

bool LiveOpsScreens::IsLiveOpsLink(const common::DeepLink& link)
{
    return link.Target == "liveops" || link.Target == "universal";
}

/// A link may name the kind of event that it leads to, or the event itself.
bool LiveOpsScreens::IsMeant(const common::DeepLink& link) const
{
    const LiveOpsEvent* event = m_event.Current();
    if (!IsLiveOpsLink(link) || !event || event->State() != LiveOpsEventState::Started) return false;

    if (const auto type = TypeIn(link))
        return !event->Config().start_event &&
               *type != (event->Config().is_universal ? LiveOpsDeeplinkType::themed
                                                      : LiveOpsDeeplinkType::universal);
    const auto id = link.NumberParameter<int>("eventid");
    return !id || *id == event->Id();
}

bool LiveOpsScreens::OpenLiveOpsScreenFromDeeplink(const std::string& link)
{
    const auto parsed = common::DeepLink::Parse(link);
    const bool isOpen =
        parsed && IsMeant(*parsed) && OpenLiveOpsEventScreen(LiveOpsScreenPlacement::Deeplink);
    LiveOpsAnalytics::LiveopsDeeplink(link, isOpen);
    return isOpen;
}

void LiveOpsScreens::OnBannerClicked()
{
    if (LiveOpsEvent* event = m_event.Current())
        event->CompleteOnBoardingStep(LiveOpsConstants::OnBoardingStep::Banner);
}

} // namespace modules::liveops
