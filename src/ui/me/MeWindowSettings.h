#pragma once

#include "engine/Ease.h"
#include "engine/Event.h"
#include "engine/draw/Sprite.h"
#include "ui/kit/TabBarButton.h"
#include "ui/layout/DeviceSpecificValue.h"

#include <any>

namespace ui
{

/// A row of the screen, and the page that it opens. Only the row's template must be given.
struct MeWindowElementSettings
{
    std::string ControlTemplate; ///< with a `MeWindowControl`, or none for an empty space
    /// Of the row's object. When the screen is opened again, the row that has this name stays, with its page.
    std::string Name;
    float Height = 0; ///< 0: as its template has it
    std::string Icon;
    std::optional<engine::Colour> IconBackColour;
    std::string LocalizationKeyTitle;
    std::string LocalizationKeySubtitle;
    int GroupId = 0; ///< rows of a group join; below 1 a row stands alone
    int GroupOrder = 0;

    Action PressAction;            ///< at each press
    Action PressActionContentBack; ///< when the player goes back from its page
    std::function<bool()> GetControlAvailability;

    std::string ContentTemplate; ///< with an `AbstractWindowContent`; without one there is no page
    std::any ContentSettings;    ///< for that page
    std::string LocalizationKeyContentTitle;
    bool ShowContentHeaderSeparator = true;
    /// Where this page has another than the rest.
    std::optional<DeviceSpecificValue<float>> ContentPadding;
};

struct MeWindowElements
{
    std::vector<MeWindowElementSettings> List;
    /// Opens by itself on tablets.
    std::optional<std::size_t> Default;
};

/// The program's part in the screen.
class IMeWindowAppStateSender
{
public:
    virtual ~IMeWindowAppStateSender() = default;

    /// Rows have come or gone.
    virtual engine::EventSource<>& RequestUpdate() = 0;
    virtual MeWindowElements GetElementsSettings() = 0;
    virtual void OnTabBarClick(TabBarButtonType type) = 0;
    virtual void OnClickSound() = 0;
    /// The player leaves; what follows is up to the program.
    virtual void OnBack() = 0;
};

struct MeWindowLayoutSettings
{
    /// Of the screen's width, for the list beside a page on tablets.
    DeviceSpecificValue<float> ListShare{1, 0.413f, 0.313f};
    /// To the left and right of a page.
    DeviceSpecificValue<float> ContentPadding{16, 16, 56};
    /// To lift the screen above other canvases.
    std::optional<int> SortingOrder;
    bool IsFadeAnimation = true;
    float FadeAnimationDuration = 0.2f; // seconds
    engine::Ease FadeAnimationEase = engine::Ease::InOutQuad;
};

struct MeWindowSettings
{
    IMeWindowAppStateSender* AppStateSender = nullptr;
    std::vector<TabBarButtonType> TabBarButtons;
    /// A page that was open is there again at the next showing.
    bool ShouldReopenContent = false;
    std::string ScreenId = "me";
    MeWindowLayoutSettings LayoutSettings;
};

} // namespace ui
