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
constexpr float LargestGapAtBoard = 60;

} // namespace

void GameWindowGroups::OnCreated()
{
    const auto layout =
        nlohmann::json::parse(engine::ReadAsset(fmt::format("layout/game_{}.json", engine::KindOfDevice())));
    m_drawnHeight = layout.at("canvas").at(1);
    const auto& button = layout.at("buttons").at("end_turn");
    m_buttonsHeight = m_drawnHeight / 2 - button.at(1).get<float>() - button.at(3).get<float>() / 2;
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
    const int board = int(m_groups.size()) / 2;
    for (std::size_t i = 0; i < m_groups.size(); ++i)
    {
        // The players stay near their board, however high the window is.
        const int steps = int(i) - board;
        const float fromBoard =
            float(steps) * (std::abs(steps) == 1 ? std::min(gap, LargestGapAtBoard) : gap);
        m_groups[i]->Place().SetAnchoredPosition(
            {0, extraHeight / 2 - gap * float(board) - fromBoard - m_bannerMoves[i] * m_bannerShare});
    }

    constexpr float ExtraHeightForTwice = 200, LargestScale = 1.75f;
    const float scale =
        std::min(1 + m_buttonsGrow * (1 - m_bannerShare + extraHeight / ExtraHeightForTwice), LargestScale);
    engine::Placement& buttons = m_groups.back()->Place();
    buttons.SetScale(scale);
    buttons.SetAnchoredPosition(
        buttons.AnchoredPosition() + engine::Vector2{0, m_buttonsHeight * (1 - scale)});
}

} // namespace table

template struct engine::Registered<table::GameWindowGroups>;
