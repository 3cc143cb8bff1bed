#pragma once

#include "engine/Event.h"
#include "engine/Object.h"

#include <functional>
#include <string_view>

namespace platform
{

/// Pictures that lie over the program where a phone would show advertisements.
class AdPictures
{
public:
    /// One that fills the screen and takes all touches.
    void ShowFor(double seconds, std::string_view name);
    /// Until it is over, or its cross is tapped.
    void ShowVideo(double seconds, std::function<void(bool isWatched)> onEnd);
    /// In pixels, from the lower edge of the screen.
    void ShowBanner(int height, int inset);
    void HideBanner();

private:
    engine::ObjectRef<engine::Object> m_banner;
    engine::Subscription m_videoClosed;
};

} // namespace platform
