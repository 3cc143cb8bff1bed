#include "modules/liveops/screens/postcards/MedalsPage.h"

#include "modules/common/AwardImage.h"

namespace modules::liveops
{

common::PopupPage MedalsPage(
    common::IPlayerAwards& awards, std::vector<std::uint32_t> medals, common::LocalizedText text)
{
    return {"liveops/postcards/medals_page",
        [&awards, medals = std::move(medals), fill = common::PicturePage({}, std::move(text)).Fill](
            engine::Object& page)
        {
            fill(page);
            const bool isAlone = medals.size() == 1;
            const char* places[] = {isAlone ? "Gold" : "Bronze", "Silver", "Gold"};
            for (std::size_t i = 0; i < std::min(medals.size(), std::size(places)); ++i)
            {
                engine::Object& place = *page.FindChild(places[i]);
                place.SetActive(true);
                place.Find<common::AwardImage>()->Show([&](common::AwardImage::Answer answer)
                    { awards.GetAwardSprite(medals[i], std::move(answer)); });
            }
        }};
}

} // namespace modules::liveops
