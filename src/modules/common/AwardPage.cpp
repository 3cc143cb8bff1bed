#include "modules/common/AwardPage.h"

namespace modules::common
{

PopupPage AwardPage(std::function<void(AwardImage::Answer)> ask, LocalizedText text)
{
    return {"modules/award_page",
        [ask = std::move(ask), fill = PicturePage({}, std::move(text)).Fill](engine::Object& page)
        {
            fill(page);
            page.FindBelow<AwardImage>()->Show(ask);
        }};
}

} // namespace modules::common
