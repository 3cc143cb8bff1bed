#pragma once

#include "engine/Sequence.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "modules/event_preparation/screen/EventPreparationScreenHelper.h"
#include "ui/controls/ProgressRing.h"

namespace modules::event_preparation
{

/// A stage on the strip: won, with a gift and how far the player is, or locked.
class EventPreparationLevelItem final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Completed", &EventPreparationLevelItem::m_completed);
        type("Current", &EventPreparationLevelItem::m_current);
        type("Locked", &EventPreparationLevelItem::m_locked);
        type("Number", &EventPreparationLevelItem::m_number);
        type("Ring", &EventPreparationLevelItem::m_ring);
        type("GiftBox", &EventPreparationLevelItem::m_giftBox);
        type("GiftPicture", &EventPreparationLevelItem::m_giftPicture);
    }

    /// All but the ring, which stays as it is.
    void Show(const EventPreparationLevelData& data);
    /// The same, fading over.
    void ShowSlowly(const EventPreparationLevelData& data, double seconds);
    void UpdateProgress() { ShowProgress(m_data.Progress); }

    engine::Tween FillRing();
    engine::Tween ShowGift();
    void StopAnimation() { m_fading.Complete(); }

    void SetGift(const engine::Sprite& picture) { m_giftPicture->SetSprite(picture); }
    engine::Object& GiftBox() const { return *m_giftBox; }

protected:
    void OnCreated() override { ShowProgress(0); }

private:
    engine::CanvasGroup& GroupOf(StageState state) const;
    void ShowProgress(float progress);
    void Take(const EventPreparationLevelData& data);
    void ShowGroups();

    engine::ObjectRef<engine::CanvasGroup> m_completed;
    engine::ObjectRef<engine::CanvasGroup> m_current;
    engine::ObjectRef<engine::CanvasGroup> m_locked;
    engine::ObjectRef<engine::Text> m_number;
    engine::ObjectRef<ui::ProgressRing> m_ring;
    engine::ObjectRef<engine::Object> m_giftBox;
    engine::ObjectRef<engine::Image> m_giftPicture;
    EventPreparationLevelData m_data;
    float m_progress = 0;
    engine::Tween m_fading;
};

} // namespace modules::event_preparation
