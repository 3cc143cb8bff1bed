#include "shell/menu/banners/BannerContainer.h"

#include "engine/Host.h"
#include "engine/Type.h"

#include <set>

namespace shell
{

namespace
{

struct ShownBanners
{
    std::set<std::pair<int, std::string>> All;
};

} // namespace

void BannerContainer::Init(BannersController& controller, BannerData data)
{
    m_data = std::move(data);
    m_animation = std::make_shared<BannerAnimation>(controller, *this);
}

void BannerContainer::DoDestroy()
{
    m_animation->DoFinalize();
    Owner().Destroy();
}

void BannerContainer::SetReadyForFocus(bool isReady)
{
    m_isReadyForFocus = isReady;
    if (!isReady) SetFocused(false);
}

void BannerContainer::SetFocused(bool isFocused)
{
    if (std::exchange(m_isFocused, isFocused) != isFocused) m_focusedChanged.Raise(isFocused);
}

bool BannerContainer::WasBannerShownInCurrentSession() const
{
    return GetHost().State<ShownBanners>().All.contains({m_data.Order, m_data.Event});
}

void BannerContainer::OnShow()
{
    GetHost().State<ShownBanners>().All.emplace(m_data.Order, m_data.Event);
}

void BannerContainer::OnDestroyed()
{
    SetFocused(false);
    if (m_animation) m_animation->DoFinalize();
}

} // namespace shell

template struct engine::Registered<shell::BannerContainer>;
