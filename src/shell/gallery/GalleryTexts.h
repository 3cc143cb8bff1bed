#pragma once

#include "engine/Subscriptions.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"
#include "ui/controls/VellToggle.h"
#include "ui/windows/AbstractWindowViewController.h"

namespace shell
{

/// Switches the whole program to a language.
class GalleryLanguage final : public engine::Component
{
public:
    static void Describe(auto& type) { type("Code", &GalleryLanguage::m_code); }

protected:
    void OnEnabled() override;
    void OnDisabled() override { m_clicked = {}; }

private:
    std::string m_code;
    engine::Subscription m_clicked;
};

/// All kinds of texts, in every language and theme.
class GalleryTexts final : public ui::AbstractWindowViewController
{
public:
    static void Describe(auto& type)
    {
        AbstractWindowViewController::Describe(type);
        type("DoneButton", &GalleryTexts::m_doneButton);
        type("Number", &GalleryTexts::m_number);
        type("Countdown", &GalleryTexts::m_countdown);
        type("DarkToggle", &GalleryTexts::m_darkToggle);
    }

    std::string ScreenId() const override { return "gallery_texts"; }

protected:
    void ApplyLocalization(const std::string& languageCode) override;
    void OnSubscribe() override;
    void OnUnsubscribe() override { m_subscriptions.clear(); }

private:
    void ShowNumbers();
    engine::Routine CountDown();

    engine::ObjectRef<engine::Button> m_doneButton;
    engine::ObjectRef<engine::Text> m_number;
    engine::ObjectRef<engine::Text> m_countdown;
    engine::ObjectRef<ui::VellToggle> m_darkToggle;
    int m_secondsLeft = 125;
    engine::Subscriptions m_subscriptions;
};

} // namespace shell
