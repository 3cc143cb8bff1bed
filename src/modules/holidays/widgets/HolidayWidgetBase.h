#pragma once

#include "engine/canvas/Button.h"
#include "modules/common/CountdownText.h"
#include "modules/holidays/Holiday.h"
#include "ui/kit/AbstractWidgetController.h"

namespace modules::holidays
{

/// A holiday in the game's win window: its name, the time that is left, and a way to its screen. Without an
/// event it stays hidden.
class HolidayWidgetBase : public ui::AbstractWidgetController
{
public:
    static void Describe(auto& type)
    {
        type("Group", &HolidayWidgetBase::m_group);
        type("Content", &HolidayWidgetBase::m_content);
        type("Timer", &HolidayWidgetBase::m_timer);
        type("ActionButton", &HolidayWidgetBase::m_actionButton);
    }

    engine::CanvasGroup& Group() const override { return *m_group; }
    engine::Object& ContentParent() const override { return *m_content; }
    /// With a `std::shared_ptr<Holiday>`.
    void Initialize(const std::any& event) final;
    bool GetWidgetStateOnShow() const final { return bool(m_event); }
    void Subscribe() final;
    void Unsubscribe() final { m_click.End(); }
    void Show() final;
    void Hide() override;

protected:
    Holiday& Event() const { return *m_event; }
    /// One of the event's own texts.
    std::string TextOf(std::string_view key) const;

    // All of them have an event.
    virtual void OnInitialized() = 0;
    virtual void OnShown() {}
    virtual void ReportClick() const = 0;

private:
    void OnWidgetClicked();

    engine::ObjectRef<engine::CanvasGroup> m_group;
    engine::ObjectRef<engine::Object> m_content;
    engine::ObjectRef<common::CountdownText> m_timer;
    engine::ObjectRef<engine::Button> m_actionButton;
    std::shared_ptr<Holiday> m_event;
    engine::Subscription m_timeIsUp;
    engine::Subscription m_click;
};

} // namespace modules::holidays
