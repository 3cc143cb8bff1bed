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
    StartWaitingAnimations(BannerArrival::WithMenu);
}

/// By now everybody has asked for what they want in this frame.
void BannersController::OnLateFrame()
{
    const bool isFree = m_canShowBannerAnimation && !m_scroll->IsHeld();
    if (isFree) StartWaitingAnimations(BannerArrival::Later);
}

void BannersController::Show()
{
    Subscribe();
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

/// Those that wait begin together when the row is at rest; then it moves once, to where it stays.
void BannersController::StartWaitingAnimations(BannerArrival arrival)
{
    const bool isWithMenu = arrival == BannerArrival::WithMenu;
    const bool isAtRest = isWithMenu || m_activeAnimationCommands.empty();
    bool hasStarted = false;
    while (!m_animationCommandsQueue.empty())
    {
        // Asked anew for each: the last one's callback may have changed the queue.
        const auto next = std::ranges::min_element(m_animationCommandsQueue, {},
            [](const BannerAnimationCommand& command)
            { return std::pair(command.Type, command.Animation->PlaceInRow()); });
        if (!isAtRest && next->Type != BannerAnimationType::InstantShow) break;

        BannerAnimationCommand command = std::move(*next);
        m_animationCommandsQueue.erase(next);
        hasStarted |= Start(std::move(command), arrival);
    }
    if (hasStarted) UpdateFocus(isWithMenu);
}

bool BannersController::Start(BannerAnimationCommand command, BannerArrival arrival)
{
    const auto animation = command.Animation;
    const BannerAnimationType type = command.Type;
    m_activeAnimationCommands.push_back(std::move(command));
    return animation->DoAnimation(type, arrival,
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
    if (command.Callback) command.Callback();
}

void BannersController::UpdateFocus(bool immediately)
{
    const auto isLeaving = [this](const BannerContainer& banner)
    {
        return std::ranges::any_of(m_activeAnimationCommands,
            [&](const BannerAnimationCommand& command) {
                return command.Type == BannerAnimationType::Hide &&
                       command.Animation.get() == &banner.OwnAnimation();
            });
    };
    const auto& banners = m_scroll->Banners();
    const auto best = std::ranges::max_element(banners, {},
        [&](const auto& banner) { return isLeaving(*banner) ? -1 : banner->Data().FocusPriority; });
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
