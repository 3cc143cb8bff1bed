#include "modules/common/AwardPage.h"

#include "modules/common/AwardImage.h"

namespace modules::common
{

PopupPage AwardPage(IPlayerAwards& awards, std::uint32_t award, LocalizedText text, std::string pageTemplate)
{
    return {std::move(pageTemplate),
        [&awards, award, fill = PicturePage({}, std::move(text)).Fill](engine::Object& page)
        {
            fill(page);
            auto* image = page.FindBelow<AwardImage>();
            if (!image) throw std::runtime_error(page.Name() + " is a page without an award");
            image->Show([&](AwardImage::Answer answer) { awards.GetAwardSprite(award, std::move(answer)); });
        }};
}

} // namespace modules::common
