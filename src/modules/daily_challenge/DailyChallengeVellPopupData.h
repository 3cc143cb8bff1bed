#pragma once

#include "ui/kit/VellPopupData.h"

namespace modules::daily_challenge
{

/// Why a day can't be played yet. Sent by its name.
enum class PopupReason
{
    no_internet,
    no_content,
    incorrect_date, ///< the device's month isn't the real one
};

/// What the player reads then. The game decides what the buttons do.
ui::VellPopupData PopupDataFor(PopupReason reason);

} // namespace modules::daily_challenge
