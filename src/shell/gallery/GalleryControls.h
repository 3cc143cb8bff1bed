#pragma once

#include "engine/Subscriptions.h"
#include "ui/controls/CountedTabs.h"
#include "ui/controls/PageTabs.h"
#include "ui/controls/ParticleSystemScaleSetter.h"
#include "ui/controls/RoundedProgressBar.h"
#include "ui/controls/VellBoosterButton.h"
#include "ui/controls/VellEmojiElementBase.h"
#include "ui/controls/VellToggleButton.h"
#include "ui/me/MeWindowController.h"

namespace shell
{

/// Shows the controls on pages of the "me" screen.
class GalleryControls final : public ui::IMeWindowAppStateSender
{
public:
    explicit GalleryControls(ui::IWindowsManager& windows) : m_windows(windows) {}

    void Open();

private:
    engine::EventSource<>& RequestUpdate() override { return m_requestUpdate; }
    ui::MeWindowElements GetElementsSettings() override;
    void OnTabBarClick(ui::TabBarButtonType) override { m_windows.Back(); }
    void OnClickSound() override {}
    void OnBack() override { m_windows.Back(); }

    ui::IWindowsManager& m_windows;
    bool m_hasMoreRows = false;
    engine::Event<GalleryControls> m_requestUpdate;
};

/// A page that stays as it is when it is left.
class GalleryContent : public ui::AbstractWindowContent
{
public:
    void OnInit(const std::any&) override {}
    void OnSubscribe() override {}
    void OnUnsubscribe() final { m_subscriptions.clear(); }
    void ShowLogic() override {}
    void HideLogic() override {}
    void OnUnload() override {}
    void OnOrientationChanged() override {}

protected:
    engine::Subscriptions m_subscriptions;
};

class GalleryTabs final : public GalleryContent
{
public:
    static void Describe(auto& type)
    {
        type("Counted", &GalleryTabs::m_counted);
        type("Tabs", &GalleryTabs::m_tabs);
        type("HideButton", &GalleryTabs::m_hideButton);
    }

    void OnInit(const std::any&) override;
    void OnSubscribe() override;

private:
    engine::ObjectRef<ui::CountedTabs> m_counted;
    engine::ObjectRef<ui::PageTabs> m_tabs;
    engine::ObjectRef<engine::Button> m_hideButton;
    bool m_isHidden = false;
};

class GalleryButtons final : public GalleryContent
{
public:
    static void Describe(auto& type)
    {
        type("Booster", &GalleryButtons::m_booster);
        type("Offer", &GalleryButtons::m_offer);
        type("Toggle", &GalleryButtons::m_toggle);
        type("Percents", &GalleryButtons::m_percents);
        type("Seconds", &GalleryButtons::m_seconds);
        type("Sparks", &GalleryButtons::m_sparks);
    }

    void OnInit(const std::any&) override;
    void OnSubscribe() override;

private:
    engine::ObjectRef<ui::VellBoosterButton> m_booster;
    engine::ObjectRef<ui::VellBoosterButton> m_offer;
    engine::ObjectRef<ui::VellToggleButton> m_toggle;
    engine::ObjectRef<ui::RoundedProgressBar> m_percents;
    engine::ObjectRef<ui::ProgressBarAnimation> m_seconds;
    engine::ObjectRef<ui::ParticleSystemScaleSetter> m_sparks;
    int m_amount = 2;
};

class GalleryGradients final : public GalleryContent
{
public:
    static void Describe(auto& type) { type("FourColours", &GalleryGradients::m_fourColours); }

    void OnInit(const std::any&) override;

private:
    engine::ObjectRef<engine::Graphic> m_fourColours;
};

class GalleryFaces final : public GalleryContent
{
public:
    static void Describe(auto& type)
    {
        type("Emoji", &GalleryFaces::m_emoji);
        type("Faces", &GalleryFaces::m_faces);
    }

    void OnSubscribe() override;

private:
    engine::ObjectRef<ui::VellEmojiElementBase> m_emoji;
    std::vector<engine::ObjectRef<engine::Button>> m_faces;
};

} // namespace shell
