#pragma once

#include "engine/Object.h"

#include <string_view>

namespace platform
{

/// Pictures that lie over the program where a phone would show advertisements.
class AdPictures
{
public:
    /// One that fills the screen and takes all touches.
    void ShowFor(double seconds, std::string_view name);
    /// In pixels, from the lower edge of the screen.
    void ShowBanner(int height, int inset);
    void HideBanner();

private:
    engine::ObjectRef<engine::Object> m_banner;
};

} // namespace platform
