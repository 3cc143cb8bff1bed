#include "modules/awards/screen/AwardsCell.h"

namespace modules::awards
{

void AwardsCell::ShowPicture(AwardsManager& awards, std::uint32_t award)
{
    const auto showWords = [this](bool isThere)
    {
        m_words->SetActive(isThere);
        m_bars->SetActive(!isThere);
    };
    showWords(false);
    m_answered = m_picture->Answered.Subscribe(
        [this, showWords](bool isThere)
        {
            showWords(isThere);
            if (!isThere) Owner().FindAbove<IPictureFailed>()->OnPictureFailed();
        });
    m_picture->Show([&](common::AwardImage::Answer answer)
        { awards.ProvideSprite(award, AwardResourceType::Thumbnail, std::move(answer)); });
}

} // namespace modules::awards
