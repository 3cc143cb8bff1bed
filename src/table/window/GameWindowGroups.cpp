#include "table/window/GameWindowGroups.h"

#include "core/ScreenUtils.h"
#include "engine/Assets.h"
#include "engine/DeviceKind.h"
#include "engine/Host.h"
#include "engine/Type.h"

#include <nlohmann/json.hpp>

namespace table
{

namespace
{

constexpr float BannerDuration = 0.3f; // seconds

} // namespace

void GameWindowGroups::OnCreated()
{
    const auto layout =
        nlohmann::json::parse(engine::ReadAsset(fmt::format("layout/game_{}.json", engine::KindOfDevice())));
    m_drawnHeight = layout.at("canvas").at(1);
    for (const auto& group : m_groups)
        m_bannerMoves.push_back(layout.at("with_banner").at(group->Name()));
    Arrange();
}

void GameWindowGroups::ShowBanner(bool isShown)
{
    m_running.Kill();
    m_running = engine::Tween::Value(m_bannerShare, isShown ? 1 : 0, BannerDuration,
        [this](float share)
        {
            m_bannerShare = share;
            Arrange();
        }).TiedTo(*this);
}

void GameWindowGroups::Arrange()
{
    if (m_bannerMoves.empty()) return;

    const float extraHeight = std::max(0.f, Place().Size().Y - m_drawnHeight);
    const float belowBanner =
        core::ScreenUtils::SafeArea().Y / GetHost().State<engine::Screen>().PixelsPerUnit();
    const float gap = (extraHeight - belowBanner * m_bannerShare) / float(m_groups.size() - 1);
    for (std::size_t i = 0; i < m_groups.size(); ++i)
        m_groups[i]->Place().SetAnchoredPosition(
            {0, extraHeight / 2 - gap * float(i) - m_bannerMoves[i] * m_bannerShare});
}

} // namespace table

template struct engine::Registered<table::GameWindowGroups>;
