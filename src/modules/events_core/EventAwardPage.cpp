/*
 * Builds an award page that asks the adapter for its picture through a callback; the adapter is
 * held by reference and must outlive that callback.
 */
#include "modules/events_core/EventAwardPage.h"

#include "modules/common/AwardPage.h"

namespace modules::events_core
{

common::PopupPage EventAwardPage(
    IEventsAdapterAwards& awards, std::uint32_t award, common::LocalizedText text)
{
    return common::AwardPage([&awards, award](common::AwardImage::Answer answer)
        { awards.GetAwardSprite(award, std::move(answer)); },
        std::move(text));
}

} // namespace modules::events_core
