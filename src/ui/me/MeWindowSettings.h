#pragma once

#include "engine/Event.h"
#include "engine/draw/Sprite.h"
#include "ui/kit/TabBarButton.h"

#include <any>

namespace ui
{

/// A row of the screen, and the page that it opens. Only the row's template must be given.
struct MeWindowElementSettings
{
    std::string ControlTemplate; ///< with a `MeWindowControl`, or none for an empty space
    std::string Name;            ///< of the row's object
    std::string Icon;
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

struct MeWindowSettings
{
    IMeWindowAppStateSender* AppStateSender = nullptr;
    std::vector<TabBarButtonType> TabBarButtons;
    /// A page that was open is there again at the next showing.
    bool ShouldReopenContent = false;
    std::string ScreenId = "me";
};

} // namespace ui
