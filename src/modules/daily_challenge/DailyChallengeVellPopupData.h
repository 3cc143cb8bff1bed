#pragma once

#include "ui/kit/VellPopupData.h"

namespace modules::daily_challenge
{

/// Why a day can't be played yet. Sent by its name, but for the last.
enum class PopupReason
{
    no_internet,
    no_content,
    incorrect_date, ///< the device's month isn't the real one
    storage_full,   ///< sent as `no_content`
};

/// What the player reads then. The game decides what the buttons do.
ui::VellPopupData PopupDataFor(PopupReason reason);

} // namespace modules::daily_challenge
