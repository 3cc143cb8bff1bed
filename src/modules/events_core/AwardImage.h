#pragma once

#include "engine/canvas/Image.h"
#include "modules/common/PagesPopup.h"
#include "modules/events_core/EventsAdapters.h"

namespace modules::events_core
{

/// The picture of an award: something turns until it has come, and a sign says when it can't be had.
class AwardImage final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Image", &AwardImage::m_image);
        type("Spinner", &AwardImage::m_spinner);
        type("Offline", &AwardImage::m_offline);
    }

    void Show(IEventsAdapterAwards& awards, std::uint32_t award);

private:
    void Show(IEventsAdapterAwards::Picture picture);

    engine::ObjectRef<engine::Image> m_image;
    engine::ObjectRef<engine::Object> m_spinner;
    engine::ObjectRef<engine::Object> m_offline;
    IEventsAdapterAwards::Picture m_picture; ///< in use as long as it is seen
};

/// A page of a pop-up with an award.
common::PopupPage AwardPage(IEventsAdapterAwards& awards, std::uint32_t award, common::LocalizedText text);

} // namespace modules::events_core
