#include "modules/liveops/screens/postcards/PostcardsViewer.h"

#include "engine/Template.h"
#include "engine/Type.h"

namespace modules::liveops
{

PostcardLevelView* PostcardsViewer::Show(PostcardsContent content)
{
    m_content = std::move(content);
    m_subscriptions.clear();
    for (const auto& card : std::exchange(m_cards, {}))
        card->Owner().DestroyNow();

    PostcardLevelView* first = nullptr;
    std::vector<engine::ObjectRef<engine::Object>> pages;
    for (int stage = 0; stage < m_content.Levels.GetStagesCount(); ++stage)
    {
        engine::Object& page = engine::MakeFromTemplate(m_card, m_pages->Strip());
        page.SetName(fmt::format("Card{}", stage + 1));
        PostcardStageView& card = *page.Find<PostcardStageView>();
        card.Initialize(m_content, stage, first != nullptr);
        if (!first) first = card.FirstOpenStamp();

        m_subscriptions.Listen(card.MissClickButton().Clicked, [this] { MissClicked.Raise(); });
        for (const auto& stamp : card.Stamps())
            m_subscriptions.Listen(
                stamp->Button().Clicked, [this, view = stamp.Get()] { LevelClicked.Raise(*view); });
        m_cards.push_back(card);
        pages.push_back(page);
    }
    m_subscriptions.Listen(m_pages->PageChanged,
        [this](int page, int from)
        {
            if (!m_isMovedByCode && page != from) TurnedByFinger.Raise();
            ShowInView(page, true);
        });
    m_pages->Show(std::move(pages), 0);
    OnSizeChanged();
    return first;
}

void PostcardsViewer::OnSizeChanged()
{
    const engine::Vector2 size = Place().Size();
    if (m_pages) m_pages->SetMargin((size.X - size.Y) / 2);
}

void PostcardsViewer::MoveContentToSlideIndex(int target, bool isAnimated, Beyond beyond)
{
    if (m_cards.empty()) return;

    const int index = beyond == Beyond::Stops ? target : target % Count();
    if (isAnimated)
    {
        m_isMovedByCode = true;
        m_pages->MoveToPage(index);
        m_isMovedByCode = false;
        return;
    }
    m_pages->PlaceAt(index);
    ShowInView(SelectedSlideIndex(), false);
}

void PostcardsViewer::ShowInView(int index, bool isAnimated)
{
    for (int i = 0; i < Count(); ++i)
        m_cards[std::size_t(i)]->SetInView(i == index, isAnimated);
    OnMove.Raise(index, isAnimated);
}

} // namespace modules::liveops

template struct engine::Registered<modules::liveops::PostcardsViewer>;
