#pragma once

#include "engine/Subscriptions.h"
#include "engine/canvas/Button.h"
#include "modules/common/AwardPage.h"
#include "modules/common/CountdownText.h"
#include "modules/events_core/CommonAvatarBadge.h"
#include "modules/events_core/SubControllerUi.h"

namespace shell
{

/// What all events have in common: pop-ups, alerts, countdown, ring and gift.
class GalleryEvents final : public ui::AbstractWindowViewController,
                            public modules::events_core::IEventsAdapterUi,
                            public modules::common::IPlayerAwards
{
public:
    static void Describe(auto& type)
    {
        AbstractWindowViewController::Describe(type);
        type("DoneButton", &GalleryEvents::m_doneButton);
        type("Openers", &GalleryEvents::m_openers);
        type("Countdown", &GalleryEvents::m_countdown);
        type("Badge", &GalleryEvents::m_badge);
    }

    std::string ScreenId() const override { return "gallery_events"; }

protected:
    void OnInit() override;
    void OnSubscribe() override;
    void OnUnsubscribe() override { m_subscriptions.clear(); }

private:
    ui::IWindowsManager* GetWindowsManager() override { return &Manager(); }
    void OpenStartScreen() override { Manager().Back(); }
    void ReturnToWinScreen() override { Manager().Back(); }

    void CacheAward(std::uint32_t) override {}
    void ClaimAward(std::uint32_t) override {}
    /// The first one has a picture.
    void GetAwardSprite(std::uint32_t award, std::function<void(const Picture&)> callback) override;

    /// By the opener's name.
    void Open(std::string_view name);
    /// What the badge promises, and then the avatar itself.
    void OpenAvatar();
    modules::common::PagesPopupSettings Pages(std::vector<modules::common::PopupPage> pages) const;

    engine::ObjectRef<engine::Button> m_doneButton;
    std::vector<engine::ObjectRef<engine::Button>> m_openers;
    engine::ObjectRef<modules::common::CountdownText> m_countdown;
    engine::ObjectRef<modules::events_core::CommonAvatarBadge> m_badge;
    std::optional<modules::events_core::SubControllerUi> m_ui;
    engine::Subscriptions m_subscriptions;
};

} // namespace shell
