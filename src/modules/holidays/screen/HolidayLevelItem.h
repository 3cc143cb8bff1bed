/*
 * Draws one stage of the strip from its own copy of the level data, and hands the tweens for its
 * ring and gift to the panel that plays them. Filling in the data and moving the ring are separate
 * steps: a stage can take over new contents while its ring still shows the old progress, until the
 * panel asks for an update or plays the filling.
 */
#pragma once

#include "engine/Sequence.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "modules/holidays/screen/HolidayScreenHelper.h"
#include "ui/controls/ProgressRing.h"

namespace modules::holidays
{

/// A stage on the strip: won, with a gift and how far the player is, or locked.
class HolidayLevelItem final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Completed", &HolidayLevelItem::m_completed);
        type("Current", &HolidayLevelItem::m_current);
        type("Locked", &HolidayLevelItem::m_locked);
        type("Number", &HolidayLevelItem::m_number);
        type("Ring", &HolidayLevelItem::m_ring);
        type("GiftBox", &HolidayLevelItem::m_giftBox);
        type("GiftPicture", &HolidayLevelItem::m_giftPicture);
    }

    /// All but the ring, which stays as it is.
    void Show(const HolidayLevelData& data);
    /// The same, fading over.
    void ShowSlowly(const HolidayLevelData& data, double seconds);
    // Reads the progress from m_data, so it belongs after the call that brings new data.
    void UpdateProgress() { ShowProgress(m_data.Progress); }

    engine::Tween FillRing();
    engine::Tween ShowGift();
    // Completes the fade rather than dropping it, so the groups end in their final look and not
    // half faded.
    void StopAnimation() { m_fading.Complete(); }

    void SetGift(const engine::Sprite& picture) { m_giftPicture->SetSprite(picture); }
    engine::Object& GiftBox() const { return *m_giftBox; }

protected:
    void OnCreated() override { ShowProgress(0); }

private:
    engine::CanvasGroup& GroupOf(StageState state) const;
    void ShowProgress(float progress);
    void Take(const HolidayLevelData& data);
    void ShowGroups();

    engine::ObjectRef<engine::CanvasGroup> m_completed;
    engine::ObjectRef<engine::CanvasGroup> m_current;
    engine::ObjectRef<engine::CanvasGroup> m_locked;
    engine::ObjectRef<engine::Text> m_number;
    engine::ObjectRef<ui::ProgressRing> m_ring;
    engine::ObjectRef<engine::Object> m_giftBox;
    engine::ObjectRef<engine::Image> m_giftPicture;
    HolidayLevelData m_data;
    float m_progress = 0;
    engine::Tween m_fading;
};

} // namespace modules::holidays
