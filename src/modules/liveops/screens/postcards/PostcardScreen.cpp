#include "modules/liveops/screens/postcards/PostcardScreen.h"

#include "core/bundles/BundleText.h"
#include "engine/Type.h"

namespace modules::liveops
{

namespace
{

using Beyond = PostcardsViewer::Beyond;

} // namespace

PostcardsContent PostcardScreen::MakeContent() const
{
    const LiveOpsEventResources& resources = Event().Resources();
    core::ContentBundle& bundle = *resources.ResourcePack;
    PostcardsContent content{Event().Stages().LevelsProgress(), Event().Progress().EventStage};
    content.Settings =
        core::LoadBundleRecord<PostcardLevelViewSettings>(bundle, PostcardLevelViewSettings::Name)
            .value_or(PostcardLevelViewSettings());
    for (int card = 1; card <= content.Levels.GetStagesCount(); ++card)
        content.Pictures.push_back(resources.GetCustomAward(card).value_or(engine::Sprite()));
    content.Back = bundle.Load<engine::Sprite>("postcard_locked").value_or(engine::Sprite());
    return content;
}

void PostcardScreen::ShowContent()
{
    if (ScreenSettings().Placement == LiveOpsAnalytics::OpenPlacement::none && m_cards->Count() > 0) return;

    m_preview->OnScreenShow(Owner(), [this](const LiveOpsLevel& level)
        { return Event().GetSpriteFromLevelsPack("preview/" + level.LevelId).value_or(engine::Sprite()); });
    m_controls->SetBlocksTouches(true); // the player may have left in the middle of a card's moment
    m_selected = m_cards->Show(MakeContent());
    m_playableCard = m_selected ? m_selected->Level().Stage : m_cards->Count();
    if (m_selected) ChooseStamp(*m_selected, false);
    m_preview->HideAnimation(false);

    TryShowTutorial();
    if (ShowRewards()) return;
    const int chosen = ScreenSettings().CurrentPage;
    m_cards->MoveContentToSlideIndex(chosen < 0 ? m_playableCard : chosen, false, Beyond::Stops);
}

bool PostcardScreen::ShowRewards()
{
    const std::vector<LiveOpsRewardItem_v3> rewards = GetNewRewards();
    if (rewards.empty()) return false;

    // A medal may also hang in the middle of a card.
    const LiveOpsStageBasedProgress& levels = Event().Stages().LevelsProgress();
    const bool isNextFresh =
        levels.GetIncompleteCount(m_playableCard) == int(levels.GetLevels(m_playableCard).size());
    m_isCardWon = m_playableCard > 0 && isNextFresh &&
                  std::ranges::count(rewards, LiveOpsRewardType::Medal, &LiveOpsRewardItem_v3::Type) > 0;
    const int card = m_playableCard - int(m_isCardWon);
    m_cards->MoveContentToSlideIndex(card, false, Beyond::Stops);
    if (m_isCardWon)
        StartRoutine(ShowWin(card, rewards));
    else
        DoInNextFrame([this, rewards] { OpenRewards(rewards); });
    return true;
}

engine::Routine PostcardScreen::ShowWin(int card, std::vector<LiveOpsRewardItem_v3> rewards)
{
    constexpr double TimeToLook = 2;

    m_controls->SetBlocksTouches(false);
    m_burst->RenderForSecondsFromParticles(true);
    Controller().Sounds.PlaySound(LiveOpsSubControllerSounds::SoundPlacement::TrophySound);
    co_await m_cards->Card(card).StartWinAnimation();
    co_await engine::RealSeconds(TimeToLook);
    co_await engine::Until([this] { return IsSubscribed(); }); // something may cover the screen
    m_controls->SetBlocksTouches(true);
    OpenRewards(rewards);
}

void PostcardScreen::OnRewardsClaimed()
{
    if (std::exchange(m_isCardWon, false) && Event().State() != LiveOpsEventState::Won)
        m_cards->MoveContentToSlideIndex(m_cards->SelectedSlideIndex() + 1, true, Beyond::Stops);
}

void PostcardScreen::OnInit()
{
    LiveOpsEventScreenBase::OnInit();
    m_subscriptions.Listen(m_playButton->Clicked, [this] { OnPlayButtonClick(); });
    m_subscriptions.Listen(m_dotsButton->Clicked, [this] { OnDotsClick(); });
    m_subscriptions.Listen(m_hidePreviewButton->Clicked, [this] { m_preview->HideAnimation(true); });
    m_subscriptions.Listen(m_preview->Button().Clicked,
        [this]
        {
            SoundClick();
            TryRun();
        });
    m_subscriptions.Listen(m_cards->TurnedByFinger, [this] { SoundClick(); });
    m_subscriptions.Listen(m_cards->MissClicked, [this] { m_preview->HideAnimation(true); });
    m_subscriptions.Listen(m_cards->LevelClicked, [this](PostcardLevelView& stamp) { OnLevelClick(stamp); });
    m_subscriptions.Listen(m_cards->OnMove, [this](int card, bool isAnimated) { OnMove(card, isAnimated); });
    m_subscriptions.Listen(m_configurator->Configured,
        [this]
        {
            if (m_selected) m_preview->UpdatePosition(m_selected->CellScale());
        });
}

void PostcardScreen::OnUnsubscribe()
{
    LiveOpsEventScreenBase::OnUnsubscribe();
    m_preview->HideAnimation(true);
}

void PostcardScreen::HideLogic(const ui::Action& onComplete)
{
    using Analytics = LiveOpsAnalytics;
    m_burst->StopRender();
    m_preview->OnScreenHide();
    if (!IsLeaving())
        Analytics::LiveopsPopupClose(
            Event().AnalyticsMeta(), Analytics::PopupType::ge_screen, Analytics::CloseAction::play);
    LiveOpsEventScreenBase::HideLogic(onComplete);
}

void PostcardScreen::OnMove(int card, bool isAnimated)
{
    m_dots->Show(m_cards->Count(), card);
    if (card == 0 || card + 1 == m_cards->Count()) m_dotsLeadOn = card == 0;

    using enum PostcardPlayButton::States;
    if (Event().State() == LiveOpsEventState::Won || card < m_playableCard)
        m_playText->SetState(GoNext);
    else
        m_playText->SetState(card == m_playableCard ? Current : GoBack);
    if (card != m_preview->Stage()) m_preview->HideAnimation(isAnimated);
}

void PostcardScreen::OnPlayButtonClick()
{
    const int card = m_cards->SelectedSlideIndex();
    if (card == m_playableCard)
        TryRun();
    else
        m_cards->MoveContentToSlideIndex(card < m_playableCard ? card + 1 : m_playableCard, true);
}

void PostcardScreen::SoundClick() const
{
    Controller().Sounds.PlaySound(LiveOpsSubControllerSounds::SoundPlacement::ButtonClick);
}

void PostcardScreen::OnDotsClick()
{
    SoundClick();
    m_cards->MoveContentToSlideIndex(m_cards->SelectedSlideIndex() + (m_dotsLeadOn ? 1 : -1), true);
}

void PostcardScreen::OnLevelClick(PostcardLevelView& stamp)
{
    SoundClick();
    if (&stamp != m_selected.Get())
        ChooseStamp(stamp, true);
    else if (m_preview->IsShown())
        m_preview->HideAnimation(true);
    else
        m_preview->ShowAnimation(true);
}

void PostcardScreen::ChooseStamp(PostcardLevelView& stamp, bool isAnimated)
{
    if (m_selected) m_selected->Select(false);
    m_selected = stamp;
    stamp.Select(true);
    if (!Event().Config().is_preview) return;

    m_preview->SetData({stamp.Level(), m_cards->Card(stamp.Level().Stage).Owner(), stamp.Mark(),
        stamp.CellScale(), stamp.IsNewLevel()});
    m_preview->ChangeView(isAnimated);
}

void PostcardScreen::TryRun()
{
    if (m_selected && Event().State() == LiveOpsEventState::Started)
        Controller().Levels.RequestLevelStart(m_selected->Level(), &m_playButton->Owner());
}

} // namespace modules::liveops

template struct engine::Registered<modules::liveops::PostcardScreen>;
