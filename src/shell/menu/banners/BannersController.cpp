#include "shell/menu/banners/BannersController.h"

#include "engine/Template.h"
#include "engine/Type.h"

namespace shell
{

void BannersController::OnCreated()
{
    m_moved = m_scroll->Moved.Subscribe([this] { UpdateBannersFocus(); });
}

IBannerSlot& BannersController::AddSlot(const BannerData& data)
{
    auto& banner =
        *engine::MakeFromTemplate("menu/banner_container", m_scroll->Owner()).Find<BannerContainer>();
    banner.Owner().SetActive(false);
    banner.Init(*this, data);
    return banner;
}

void BannersController::ShowKnown()
{
    for (std::size_t i = 0; i < m_animationCommandsQueue.size();)
    {
        if (m_animationCommandsQueue[i].Type != BannerAnimationType::InstantShow)
        {
            ++i;
            continue;
        }
        BannerAnimationCommand command = std::move(m_animationCommandsQueue[i]);
        m_animationCommandsQueue.erase(m_animationCommandsQueue.begin() + std::ptrdiff_t(i));
        Start(std::move(command));
        i = 0; // its callback may have changed the queue
    }
    UpdateFocus(true);
}

void BannersController::Show()
{
    Subscribe();
    if (m_activeAnimationCommands.empty() || RunsWithOthers(m_activeAnimationCommands.front().Type))
        UpdateFocus(true);
    UpdateBannersFocus();
}

void BannersController::Hide()
{
    m_canShowBannerAnimation = false;
    if (m_scroll)
        for (const auto& banner : std::vector(m_scroll->Banners())) // each leaves the row
            if (banner) banner->OwnAnimation().DoFinalize();
    for (auto* commands : {&m_activeAnimationCommands, &m_animationCommandsQueue})
        for (const BannerAnimationCommand& command : std::exchange(*commands, {}))
            if (command.Callback) command.Callback();
}

void BannersController::Subscribe()
{
    m_canShowBannerAnimation = true;
    StartNextAnimationCommand();
}

void BannersController::AddAnimationToQueue(BannerAnimationCommand command)
{
    const auto older =
        std::ranges::find(m_animationCommandsQueue, command.Animation, &BannerAnimationCommand::Animation);
    if (older == m_animationCommandsQueue.end())
        m_animationCommandsQueue.push_back(std::move(command));
    else
        std::swap(*older, command);
    const bool isOlderOver = command.Animation && command.Callback;
    if (isOlderOver) command.Callback();
    StartNextAnimationCommand();
}

void BannersController::Forget(const BannerAnimation& animation)
{
    const auto voided = std::ranges::find_if(m_animationCommandsQueue,
        [&](const BannerAnimationCommand& command) { return command.Animation.get() == &animation; });
    if (voided == m_animationCommandsQueue.end()) return;

    const ui::Action callback = std::move(voided->Callback);
    m_animationCommandsQueue.erase(voided);
    if (callback) callback();
}

bool BannersController::CanStart(BannerAnimationType type) const
{
    return m_activeAnimationCommands.empty() ||
           (RunsWithOthers(type) && RunsWithOthers(m_activeAnimationCommands.front().Type));
}

/// One that is over at once comes back here, so everything is asked anew for each.
void BannersController::StartNextAnimationCommand()
{
    while (m_canShowBannerAnimation && !m_animationCommandsQueue.empty())
    {
        const auto next = std::ranges::min_element(m_animationCommandsQueue, {},
            [](const BannerAnimationCommand& command)
            { return std::pair(command.Type, command.Animation ? command.Animation->PlaceInRow() : 0); });
        if (!CanStart(next->Type)) return;

        BannerAnimationCommand command = std::move(*next);
        m_animationCommandsQueue.erase(next);
        Start(std::move(command));
    }
}

void BannersController::Start(BannerAnimationCommand command)
{
    const auto animation = command.Animation;
    const BannerAnimationType type = command.Type;
    m_activeAnimationCommands.push_back(std::move(command));
    animation->DoAnimation(type,
        [self = engine::ObjectRef(*this), animation = animation.get()]
        {
            if (self) self->OnAnimationCommandComplete(*animation);
        });
}

void BannersController::OnAnimationCommandComplete(const BannerAnimation& animation)
{
    const auto done = std::ranges::find_if(m_activeAnimationCommands,
        [&](const BannerAnimationCommand& command) { return command.Animation.get() == &animation; });
    if (done == m_activeAnimationCommands.end()) return;

    const BannerAnimationCommand command = std::move(*done);
    m_activeAnimationCommands.erase(done);
    StartNextAnimationCommand();
    if (command.Type == BannerAnimationType::FirstTimeShow && m_activeAnimationCommands.empty())
        UpdateFocus(false);
    if (command.Callback) command.Callback();
}

void BannersController::UpdateFocus(bool immediately)
{
    const auto& banners = m_scroll->Banners();
    const auto best = std::ranges::max_element(
        banners, {}, [](const auto& banner) { return banner->Data().FocusPriority; });
    if (best != banners.end()) m_scroll->MoveToBannerAtIndex(int(best - banners.begin()), immediately);
}

void BannersController::UpdateBannersFocus()
{
    // Whoever is told may change the row.
    for (const auto& banner : std::vector(m_scroll->Banners()))
        if (banner) banner->SetFocused(banner->IsReadyForFocus() && m_scroll->IsBannerFullyVisible(*banner));
}

} // namespace shell

template struct engine::Registered<shell::BannersController>;
