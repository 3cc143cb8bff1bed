#pragma once

#include "engine/Subscriptions.h"
#include "engine/Tween.h"
#include "engine/canvas/CanvasGroup.h"
#include "ui/kit/TabBarController.h"
#include "ui/kit/ToastController.h"
#include "ui/me/MeWindowControl.h"
#include "ui/windows/AbstractWindowContent.h"
#include "ui/windows/AbstractWindowViewController.h"
#include "ui/windows/UiSceneSettings.h"

namespace ui
{

/// A list of rows that open pages: beside the list on a tablet, over it on a phone. On a tablet a page may
/// have motions of its own, with which it comes and goes.
class MeWindowController final : public AbstractWindowViewController,
                                 public IOpen<MeWindowSettings>,
                                 public IShowAnimation,
                                 public IHideAnimation
{
public:
    static void Describe(auto& type)
    {
        AbstractWindowViewController::Describe(type);
        type("Panels", &MeWindowController::m_panels);
        type("List", &MeWindowController::m_list);
        type("ListPanel", &MeWindowController::m_listPanel);
        type("Groups", &MeWindowController::m_groups);
        type("ContentPanel", &MeWindowController::m_contentPanel);
        type("ContentRoom", &MeWindowController::m_contentRoom);
        type("ContentTitle", &MeWindowController::m_contentTitle);
        type("ContentBackButton", &MeWindowController::m_contentBackButton);
        type("ContentSeparator", &MeWindowController::m_contentSeparator);
        type("TabBar", &MeWindowController::m_tabBar);
        type("Toast", &MeWindowController::m_toast);
    }

    std::string ScreenId() const override { return m_settings.ScreenId.empty() ? "me" : m_settings.ScreenId; }
    void Open(const MeWindowSettings& settings) override;
    ToastController& ToastInstance() const { return *m_toast; }

    void PlayShow(Action showLogic, Action onComplete) override;
    void StopShow() override;
    void PlayHide(Action hideLogic, Action onComplete) override;
    void StopHide() override { StopShow(); }

protected:
    void OnInit() override;
    void ShowLogic(const Action& onComplete) override;
    void HideLogic(const Action& onComplete) override;
    void OnOrientationChanged(VellScreenOrientation orientation) override;
    void OnSubscribe() override;
    void OnUnsubscribe() override;

private:
    struct Element
    {
        MeWindowElementSettings Settings;
        engine::ObjectRef<engine::Object> Row;
        engine::ObjectRef<AbstractWindowContent> Content; ///< made when it is first opened
    };

    void SpawnRows();
    /// The row as it was, with its page, if there is such a one.
    static Element TakeOut(std::vector<Element>& elements, const MeWindowElementSettings& settings);
    void UpdateAvailability();
    void LayOut();
    void PadContent();
    void ShowCurrent();
    MeWindowControl* ControlOf(std::size_t element) const;
    AbstractWindowContent* CurrentContent() const;

    void OnPressed(std::size_t element);
    /// Nothing happens for one without a page.
    void OpenContent(std::size_t element, bool isAnimated);
    void ShowContent(std::size_t element, bool isAnimated);
    void LeaveContent(bool isAnimated = false, const Action& onLeft = nullptr);
    void SubscribeContent();
    void OnContentBackClick();
    void Back();
    void SlideContent(float to, bool isAnimated, Action onComplete);

    MeWindowSettings m_settings;
    MeWindowElements m_elementsSettings;
    std::vector<Element> m_elements;
    std::optional<std::size_t> m_current; ///< whose page is open
    bool m_isContentSubscribed = false;

    engine::ObjectRef<engine::CanvasGroup> m_panels; ///< list and page
    engine::ObjectRef<engine::Object> m_list;
    engine::ObjectRef<engine::Object> m_listPanel;
    engine::ObjectRef<engine::Object> m_groups;
    engine::ObjectRef<engine::Object> m_contentPanel;
    engine::ObjectRef<engine::Object> m_contentRoom;
    engine::ObjectRef<localization::LocalizedSdfTextField> m_contentTitle;
    engine::ObjectRef<engine::Button> m_contentBackButton;
    engine::ObjectRef<engine::Object> m_contentSeparator;
    engine::ObjectRef<TabBarController> m_tabBar;
    engine::ObjectRef<ToastController> m_toast;
    engine::Tween m_slide;
    engine::Tween m_fade;
    WindowMotion m_pageMotion;
    int m_ownOrder = 0;
    engine::Subscriptions m_subscriptions;
};

std::shared_ptr<UiSceneSettingsBase> MeSceneSettings();

} // namespace ui
