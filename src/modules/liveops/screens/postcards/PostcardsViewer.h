#pragma once

#include "engine/Subscriptions.h"
#include "modules/liveops/screens/postcards/PostcardStageView.h"
#include "ui/controls/PagesViewer.h"

namespace modules::liveops
{

/// The postcards of an event side by side: one in the middle, its neighbours pale beside it. Its height is
/// that of a card.
class PostcardsViewer final : public engine::Component, public engine::ISizeChanged
{
public:
    static void Describe(auto& type)
    {
        type("Pages", &PostcardsViewer::m_pages);
        type("Card", &PostcardsViewer::m_card);
    }

    /// Another card is in view, or the same one has come back.
    engine::Event<PostcardsViewer, int, bool /*isAnimated*/> OnMove;
    engine::Event<PostcardsViewer> TurnedByFinger;
    engine::Event<PostcardsViewer, PostcardLevelView&> LevelClicked;
    /// On the card in view, beside its stamps.
    engine::Event<PostcardsViewer> MissClicked;

    /// Makes all cards anew. Null when no stamp is left to play.
    PostcardLevelView* Show(PostcardsContent content);

    int Count() const { return m_pages->Count(); }
    int SelectedSlideIndex() const { return m_pages->CurrentIndex(); }
    PostcardStageView& Card(int index) const { return *m_cards[std::size_t(index)]; }

    enum class Beyond
    {
        Wraps, ///< after the last card comes the first
        Stops,
    };
    void MoveContentToSlideIndex(int target, bool isAnimated, Beyond beyond = Beyond::Wraps);

    void OnSizeChanged() override;

private:
    void ShowInView(int index, bool isAnimated);

    engine::ObjectRef<ui::PagesViewer> m_pages;
    std::string m_card = "liveops/postcards/card"; ///< a template
    PostcardsContent m_content;
    std::vector<engine::ObjectRef<PostcardStageView>> m_cards;
    bool m_isMovedByCode = false;
    engine::Subscriptions m_subscriptions;
};

} // namespace modules::liveops
