#include "ui/me/MeWindowController.h"

#include "core/ScreenUtils.h"
#include "engine/Template.h"
#include "engine/Type.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/ScrollView.h"
#include "ui/ControlsCurve.h"

namespace ui
{

namespace
{

constexpr double PanelSlideDuration = 0.3; // seconds

void HideMePage(AbstractWindowContent* page)
{
    if (!page || !page->Owner().IsActiveSelf()) return;

    page->HideLogic();
    page->Owner().SetActive(false);
}

} // namespace

void MeWindowController::OnInit()
{
    m_ownOrder = Owner().Find<engine::Canvas>()->Order();
}

void MeWindowController::Open(const MeWindowSettings& settings)
{
    m_settings = settings;
    m_elementsSettings = settings.AppStateSender->GetElementsSettings();
    Owner().Find<engine::Canvas>()->SetOrder(settings.LayoutSettings.SortingOrder.value_or(m_ownOrder));
    if (settings.LayoutSettings.IsFadeAnimation)
        SetAnimations(this, this);
    else
        SetAnimations(nullptr, nullptr);
    SpawnRows();
    LayOut();
    if (IsShown()) ShowCurrent(); // under a pop-up
}

MeWindowController::Element MeWindowController::TakeOut(
    std::vector<Element>& elements, const MeWindowElementSettings& settings)
{
    const auto same = std::ranges::find_if(elements,
        [&](const Element& element)
        {
            const MeWindowElementSettings& old = element.Settings;
            return !settings.Name.empty() && old.Name == settings.Name && old.Height == settings.Height &&
                   old.ControlTemplate == settings.ControlTemplate &&
                   old.ContentTemplate == settings.ContentTemplate;
        });
    if (same == elements.end()) return {};

    Element element = std::move(*same);
    elements.erase(same);
    return element;
}

void MeWindowController::SpawnRows()
{
    m_pageMotion.End();
    const auto open = m_current ? m_elements[*m_current].Row : engine::ObjectRef<engine::Object>();
    LeaveContent();
    auto oldElements = std::exchange(m_elements, {});
    const auto oldGroups = m_groups->ChildList();
    for (const MeWindowElementSettings& settings : m_elementsSettings.List)
    {
        m_elements.push_back(TakeOut(oldElements, settings));
        m_elements.back().Settings = settings;
    }

    std::vector<std::size_t> order(m_elements.size());
    std::ranges::generate(order, [next = std::size_t(0)]() mutable { return next++; });
    std::ranges::stable_sort(order, {}, [this](std::size_t i) { return m_elements[i].Settings.GroupOrder; });

    // Groups stand where their first row is listed; a row without one has its own.
    std::map<int, engine::Object*> groups;
    std::vector<engine::Object*> groupOf;
    for (const Element& element : m_elements)
    {
        const int id = element.Settings.GroupId;
        engine::Object* known = id > 0 ? groups[id] : nullptr;
        groupOf.push_back(known ? known : &engine::MakeFromTemplate("me/group", *m_groups));
        if (id > 0) groups[id] = groupOf.back();
    }
    for (const std::size_t i : order)
    {
        auto& [settings, row, content] = m_elements[i];
        engine::Object& group = *groupOf[i];
        if (row)
            row->SetParent(group, engine::Keep::LocalPlace);
        else
            row = engine::MakeFromTemplate(settings.ControlTemplate, group);
        if (!settings.Name.empty()) row->SetName(settings.Name);
        if (settings.Height > 0) row->Place().SetSize(engine::Axis::Vertical, settings.Height);
        if (MeWindowControl* control = ControlOf(i)) control->Initialize(settings);
        if (open && row == open) m_current = i;
    }

    for (const Element& element : oldElements)
        if (element.Content)
        {
            element.Content->OnUnload();
            element.Content->Owner().Destroy();
        }
    for (engine::Object* const group : oldGroups)
        group->Destroy();
}

void MeWindowController::UpdateAvailability()
{
    for (const Element& element : m_elements)
    {
        const auto& isAvailable = element.Settings.GetControlAvailability;
        element.Row->SetActive(!isAvailable || isAvailable());
    }
}

void MeWindowController::LayOut()
{
    const bool isTablet = core::ScreenUtils::IsTablet();
    const float share = isTablet ? m_settings.LayoutSettings.ListShare.Value() : 1;
    m_listPanel->Place().SetAnchors({0, 0}, {share, 1});
    m_contentPanel->Place().SetAnchors({isTablet ? share : 0, 0}, {1, 1});
    for (const auto& panel : {m_listPanel, m_contentPanel})
        panel->Place().SetOffsets({}, {});
    PadContent();
    m_contentBackButton->Owner().SetActive(!isTablet);
    m_slide.Complete();
    if (!isTablet) m_contentPanel->SetActive(m_current.has_value());
    m_list->Find<engine::ScrollView>()->SetNormalisedPosition({0, 1});
}

void MeWindowController::PadContent()
{
    auto padding = m_settings.LayoutSettings.ContentPadding;
    if (m_current) padding = m_elements[*m_current].Settings.ContentPadding.value_or(padding);
    engine::Placement& room = m_contentRoom->Place();
    room.SetOffsets({padding.Value(), room.OffsetMin().Y}, {-padding.Value(), room.OffsetMax().Y});
}

void MeWindowController::PlayShow(Action showLogic, Action onComplete)
{
    const MeWindowLayoutSettings& layout = m_settings.LayoutSettings;
    m_panels->SetOpacity(0);
    showLogic();
    m_fade =
        engine::Tween::Fade(m_panels, 1, layout.FadeAnimationDuration, layout.FadeAnimationEase).RealTime();
    m_fade.OnComplete(std::move(onComplete));
}

void MeWindowController::StopShow()
{
    m_fade.Kill();
    m_panels->SetOpacity(1);
}

void MeWindowController::PlayHide(Action hideLogic, Action onComplete)
{
    const MeWindowLayoutSettings& layout = m_settings.LayoutSettings;
    m_fade =
        engine::Tween::Fade(m_panels, 0, layout.FadeAnimationDuration, layout.FadeAnimationEase).RealTime();
    m_fade.OnComplete(
        [this, hideLogic = std::move(hideLogic), onComplete = std::move(onComplete)]
        {
            hideLogic();
            m_panels->SetOpacity(1);
            onComplete();
        });
}

void MeWindowController::ShowLogic(const Action& onComplete)
{
    AbstractWindowViewController::ShowLogic(onComplete);
    m_tabBar->SetButtons(m_settings.TabBarButtons, TabBarButtonType::Me);
    m_tabBar->Show();
    ShowCurrent();
}

void MeWindowController::ShowCurrent()
{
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
    m_pageMotion.End();
    if (m_toast->Owner().IsActive()) m_toast->PlayHide({}, false);
    m_tabBar->Hide();
    if (m_current) // it may be shown again
    {
        HideMePage(CurrentContent());
        if (MeWindowControl* control = ControlOf(*m_current)) control->SetSelected(false);
    }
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
    SubscribeContent();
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
    m_pageMotion.End(); // a page may still be on its way
    const Action press = m_elements[element].Settings.PressAction;
    if (press) press();
    m_settings.AppStateSender->OnClickSound();
    // On a phone the page that comes in covers the other rows.
    const bool isFree = core::ScreenUtils::IsTablet() || !m_current;
    if (element < m_elements.size() && m_current != element && isFree) OpenContent(element, true);
}

void MeWindowController::OpenContent(std::size_t index, bool isAnimated)
{
    if (!m_elements[index].Settings.ContentTemplate.empty())
        LeaveContent(isAnimated, [this, index, isAnimated] { ShowContent(index, isAnimated); });
}

void MeWindowController::ShowContent(std::size_t index, bool isAnimated)
{
    Element& element = m_elements[index];
    m_current = index;
    PadContent();
    if (!element.Content)
    {
        element.Content = engine::MakeFromTemplate(element.Settings.ContentTemplate, *m_contentRoom)
                              .Find<AbstractWindowContent>();
        element.Content->OnInit(element.Settings.ContentSettings);
    }
    m_contentPanel->SetActive(true);
    m_contentTitle->Owner().SetActive(!element.Settings.LocalizationKeyContentTitle.empty());
    m_contentTitle->SetKey(element.Settings.LocalizationKeyContentTitle);
    m_contentSeparator->SetActive(element.Settings.ShowContentHeaderSeparator);

    const Action show = [content = element.Content]
    {
        content->Owner().SetActive(true);
        content->ShowLogic();
    };
    const Action subscribe = [this] { SubscribeContent(); };
    if (core::ScreenUtils::IsTablet())
    {
        if (MeWindowControl* control = ControlOf(index)) control->SetSelected(true);
        auto* motion = isAnimated ? element.Content->Owner().Find<IShowAnimation>() : nullptr;
        if (motion) return m_pageMotion.Show(*motion, show, subscribe);
        show();
        return subscribe();
    }
    show();
    m_contentPanel->Place().SetAnchoredPosition({m_listPanel->Place().Size().X, 0});
    SlideContent(0, isAnimated, subscribe);
}

void MeWindowController::SubscribeContent()
{
    AbstractWindowContent* content = CurrentContent();
    if (content && IsSubscribed() && !std::exchange(m_isContentSubscribed, true)) content->OnSubscribe();
}

void MeWindowController::LeaveContent(bool isAnimated, const Action& onLeft)
{
    m_slide.Complete();
    m_pageMotion.End();
    const engine::ObjectRef<AbstractWindowContent> content = CurrentContent();
    const Action hide = [content] { HideMePage(content.Get()); };
    IHideAnimation* motion = nullptr;
    if (content)
    {
        if (std::exchange(m_isContentSubscribed, false)) content->OnUnsubscribe();
        if (MeWindowControl* control = ControlOf(*m_current)) control->SetSelected(false);
        m_current.reset();
        if (isAnimated && core::ScreenUtils::IsTablet()) motion = content->Owner().Find<IHideAnimation>();
    }
    if (motion) return m_pageMotion.Hide(*motion, hide, onLeft);
    hide();
    if (onLeft) onLeft();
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
