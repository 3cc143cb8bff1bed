#pragma once

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Text.h"
#include "engine/draw/Sprite.h"
#include "ui/kit/SlidedPopUp.h"
#include "ui/windows/UiSceneSettings.h"

namespace modules::common
{

/// A text that follows the game's language.
using LocalizedText = std::function<std::string()>;

/// A template of the program, and what a module puts into it.
struct PopupPage
{
    std::string Template;
    std::function<void(engine::Object& page)> Fill;
};

/// A picture with a text below.
PopupPage PicturePage(engine::Sprite picture, LocalizedText text);
/// The same for how something ended; the line about the time may be missing.
PopupPage FinishPage(engine::Sprite picture, LocalizedText text, LocalizedText timeLine = {});
/// The same for a reward, with how many there are.
PopupPage CountedPage(engine::Sprite picture, LocalizedText text, std::string count);

/// What a pop-up of a module says. Any callback may be empty.
struct PagesPopupSettings
{
    std::string ScreenId;
    LocalizedText Title;
    LocalizedText ButtonNext;
    LocalizedText ButtonDone;
    std::vector<PopupPage> Pages;
    int StartIndex = 0;
    /// To lift it above other canvases.
    std::optional<int> SortingOrder;
    bool IsAnimated = true;

    ui::Action OnOpen;
    /// Whether the pop-up closes with it.
    std::function<void(bool isLastPage)> OnButtonPressed;
    std::function<void(int index)> OnPageChanged;
    /// For each step to another page, and for the last one; without it the game's own tap is heard.
    ui::Action SoundClick;
    /// When it is over, not when something covers it.
    ui::Action OnClosed;
};

/// A title, pages with a dot for each, and a button that leads on and closes on the last one. The back key
/// goes back a page.
class PagesPopup : public ui::SlidedPopUpBase, public ui::IOpen<PagesPopupSettings>
{
public:
    static void Describe(auto& type)
    {
        SlidedPopUpBase::Describe(type);
        type("Title", &PagesPopup::m_title);
        type("Room", &PagesPopup::m_room);
        type("Canvas", &PagesPopup::m_canvas);
    }

    std::string ScreenId() const override { return m_settings.ScreenId; }
    void Open(const PagesPopupSettings& settings) override;

protected:
    const ui::SlidedPages& Pages() const override { return m_pages; }
    int StartIndex() const override { return m_settings.StartIndex; }
    void FillPage(engine::Object& page, int index) override;
    void OnPageChanged(int index) override;
    void RequestButtonSound() override;
    void SendOnBoardingStep(int, int) override {}
    void PressButton() override;

    void OnCreated() override { m_ownOrder = m_canvas->Order(); }
    void ShowLogic(const ui::Action& onComplete) override;
    void ApplyLocalization(const std::string& languageCode) override;
    void HideLogic(const ui::Action& onComplete) override;
    void AfterHide() override;

private:
    void ShowTexts();

    PagesPopupSettings m_settings;
    ui::SlidedPages m_pages;
    engine::ObjectRef<engine::Text> m_title;
    engine::ObjectRef<engine::LayoutElement> m_room; ///< for the pages
    engine::ObjectRef<engine::Canvas> m_canvas;
    int m_ownOrder = 0;
    bool m_isOver = false;
};

/// The templates of all kinds below.
std::shared_ptr<ui::UiSceneSettingsBase> PopupsSceneSettings();

// Each kind is a window of its own: one may cover another.

class TutorialPopup final : public PagesPopup
{
};

class RewardPopup final : public PagesPopup
{
};

/// How something ended. It has one page, and the back key does what its button does.
class FinishPopup final : public PagesPopup
{
protected:
    void OnSubscribe() override
    {
        PagesPopup::OnSubscribe();
        Manager().SetOnEscape([this] { PressButton(); });
    }
};

} // namespace modules::common
