#pragma once

#include "engine/canvas/Text.h"
#include "modules/awards/AwardsManager.h"
#include "modules/common/AwardImage.h"

namespace modules::awards
{

/// Above the cells: hears of each picture that can't be had.
class IPictureFailed
{
public:
    virtual ~IPictureFailed() = default;
    virtual void OnPictureFailed() = 0;
};

/// One award. Its words are there as soon as its picture has come; until then bars stand in for them.
class AwardsCell : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Picture", &AwardsCell::m_picture);
        type("Words", &AwardsCell::m_words);
        type("Bars", &AwardsCell::m_bars);
        type("Title", &AwardsCell::m_title);
    }

protected:
    void ShowPicture(AwardsManager& awards, std::uint32_t award);
    common::AwardImage& Picture() const { return *m_picture; }
    void SetTitle(std::string title) { m_title->SetText(std::move(title)); }

private:
    engine::ObjectRef<common::AwardImage> m_picture;
    engine::ObjectRef<engine::Object> m_words;
    engine::ObjectRef<engine::Object> m_bars;
    engine::ObjectRef<engine::Text> m_title;
    engine::Subscription m_answered;
};

} // namespace modules::awards
