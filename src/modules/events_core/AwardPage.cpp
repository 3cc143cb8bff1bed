#include "modules/events_core/AwardPage.h"

#include "modules/common/AwardImage.h"

namespace modules::events_core
{

common::PopupPage AwardPage(IEventsAdapterAwards& awards, std::uint32_t award, common::LocalizedText text)
{
    return {"modules/award_page",
        [&awards, award, fill = common::PicturePage({}, std::move(text)).Fill](engine::Object& page)
        {
            fill(page);
            page.FindBelow<common::AwardImage>()->Show(
                [&](common::AwardImage::Answer answer) { awards.GetAwardSprite(award, std::move(answer)); });
        }};
}

} // namespace modules::events_core
