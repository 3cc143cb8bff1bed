#pragma once

#include "engine/Subscriptions.h"
#include "modules/rateus/RateUsController.h"
#include "ui/controls/VellButton.h"
#include "ui/windows/AbstractWindowViewController.h"

namespace modules::rateus
{

/// A question that waits for an answer: the back key is none.
class RateWindowBase : public ui::AbstractWindowViewController, public ui::IOpen<RateUsWindowSettings>
{
public:
    void Open(const RateUsWindowSettings& settings) override { m_settings = settings; }

protected:
    static constexpr const char* ClickSound = "rate_us_click";

    void OnInit() override
    {
        for (ui::VellButton* button : Owner().FindAllBelow<ui::VellButton>())
            button->SetClickSound(ClickSound);
    }
    /// As the module's texts are read, which may have another language than the game's.
    void ApplyLocalization(const std::string&) override
    {
        Place().SetScale(engine::Vector3(Controller().Texts.IsArabic() ? -1 : 1, 1, 1));
    }
    RateUsController& Controller() const { return *m_settings.Controller; }
    const RateUsWindowSettings& Settings() const { return m_settings; }
    void OnSubscribe() override
    {
        Manager().SetOnEscape([] {});
    }
    void OnUnsubscribe() override { m_clicked.clear(); }

    engine::Subscriptions m_clicked;

private:
    RateUsWindowSettings m_settings;
};

/// Yes leads to the store.
class RateUsWindowController final : public RateWindowBase
{
public:
    static void Describe(auto& type)
    {
        AbstractWindowViewController::Describe(type);
        type("YesButton", &RateUsWindowController::m_yesButton);
        type("NoButton", &RateUsWindowController::m_noButton);
    }

    std::string ScreenId() const override { return "rate_us"; }

protected:
    void OnSubscribe() override;

private:
    engine::ObjectRef<engine::Button> m_yesButton;
    engine::ObjectRef<engine::Button> m_noButton;
};

/// Five stars lead to the phone's dialog, fewer to us.
class RateUsFilteredWindowController final : public RateWindowBase
{
public:
    static void Describe(auto& type)
    {
        AbstractWindowViewController::Describe(type);
        type("FiveStarsButton", &RateUsFilteredWindowController::m_fiveStarsButton);
        type("FewStarsButton", &RateUsFilteredWindowController::m_fewStarsButton);
        type("CloseButton", &RateUsFilteredWindowController::m_closeButton);
        type("Backdrop", &RateUsFilteredWindowController::m_backdrop);
    }

    std::string ScreenId() const override { return "rate_us_filtered"; }

protected:
    void OnSubscribe() override;

private:
    void OnFewStars();

    engine::ObjectRef<engine::Button> m_fiveStarsButton;
    engine::ObjectRef<engine::Button> m_fewStarsButton;
    engine::ObjectRef<engine::Button> m_closeButton;
    engine::ObjectRef<engine::Button> m_backdrop;
};

} // namespace modules::rateus
