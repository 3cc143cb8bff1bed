#include "ui/me/MeWindowController.h"

#include "core/ScreenUtils.h"
#include "engine/Template.h"
#include "engine/Type.h"
#include "engine/canvas/ScrollView.h"
#include "ui/ControlsCurve.h"

namespace ui
{

namespace
{

constexpr double PanelSlideDuration = 0.3; // seconds
// Of the screen's width, for the list beside a page.
constexpr float ListShareUpright = 0.413f;
constexpr float ListShareTurned = 0.313f;

} // namespace

void MeWindowController::Open(const MeWindowSettings& settings)
{
    m_settings = settings;
    m_elementsSettings = settings.AppStateSender->GetElementsSettings();
    const auto open = m_current ? std::optional(m_elements[*m_current].Settings) : std::nullopt;
    SpawnRows();
    if (open)
    {
        const auto same = std::ranges::find_if(m_elements,
            [&](const Element& element)
            {
                return element.Settings.Name == open->Name &&
                       element.Settings.LocalizationKeyTitle == open->LocalizationKeyTitle;
            });
        if (same != m_elements.end()) m_current = std::size_t(same - m_elements.begin());
    }
    LayOut();
}

void MeWindowController::SpawnRows()
{
    LeaveContent();
    for (const Element& element : m_elements)
        if (element.Content) element.Content->OnUnload();
    m_elements.clear();
    for (const auto& parent : {m_groups, m_contentRoom})
        for (engine::Object* const child : parent->ChildList())
            child->Destroy();

    for (const MeWindowElementSettings& settings : m_elementsSettings.List)
        m_elements.push_back({settings});
    std::vector<std::size_t> order(m_elements.size());
    std::ranges::generate(order, [next = std::size_t(0)]() mutable { return next++; });
    std::ranges::stable_sort(order, {}, [this](std::size_t i) { return m_elements[i].Settings.GroupOrder; });

    std::map<int, engine::Object*> groups;
    const auto groupOf = [&](const MeWindowElementSettings& settings) -> engine::Object&
    {
        if (settings.GroupId < 1) return engine::MakeFromTemplate("me/group", *m_groups);
        engine::Object*& group = groups[settings.GroupId];
        if (!group) group = &engine::MakeFromTemplate("me/group", *m_groups);
        return *group;
    };
    for (const Element& element : m_elements) // groups stand where their first row is listed
        if (element.Settings.GroupId > 0) groupOf(element.Settings);
    for (const std::size_t i : order)
    {
        const MeWindowElementSettings& settings = m_elements[i].Settings;
        engine::Object& row = engine::MakeFromTemplate(settings.ControlTemplate, groupOf(settings));
        if (!settings.Name.empty()) row.SetName(settings.Name);
        m_elements[i].Row = row;
        if (MeWindowControl* control = ControlOf(i)) control->Initialize(settings);
    }
}

void MeWindowController::UpdateAvailability()
{
    for (const Element& element : m_elements)
        if (element.Settings.GetControlAvailability)
            element.Row->SetActive(element.Settings.GetControlAvailability());
}

void MeWindowController::LayOut()
{
    const bool isTablet = core::ScreenUtils::IsTablet();
    const float share = !isTablet ? 1 : core::ScreenUtils::IsLandscape() ? ListShareTurned : ListShareUpright;
    m_listPanel->Place().SetAnchors({0, 0}, {share, 1});
    m_contentPanel->Place().SetAnchors({isTablet ? share : 0, 0}, {1, 1});
    for (const auto& panel : {m_listPanel, m_contentPanel})
        panel->Place().SetOffsets({}, {});
    m_contentBackButton->Owner().SetActive(!isTablet);
    m_slide.Complete();
    if (!isTablet) m_contentPanel->SetActive(m_current.has_value());
    m_list->Find<engine::ScrollView>()->SetNormalisedPosition({0, 1});
}

void MeWindowController::ShowLogic(const Action& onComplete)
{
    AbstractWindowViewController::ShowLogic(onComplete);
    m_tabBar->SetButtons(m_settings.TabBarButtons, TabBarButtonType::Me);
    m_tabBar->Show();
    UpdateAvailability();

    const auto& isAvailable =
        m_current ? m_elements[*m_current].Settings.GetControlAvailability : std::function<bool()>();
    const bool isKept = m_current && (!isAvailable || isAvailable()) &&
                        (m_settings.ShouldReopenContent || m_current == m_elementsSettings.Default);
    const auto reopened = std::exchange(m_current, {});
    if (isKept)
        OpenContent(*reopened, false);
    else if (core::ScreenUtils::IsTablet() && m_elementsSettings.Default)
        OpenContent(*m_elementsSettings.Default, false);
    else
        m_contentPanel->SetActive(false);
}

void MeWindowController::HideLogic(const Action& onComplete)
{
    m_slide.Complete();
    if (m_toast->Owner().IsActive()) m_toast->PlayHide({}, false);
    m_tabBar->Hide();
    if (AbstractWindowContent* content = CurrentContent()) content->HideLogic();
    AbstractWindowViewController::HideLogic(onComplete);
}

void MeWindowController::OnOrientationChanged(VellScreenOrientation orientation)
{
    AbstractWindowViewController::OnOrientationChanged(orientation);
    LayOut();
    if (AbstractWindowContent* content = CurrentContent()) content->OnOrientationChanged();
}

void MeWindowController::OnSubscribe()
{
    Manager().SetOnEscape([this] { Back(); });
    m_subscriptions.Listen(m_settings.AppStateSender->RequestUpdate(), [this] { UpdateAvailability(); });
    m_subscriptions.Listen(m_contentBackButton->Clicked, [this] { OnContentBackClick(); });
    for (std::size_t i = 0; i < m_elements.size(); ++i)
        if (MeWindowControl* control = ControlOf(i))
            m_subscriptions.Listen(control->Pressed(), [this, i] { OnPressed(i); });
    m_tabBar->Subscribe([this](TabBarButtonType type) { m_settings.AppStateSender->OnTabBarClick(type); },
        [this] { m_settings.AppStateSender->OnClickSound(); });
    AbstractWindowContent* content = CurrentContent();
    if (content && !std::exchange(m_isContentSubscribed, true)) content->OnSubscribe();
}

void MeWindowController::OnUnsubscribe()
{
    Manager().SetOnEscape(nullptr);
    m_subscriptions.clear();
    m_tabBar->Unsubscribe();
    if (std::exchange(m_isContentSubscribed, false)) CurrentContent()->OnUnsubscribe();
}

MeWindowControl* MeWindowController::ControlOf(std::size_t element) const
{
    const auto& row = m_elements[element].Row;
    return row ? row->Find<MeWindowControl>() : nullptr;
}

AbstractWindowContent* MeWindowController::CurrentContent() const
{
    return m_current ? m_elements[*m_current].Content.Get() : nullptr;
}

void MeWindowController::OnPressed(std::size_t element)
{
    if (const Action& press = m_elements[element].Settings.PressAction) press();
    m_settings.AppStateSender->OnClickSound();
    // On a phone the page that comes in covers the other rows.
    if (m_current != element && (core::ScreenUtils::IsTablet() || !m_current)) OpenContent(element, true);
}

void MeWindowController::OpenContent(std::size_t index, bool isAnimated)
{
    Element& element = m_elements[index];
    if (element.Settings.ContentTemplate.empty()) return;

    LeaveContent();
    m_current = index;
    if (!element.Content)
    {
        element.Content = engine::MakeFromTemplate(element.Settings.ContentTemplate, *m_contentRoom)
                              .Find<AbstractWindowContent>();
        element.Content->OnInit(element.Settings.ContentSettings);
    }
    m_contentPanel->SetActive(true);
    element.Content->Owner().SetActive(true);
    element.Content->ShowLogic();
    m_contentTitle->Owner().SetActive(!element.Settings.LocalizationKeyContentTitle.empty());
    m_contentTitle->SetKey(element.Settings.LocalizationKeyContentTitle);
    m_contentSeparator->SetActive(element.Settings.ShowContentHeaderSeparator);

    const auto subscribe = [this]
    {
        AbstractWindowContent* content = CurrentContent();
        if (content && IsSubscribed() && !std::exchange(m_isContentSubscribed, true)) content->OnSubscribe();
    };
    if (core::ScreenUtils::IsTablet())
    {
        ControlOf(index)->SetSelected(true);
        return subscribe();
    }
    m_contentPanel->Place().SetAnchoredPosition({m_listPanel->Place().Size().X, 0});
    SlideContent(0, isAnimated, subscribe);
}

void MeWindowController::LeaveContent()
{
    m_slide.Complete();
    AbstractWindowContent* content = CurrentContent();
    if (!content) return;

    if (std::exchange(m_isContentSubscribed, false)) content->OnUnsubscribe();
    content->HideLogic();
    content->Owner().SetActive(false);
    if (MeWindowControl* control = ControlOf(*m_current)) control->SetSelected(false);
    m_current.reset();
}

void MeWindowController::OnContentBackClick()
{
    m_slide.Complete(); // it may still be on its way in
    if (!m_current) return;

    m_settings.AppStateSender->OnClickSound();
    if (const Action& back = m_elements[*m_current].Settings.PressActionContentBack) back();
    if (std::exchange(m_isContentSubscribed, false)) CurrentContent()->OnUnsubscribe();
    SlideContent(m_listPanel->Place().Size().X, true,
        [this]
        {
            LeaveContent();
            m_contentPanel->SetActive(false);
        });
}

void MeWindowController::Back()
{
    m_slide.Complete();
    if (m_current && !core::ScreenUtils::IsTablet()) return OnContentBackClick();

    m_settings.AppStateSender->OnClickSound();
    m_settings.AppStateSender->OnBack();
}

void MeWindowController::SlideContent(float to, bool isAnimated, Action onComplete)
{
    m_slide =
        engine::Tween::MoveAnchoredX(m_contentPanel, to, PanelSlideDuration, ControlsCurve()).RealTime();
    m_slide.OnComplete(std::move(onComplete));
    if (!isAnimated) m_slide.Complete();
}

std::shared_ptr<UiSceneSettingsBase> MeSceneSettings()
{
    const UiSceneSettingsLazy::DevicePrefabsLazy both{
        .ViewControllers = {{"me/window", "MeWindowController"}}};
    return std::make_shared<UiSceneSettingsLazy>(both, both);
}

} // namespace ui

template struct engine::Registered<ui::MeWindowController>;
