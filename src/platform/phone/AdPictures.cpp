#include "platform/phone/AdPictures.h"

#include "engine/Host.h"
#include "engine/Screen.h"
#include "engine/Template.h"
#include "engine/Tween.h"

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

} // namespace

void AdPictures::ShowFor(double seconds, std::string_view name)
{
    const engine::ObjectRef<engine::Object> picture(MakeAdPicture(name));
    engine::Tween::Delay(seconds, [picture] { picture->Destroy(); }).RealTime().TiedTo(*picture);
}

void AdPictures::ShowBanner(int height, int inset)
{
    const float unit = engine::Host::Current().State<engine::Screen>().PixelsPerUnit();
    if (!m_banner) m_banner = MakeAdPicture("banner");
    m_banner->FindChild("Strip")->Place().SetInsetAndSize(
        engine::Edge::Bottom, float(inset) / unit, float(height) / unit);
}

void AdPictures::HideBanner()
{
    if (m_banner) m_banner->Destroy();
}

} // namespace platform
