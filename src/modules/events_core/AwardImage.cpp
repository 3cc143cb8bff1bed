#include "modules/events_core/AwardImage.h"

#include "engine/Type.h"

namespace modules::events_core
{

void AwardImage::Show(IEventsAdapterAwards& awards, std::uint32_t award)
{
    m_image->Owner().SetActive(false);
    m_offline->SetActive(false);
    m_spinner->SetActive(true);
    awards.GetAwardSprite(award,
        [self = engine::ObjectRef(*this)](IEventsAdapterAwards::Picture picture)
        {
            if (self) self->Show(std::move(picture));
        });
}

void AwardImage::Show(IEventsAdapterAwards::Picture picture)
{
    m_picture = std::move(picture);
    m_spinner->SetActive(false);
    m_offline->SetActive(!m_picture);
    m_image->Owner().SetActive(m_picture != nullptr);
    if (m_picture) m_image->SetSprite(*m_picture);
}

common::PopupPage AwardPage(IEventsAdapterAwards& awards, std::uint32_t award, common::LocalizedText text)
{
    return {"modules/award_page",
        [&awards, award, fill = common::PicturePage({}, std::move(text)).Fill](engine::Object& page)
        {
            fill(page);
            page.FindBelow<AwardImage>()->Show(awards, award);
        }};
}

} // namespace modules::events_core

template struct engine::Registered<modules::events_core::AwardImage>;
