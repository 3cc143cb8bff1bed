/*
 * Lays pictures made from templates over the program in the persistent scene and, for those that
 * fill the screen, takes the host's focus and later gives it back. CoverScreen and Uncover are a
 * pair: a full-screen picture needs both, or the program stays without focus. The banner uses
 * neither and leaves the focus alone.
 */
#include "platform/phone/AdPictures.h"

#include "engine/Host.h"
#include "engine/Screen.h"
#include "engine/Template.h"
#include "engine/Tween.h"
#include "engine/canvas/Button.h"
#include "engine/input/Input.h"

#include <fmt/format.h>

namespace platform
{

namespace
{

engine::Object& MakeAdPicture(std::string_view name)
{
    return engine::MakeFromTemplate(
        fmt::format("phone/{}", name), engine::Host::Current().Scenes().Persistent());
}

/// On a phone the program isn't even running below it, and has lost the focus.
engine::Object& CoverScreen(std::string_view name)
{
    engine::Host& host = engine::Host::Current();
    engine::Object& picture = MakeAdPicture(name);
    host.State<engine::Input>().WithholdKeysUnder(picture);
    const auto loseFocus = [&host, cover = engine::ObjectRef(picture)]
    {
        // Without this check a late job would take the focus after Uncover had given it back, and
        // nothing would return it.
        if (cover) host.SetFocus(false); // after a long frame it may have gone already
    };
    host.Queue().Post(loseFocus);
    return picture;
}

void Uncover(engine::Object& picture)
{
    picture.Destroy();
    picture.GetHost().SetFocus(true);
}

} // namespace

void AdPictures::ShowFor(double seconds, std::string_view name)
{
    const engine::ObjectRef<engine::Object> picture(CoverScreen(name));
    engine::Tween::Delay(seconds, [picture] { Uncover(*picture); }).RealTime().TiedTo(*picture);
}

void AdPictures::ShowVideo(double seconds, std::function<void(bool isWatched)> onEnd)
{
    const engine::ObjectRef<engine::Object> video(CoverScreen("video"));
    // Shared by the timer and the cross. The check on the video keeps onEnd from running again
    // once the picture is gone.
    const auto end = [video, onEnd = std::move(onEnd)](bool isWatched)
    {
        if (!video) return;
        Uncover(*video);
        onEnd(isWatched);
    };
    engine::Tween::Delay(seconds, [end] { end(true); }).RealTime().TiedTo(*video);
    m_videoClosed = video->FindBelow<engine::Button>()->Clicked.Subscribe([end] { end(false); });
}

void AdPictures::ShowBanner(int height, int inset)
{
    const float unit = engine::Host::Current().State<engine::Screen>().PixelsPerUnit();
    if (!m_banner) m_banner = MakeAdPicture("banner");
    // Pixels become canvas units: at 2.5 pixels per unit a height of 125 gives 50. A banner
    // already there is moved, not made again.
    m_banner->FindChild("Strip")->Place().SetInsetAndSize(
        engine::Edge::Bottom, float(inset) / unit, float(height) / unit);
}

void AdPictures::HideBanner()
{
    if (m_banner) m_banner->Destroy();
}

} // namespace platform
