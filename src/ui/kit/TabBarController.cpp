/*
 * Builds a row of tabs from templates, tracks the active one and lays them out for phone or
 * tablet. SetButtons creates and activates the tabs, and Subscribe connects their clicks to the
 * window's callbacks. A click passes through OnButtonClick, which moves the active state before it
 * tells the window. The layout is worked out again on showing, on subscribing, and when the size
 * or the language changes.
 */
#include "ui/kit/TabBarController.h"

#include "core/ScreenUtils.h"
#include "engine/Template.h"
#include "engine/Type.h"
#include "localization/LocalizationController.h"
#include "ui/controls/SameTextSize.h"

namespace ui
{

float TabBarController::GetPreferredHeight() const
{
    return core::ScreenUtils::IsTablet() ? m_heightTablets : m_heightPhones;
}

void TabBarController::SetButtons(const std::vector<TabBarButtonType>& types, TabBarButtonType active)
{
    if (types.size() != m_buttons.size()) CreateButtons(types);
    // A type without a button gives null here, and Activate then leaves every tab inactive.
    Activate(Find(active));
}

void TabBarController::CreateButtons(const std::vector<TabBarButtonType>& types)
{
    for (const auto& button : std::exchange(m_buttons, {}))
        button->Owner().Destroy();
    for (const TabBarButtonType type : types)
    {
        // The type is read from the template's sample, so nothing has to be built to find the
        // right one.
        const auto found = std::ranges::find_if(m_templates, [type](const std::string& name)
            { return engine::SampleOf(name).Find<TabBarButton>()->Type() == type; });
        if (found == m_templates.end()) throw std::invalid_argument("The tab bar has no such tab");

        m_buttons.push_back(engine::MakeFromTemplate(*found, *m_buttonsParent).Find<TabBarButton>());
        // Subscribe reaches only the buttons that exist when it is called, so those made later are
        // connected here.
        if (m_isSubscribed)
            m_buttons.back()->OnSubscribe([this](TabBarButtonType clicked) { OnButtonClick(clicked); });
    }
}

TabBarButton* TabBarController::Find(TabBarButtonType type) const
{
    const auto found = std::ranges::find(m_buttons, type, [](const auto& button) { return button->Type(); });
    return found == m_buttons.end() ? nullptr : found->Get();
}

void TabBarController::Activate(TabBarButton* active)
{
    m_actualButton = active;
    for (const auto& button : m_buttons)
        button->SetState(button.Get() == active);
}

void TabBarController::Show()
{
    // The height comes first, so that the layout below works on a bar of its final height.
    m_contentParent->Place().SetSize(engine::Axis::Vertical, GetPreferredHeight());
    m_contentParent->SetActive(true);
    UpdateLayout();
}

void TabBarController::Hide()
{
    m_contentParent->SetActive(false);
}

void TabBarController::Subscribe(std::function<void(TabBarButtonType)> onClick, Action onPlaySound)
{
    // A second call without Unsubscribe in between changes nothing: the first callbacks stay.
    if (std::exchange(m_isSubscribed, true)) return;

    m_onClick = std::move(onClick);
    m_onPlaySound = std::move(onPlaySound);
    for (const auto& button : m_buttons)
        button->OnSubscribe([this](TabBarButtonType type) { OnButtonClick(type); });
    if (auto* texts = localization::LocalizationControllerBase::Instance())
        m_languageChange = texts->OnLanguageChange.Subscribe([this] { UpdateLayout(); });
    UpdateLayout(); // the language may have changed meanwhile
}

void TabBarController::Unsubscribe()
{
    if (!std::exchange(m_isSubscribed, false)) return;

    m_onClick = nullptr;
    m_onPlaySound = nullptr;
    m_languageChange = {};
    for (const auto& button : m_buttons)
        button->OnUnsubscribe();
}

void TabBarController::OnButtonClick(TabBarButtonType type)
{
    // This must come before Activate, which makes the clicked tab the actual one; afterwards a new
    // tab could not be told from the old.
    if ((!m_actualButton || m_actualButton->Type() != type) && m_onPlaySound) m_onPlaySound();
    Activate(Find(type));
    // The local copy keeps the function alive even if it calls Unsubscribe, which clears
    // m_onClick.
    if (const auto onClick = m_onClick) onClick(type); // it may close the window, and the bar with it
}

void TabBarController::UpdateLayout()
{
    const float width = m_buttonsParent ? m_buttonsParent->Place().Size().X : 0;
    // Without buttons the shares below would divide by zero, and without a width there is nothing
    // to share out yet.
    if (m_buttons.empty() || width < 0.01f) return;

    if (core::ScreenUtils::IsTablet())
        UpdateLayoutForTablets(width);
    else
        UpdateLayoutForPhones(width);
}

void TabBarController::UpdateLayoutForTablets(float width)
{
    // Three tabs in a width of 1000 with a maximum of 200 get 200 each and start at 200, which
    // centres the row. In a width of 450 they get 150 each and start at 0.
    const float each = std::min(m_tabletMaxButtonWidth, width / m_buttons.size());
    float x = (width - each * m_buttons.size()) / 2;
    for (const auto& button : m_buttons)
    {
        button->SetPlace(x, each);
        button->UpdateLayoutForTablet();
        x += each;
    }
}

void TabBarController::UpdateLayoutForPhones(float width)
{
    const float each = width / m_buttons.size();
    std::vector<engine::Text*> texts;
    for (const auto& button : m_buttons)
    {
        // The number of texts gathered so far is also the button's index: four tabs in a width of
        // 360 stand at 0, 90, 180 and 270.
        button->SetPlace(texts.size() * each, each);
        texts.push_back(&button->Text());
    }
    // The texts are fitted together, and only after every button has got its width.
    TakeSameSize(texts);
}

} // namespace ui

template struct engine::Registered<ui::TabBarController>;
