#include "modules/daily_challenge/banner/DailyChallengePlayButton.h"

#include "engine/Template.h"
#include "engine/Type.h"
#include "modules/daily_challenge/DailyChallengeContext.h"
#include "modules/daily_challenge/DailyChallengeController.h"

namespace modules::daily_challenge
{

void DailyChallengePlayButton::OnCreated()
{
    const auto* daily = DailyChallengeContext::GetInstance<DailyChallengeController>();
    if (!daily) return;

    const auto& [banner, playButton] = daily->PlayButtonContent;
    const std::string& name = m_placement == Placement::Banner ? banner : playButton;
    if (name.empty()) return;
    m_content = engine::MakeFromTemplate(name, Owner());
    m_content->SetActive(false);
    m_middle = Owner().Place().AnchoredPosition();
}

void DailyChallengePlayButton::Show()
{
    if (!m_content) return;

    constexpr float Space = 8;
    const float content = m_content->Place().Size().X + Space, word = m_word->PreferredSize().X + Space;
    m_word->Owner().Place().SetAnchoredPosition(m_middle - engine::Vector2{content / 2, 0});
    Owner().Place().SetAnchoredPosition(m_middle + engine::Vector2{word / 2, 0});
    m_content->SetActive(true);
}

void DailyChallengePlayButton::Hide()
{
    if (!m_content) return;
    m_word->Owner().Place().SetAnchoredPosition(m_middle);
    m_content->SetActive(false);
}

} // namespace modules::daily_challenge

template struct engine::Registered<modules::daily_challenge::DailyChallengePlayButton>;
