#pragma once

#include "ui/windows/WindowContracts.h"

#include <optional>

namespace ui
{

struct VellPopupButtonData
{
    std::string ButtonTextKey;
    Action ButtonClick;
};

/// What a message says, and what can be answered. No answer closes it by itself: its opener does.
struct VellPopupData
{
    std::string TitleKey;
    std::string TextKey;
    std::string ScreenId;
    VellPopupButtonData Button1Data;
    std::optional<VellPopupButtonData> Button2Data;
    /// To lift it above other canvases.
    std::optional<int> SortingOrder = {};
    /// What the back key does: unless it is given, the same as the first button.
    std::optional<Action> BackButtonClick;

    const Action& OnBack() const { return BackButtonClick ? *BackButtonClick : Button1Data.ButtonClick; }
};

} // namespace ui
