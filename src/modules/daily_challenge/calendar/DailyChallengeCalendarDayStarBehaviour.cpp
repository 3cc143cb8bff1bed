/*
 * Draws one cell of the calendar from the data it is given. SetData stores the day and UpdateState
 * derives the whole look from it: a star, or else the number, with a ring if the day is begun and
 * a level picture if the star shows. A change of choice or of colours runs UpdateState again, so
 * it has to bear being repeated. A tap only raises Chosen; the month answers by calling
 * SetIsSelected.
 */
#include "modules/daily_challenge/calendar/DailyChallengeCalendarDayStarBehaviour.h"

#include "engine/Template.h"
#include "engine/Type.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/draw/SpriteLibrary.h"
#include "localization/LocalizationController.h"
#include "modules/daily_challenge/DailyChallengeContext.h"
#include "modules/daily_challenge/DailyChallengeController.h"

#include <fmt/format.h>

namespace modules::daily_challenge
{

void DailyChallengeCalendarDayStarBehaviour::OnCreated()
{
    m_clicked = Owner().Find<engine::Button>()->Clicked.Subscribe(
        [this]
        {
            if (!m_isLocked && !m_isSelected) Chosen.Raise();
        });
}

void DailyChallengeCalendarDayStarBehaviour::SetData(
    const DailyChallengeCalendarDayData& data, engine::DateTime today)
{
    m_data = data;
    // Today itself is not locked, only later days.
    m_isLocked = data.Date > today;
    // Cells are reused for other months, so an old choice must not survive. Call SetIsSelected
    // after this, not before.
    m_isSelected = false;
    Owner().Find<engine::Button>()->SetEnabled(IsDay());
    m_content->SetActive(IsDay());
    if (IsDay()) UpdateState();
}

void DailyChallengeCalendarDayStarBehaviour::SetIsSelected(bool isSelected)
{
    m_isSelected = isSelected;
    UpdateState();
}

void DailyChallengeCalendarDayStarBehaviour::UpdateState()
{
    const bool isWon = IsComplete(m_data.Progress);
    // A won day with IgnoreProgressForAnimation set shows its number instead of the star, and no
    // ring either, as isBegun below asks for a day that isn't won.
    const bool showsStar = isWon && !m_data.IgnoreProgressForAnimation && !m_isLocked;
    m_done->Owner().SetActive(showsStar);
    m_star->Owner().SetActive(showsStar);
    for (const auto& figure : m_figures)
        figure->Owner().SetActive(!showsStar);
    if (!showsStar && IsDay()) ShowNumber(m_data.Date.Calendar().Day);

    // OnRecoloured can bring a cell here that is no day, hence the second check of IsDay.
    ShowPicture(showsStar && IsDay());

    const bool isBegun = m_data.Progress > 0 && !isWon && !m_isLocked;
    if (isBegun)
    {
        // Made once, then only shown and hidden.
        if (!m_ring)
            m_ring = engine::MakeFromTemplate("daily/calendar_day_ring", *m_content)
                         .Find<DailyChallengeCalendarDayProgressBar>();
        m_ring->Show(m_data.Progress, m_isSelected);
    }
    else if (m_ring)
        m_ring->Owner().SetActive(false);
}

void DailyChallengeCalendarDayStarBehaviour::ShowNumber(int number)
{
    const auto* texts = localization::LocalizationControllerBase::Instance();
    // Being chosen outranks being locked.
    const engine::Colour colour = m_isSelected ? m_selectedColour
                                  : m_isLocked ? m_lockedColour
                                               : m_unlockedColour;
    const std::string figures = std::to_string(number);
    // Counted in figure widths from the middle. For "17" it starts at -1, so the figures sit at
    // -0.5 and 0.5 widths; for "7" it starts at -0.5 and the figure sits at 0.
    float place = -float(figures.size()) / 2;
    for (std::size_t i = 0; i < m_figures.size(); ++i)
    {
        engine::Image& image = *m_figures[i];
        image.Owner().SetActive(i < figures.size());
        // UpdateState has switched all figures on, so the surplus ones are switched off here.
        if (i >= figures.size()) continue;

        image.SetSprite(engine::FindSprite(
            fmt::format("day_figure_{}{}{}", texts && texts->IsArabic() && texts->UseHindu() ? "arabic_" : "",
                m_isLocked ? "" : "bold_", figures[i])));
        image.SetColour(colour);
        image.Place().SetAnchoredPosition({(place + 0.5f) * image.Place().Size().X, 0});
        ++place;
    }
}

void DailyChallengeCalendarDayStarBehaviour::ShowPicture(bool isWanted)
{
    auto* previews = DailyChallengeContext::GetInstance<DailyChallengeController>()->LevelPreviews;
    // A default DateTime stands for no picture.
    const engine::DateTime day = isWanted && previews ? m_data.Date : engine::DateTime();
    // The new day is stored before the request, since the callback compares against it. An
    // unchanged day stops here, so a repeated UpdateState keeps the picture it has.
    if (std::exchange(m_pictureDay, day) == day) return;

    if (m_picture) m_picture->Owner().Destroy();
    if (day == engine::DateTime()) return;

    previews->GetCalendarDayLevelPreview(day,
        [self = engine::ObjectRef(*this), day](const engine::Sprite& picture)
        {
            // By the time the picture comes, the cell may be gone or may show another day.
            if (!self || self->m_pictureDay != day) return;
            self->m_picture = engine::MakeFromTemplate("daily/calendar_day_picture", *self->m_content)
                                  .Find<engine::Image>();
            self->m_picture->SetSprite(picture);
        });
}

void DailyChallengeCalendarDayStarBehaviour::ShowWinAnimation(double seconds)
{
    if (!IsDay()) return;

    constexpr engine::Vector2 LargestCoin{40, 40};
    const auto thereAndBack = [](const engine::Tween& tween)
    { return tween.Loops(2, engine::Loop::Yoyo).Eased(engine::Ease::InOutCubic); };
    // Two loops of half the time each: with 1 second, half a second out and half a second back.
    thereAndBack(engine::Tween::Size(m_done, LargestCoin, seconds / 2));

    engine::Object& light = engine::MakeFromTemplate("daily/calendar_day_light", *m_content);
    thereAndBack(engine::Tween::Fade(light.Find<engine::CanvasGroup>(), 1, seconds / 2))
        .OnComplete([&light] { light.Destroy(); });
}

} // namespace modules::daily_challenge

template struct engine::Registered<modules::daily_challenge::DailyChallengeCalendarDayStarBehaviour>;
