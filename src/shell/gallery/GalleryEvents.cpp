#include "shell/gallery/GalleryEvents.h"

#include "bindings/LevelWinWindowController.h"
#include "core/VTime.h"
#include "core/di/ProjectContext.h"
#include "engine/Type.h"
#include "engine/draw/SpriteLibrary.h"
#include "localization/TextOf.h"
#include "shell/gallery/GalleryEventWidgets.h"
#include "table/window/AvatarsContainer.h"
#include "ui/kit/SheetTransitions.h"

namespace shell
{

using namespace modules;

namespace
{

common::LocalizedText GalleryText(const char* key)
{
    return [key] { return localization::TextOf(key); };
}

} // namespace

void GalleryEvents::OnInit()
{
    m_ui.emplace(*this, core::ProjectContext::GetInstance<native_bridge::VellZendesk>());
    table::AvatarsContainer::Load(core::Need<profile::UserProfileManager>());
    Owner().FindChild("Banner/Title")->Find<engine::Text>()->SetText(localization::TextOf("gallery_events"));
    m_countdown->SetWords("tournaments_active_timer");
    m_countdown->Start(core::VTime::Now().AddDays(4.5));
    m_badge->Show(engine::FindSprite("avatar_fox"), 0.5f);
    m_badge->DoPromoAnimation(40);
}

void GalleryEvents::OnSubscribe()
{
    const auto close = [this] { Manager().Back(SheetGoes(Manager())); };
    Manager().SetOnEscape(close);
    m_subscriptions.Listen(m_doneButton->Clicked, close);
    m_subscriptions.Listen(m_badge->Clicked(), [this] { m_badge->DoAnimateClick([this] { OpenAvatar(); }); });
    for (const auto& opener : m_openers)
        m_subscriptions.Listen(opener->Clicked, [this, opener] { Open(opener->Owner().Name()); });
}

common::PagesPopupSettings GalleryEvents::Pages(std::vector<common::PopupPage> pages) const
{
    return {.Title = GalleryText("gallery_events"),
        .ButtonNext = GalleryText("onboarding_button_next"),
        .ButtonDone = GalleryText("common_ok"),
        .Pages = std::move(pages)};
}

void GalleryEvents::GetAwardSprite(std::uint32_t award, std::function<void(const Picture&)> callback)
{
    const auto picture = award == 0 ? std::make_shared<engine::Sprite>(engine::FindSprite("crown")) : nullptr;
    engine::Tween::Delay(1, [callback, picture] { callback(picture); });
}

void GalleryEvents::OpenAvatar()
{
    const engine::Sprite& avatar = engine::FindSprite("avatar_fox");
    const auto text = GalleryText("gallery_page");
    auto promotion = Pages({common::FinishPage(avatar, text, GalleryText("common_time_is_up"))});
    promotion.OnClosed = [this, avatar, text]
    {
        m_badge->Show(avatar, 1);
        m_ui->OpenAvatarReward(Pages({common::FinishPage(avatar, text)}), {});
    };
    m_ui->OpenAvatarPromotion(promotion, {});
}

void GalleryEvents::Open(std::string_view name)
{
    using events_core::EventsAlertPopupType;
    const engine::Sprite& picture = engine::FindSprite("banner_sun");
    const auto text = GalleryText("um_no_internet_popup_text");
    if (name == "TutorialButton")
        m_ui->OpenCommonTutorial(Pages(std::vector(3, common::PicturePage(picture, text))), {});
    else if (name == "WonButton")
        m_ui->OpenCommonFinish(Pages({common::FinishPage(picture, text)}), {}, true);
    else if (name == "RewardButton")
        m_ui->OpenCommonReward(Pages({common::CountedPage(picture, text, "25"),
                                   common::AwardPage(*this, 0, text), common::AwardPage(*this, 1, text)}),
            {});
    else if (name == "TimeIsUpButton")
        m_ui->OpenCommonFinish(
            Pages({common::FinishPage(picture, text, GalleryText("common_time_is_up"))}), {}, false);
    else if (name == "WrongButton")
        m_ui->ShowAlertPopup(EventsAlertPopupType::SomethingWrong, {});
    else if (name == "OfflineButton")
        m_ui->ShowAlertPopup(EventsAlertPopupType::NoInternet, {});
    else if (name == "StorageButton")
        m_ui->ShowAlertPopup(EventsAlertPopupType::NoDiskSpace, {});
    else if (name == "WidgetsButton")
        Manager().Open<GalleryEventWidgets>(SheetComes(Manager()));
    else if (name == "ResultButton")
        Manager().OpenWith<bindings::LevelWinWindowController>(
            bindings::LevelWinSettings{.Result = {.IsDefaultGameType = false, .IsUserWon = true},
                .Module = "events_core",
                .EventColours = {{engine::Colour(0.2f, 0.4f, 0.45f), engine::Colour(0.45f, 0.65f, 0.6f),
                    engine::Colour(0.25f, 0.35f, 0.3f)}}});
}

} // namespace shell

template struct engine::Registered<shell::GalleryEvents>;
