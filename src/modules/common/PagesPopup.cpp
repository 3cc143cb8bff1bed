#include "modules/common/PagesPopup.h"

#include "engine/Type.h"
#include "engine/canvas/Image.h"
#include "net/GuardedCall.h"
#include "sound/PlaybackController.h"

namespace modules::common
{

namespace
{

/// A package that names the page's template may name one that was made for something else.
template <class T>
T& PartOf(const engine::Object& page, std::string_view name)
{
    const engine::Object* part = page.FindChild(name);
    T* found = part ? part->Find<T>() : nullptr;
    if (!found) throw std::runtime_error(fmt::format("{} is a page without {}", page.Name(), name));
    return *found;
}

void SetTextOf(const engine::Object& page, std::string_view name, const LocalizedText& text)
{
    PartOf<engine::Text>(page, name).SetText(text ? text() : std::string());
}

} // namespace

PopupPage PicturePage(engine::Sprite picture, LocalizedText text)
{
    return {"modules/picture_page",
        [picture = std::move(picture), text = std::move(text)](engine::Object& page)
        {
            PartOf<engine::Image>(page, "Picture").SetSprite(picture);
            SetTextOf(page, "Text", text);
        }};
}

PopupPage FinishPage(engine::Sprite picture, LocalizedText text, LocalizedText timeLine)
{
    PopupPage page = PicturePage(std::move(picture), std::move(text));
    if (!timeLine)
    {
        page.Template = "modules/finish_page";
        return page;
    }
    page.Template = "modules/time_page";
    page.Fill = [fill = std::move(page.Fill), timeLine = std::move(timeLine)](engine::Object& object)
    {
        fill(object);
        object.FindChild("TimeRow")->SetActive(true);
        SetTextOf(object, "Words", timeLine);
    };
    return page;
}

PopupPage CountedPage(engine::Sprite picture, LocalizedText text, std::string count)
{
    return {"modules/counted_page", [fill = PicturePage(std::move(picture), std::move(text)).Fill,
                                        count = std::move(count)](engine::Object& object)
        {
            fill(object);
            SetTextOf(object, "Count", [&] { return count; });
        }};
}

void PagesPopup::Open(const PagesPopupSettings& settings)
{
    m_settings = settings;
    m_isOver = false;
    m_pages.Pages.clear();
    for (const PopupPage& page : settings.Pages)
        m_pages.Pages.push_back({int(m_pages.Pages.size()), page.Template});
    m_canvas->SetOrder(settings.SortingOrder.value_or(m_ownOrder));
    if (settings.IsAnimated)
        InitShowHideAnimations();
    else
        SetAnimations(nullptr, nullptr);
    net::CallGuarded(settings.OnOpen);
}

void PagesPopup::ShowLogic(const ui::Action& onComplete)
{
    ClearPages(); // another opening's
    SlidedPopUpBase::ShowLogic(onComplete);
    ShowTexts();
}

void PagesPopup::FillPage(engine::Object& page, int index)
{
    net::CallGuarded(m_settings.Pages[std::size_t(index)].Fill, page);
}

void PagesPopup::ShowTexts()
{
    const auto textOf = [](const LocalizedText& text) { return text ? text() : std::string(); };
    m_title->SetText(textOf(m_settings.Title));
    SetButtonTexts(textOf(m_settings.ButtonNext), textOf(m_settings.ButtonDone));
    m_room->SetPreferred({-1, Strip().Place().Size().Y});
}

void PagesPopup::ApplyLocalization(const std::string& languageCode)
{
    SlidedPopUpBase::ApplyLocalization(languageCode);
    RefillPages();
    ShowTexts();
}

void PagesPopup::OnPageChanged(int index)
{
    net::CallGuarded(m_settings.OnPageChanged, index);
}

void PagesPopup::RequestButtonSound()
{
    if (m_settings.SoundClick)
        net::CallGuarded(m_settings.SoundClick);
    else
        sound::PlaybackController::PlaySound(sound::SoundType::BtnTap);
}

void PagesPopup::PressButton()
{
    net::CallGuarded(m_settings.OnButtonPressed, IsOnLastPage());
    SlidedPopUpBase::PressButton();
}

void PagesPopup::HideLogic(const ui::Action& onComplete)
{
    m_isOver = true;
    SlidedPopUpBase::HideLogic(onComplete);
}

void PagesPopup::AfterHide()
{
    if (!std::exchange(m_isOver, false)) return; // something covers it

    ClearPages();
    net::CallGuarded(std::exchange(m_settings.OnClosed, nullptr));
}

std::shared_ptr<ui::UiSceneSettingsBase> PopupsSceneSettings()
{
    const ui::UiSceneSettingsLazy::DevicePrefabsLazy both{
        .ViewControllers = {{"modules/tutorial_popup", "TutorialPopup"},
            {"modules/reward_popup", "RewardPopup"}, {"modules/finish_popup", "FinishPopup"}}};
    return std::make_shared<ui::UiSceneSettingsLazy>(both, both);
}

} // namespace modules::common

template struct engine::Registered<modules::common::TutorialPopup>;
template struct engine::Registered<modules::common::RewardPopup>;
template struct engine::Registered<modules::common::FinishPopup>;
