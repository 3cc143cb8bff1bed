#pragma once

#include <functional>
#include <string>

namespace table
{

/// A text box below the board, one at a time. It is idle as it stands here, and calls nobody.
class IPopoverController
{
public:
    virtual ~IPopoverController() = default;

    /// Until it has gone.
    virtual bool IsShown() const { return false; }
    /// Those that are still there go first. `onButtonClick` is called with the tap, `onClose` when the box
    /// has gone.
    virtual void ShowWithButton(const std::string& /*textKey*/, const std::string& /*buttonTextKey*/,
        std::function<void()> /*onButtonClick*/ = {}, std::function<void()> /*onClose*/ = {})
    {
    }
    virtual void ShowWithoutButton(const std::string& /*textKey*/, std::function<void()> /*onClose*/ = {}) {}
    virtual void Hide() {}
    /// Until the next one is shown.
    virtual void SetTextSize(float) {}
};

} // namespace table
