/*
 * Shows and hides a toast by sliding and fading it, or at once when no animation is wanted. OnInit
 * stores the settings and the resting position and has to come before PlayShow, which fills in
 * texts, sizes and colours and then moves the toast in. Each show or hide first stops the running
 * motion. PutAt and the steps of MoveTo record the last position the toast gave itself, so that
 * OnInit can tell it from one set elsewhere.
 */
#include "ui/kit/ToastController.h"

#include "core/ScreenUtils.h"
#include "engine/Type.h"

namespace ui
{

namespace
{

constexpr engine::Vector2 AnimationOffset{0, 142};
constexpr float ToastDuration = 0.3f; // seconds

const engine::Ease& ToastCurve()
{
    static const engine::Ease curve = engine::Ease::Bezier(0.64, 0.04, 0.35, 1);
    return curve;
}

} // namespace

void ToastController::OnInit(ToastControllerSettings settings)
{
    m_settings = std::move(settings);
    // A position that the toast gave itself may be halfway through a motion and must not become
    // the resting one. Only a position set by something else is taken over.
    if (m_lastPut != Place().AnchoredPosition()) m_startAnchoredPosition = Place().AnchoredPosition();
}

void ToastController::OnSubscribe()
{
    m_closeClicked = m_closeButton->Clicked.Subscribe(
        [this]
        {
            // The copy keeps the action alive if it replaces the settings while it runs.
            if (const Action onClick = m_settings.OnClickEvent) onClick();
        });
}

void ToastController::PlayShow(Action onComplete, bool isAnimated)
{
    // An earlier motion would otherwise go on pulling the toast towards its own target.
    m_running.Kill();
    m_isShown = true;
    Owner().SetActive(true);
    Configure();
    ConfigureColors();
    if (isAnimated)
    {
        // With a resting y of -20 the toast starts at 122 and moves to -20; hiding goes the other
        // way.
        PutAt(m_startAnchoredPosition + AnimationOffset);
        m_group->SetOpacity(0);
        return MoveTo(m_startAnchoredPosition, 1, std::move(onComplete));
    }

    PutAt(m_startAnchoredPosition);
    m_group->SetOpacity(1);
    if (onComplete) onComplete();
}

void ToastController::PlayHide(Action onComplete, bool isAnimated)
{
    m_running.Kill();
    m_isShown = false;
    if (!isAnimated) return Hidden(onComplete);
    MoveTo(m_startAnchoredPosition + AnimationOffset, 0,
        [this, onComplete = std::move(onComplete)] { Hidden(onComplete); });
}

void ToastController::Hidden(const Action& onComplete)
{
    m_group->SetOpacity(0);
    // Back at rest while invisible, so the next showing starts from a known place.
    PutAt(m_startAnchoredPosition);
    if (onComplete) onComplete();
    // The callback may have shown the toast again; m_isShown is then true and the object must stay
    // active.
    if (!m_isShown) Owner().SetActive(false);
}

void ToastController::MoveTo(engine::Vector2 position, float opacity, Action onArrived)
{
    m_running = engine::Sequence(*this)
                    .Append(engine::Tween::MoveAnchored(Owner(), position, ToastDuration, ToastCurve()))
                    .Join(engine::Tween::Fade(m_group, opacity, ToastDuration, ToastCurve()))
                    .RealTime()
                    .OnStep([this] { m_lastPut = Place().AnchoredPosition(); })
                    .OnComplete(
                        [onArrived = std::move(onArrived)]
                        {
                            if (onArrived) onArrived();
                        });
}

void ToastController::PutAt(engine::Vector2 position)
{
    Place().SetAnchoredPosition(position);
    m_lastPut = position;
}

void ToastController::OnLanguageChange(std::string title, std::string description)
{
    // Stored as well as shown, because the next PlayShow fills the texts from the settings again.
    m_settings.TitleText = std::move(title);
    m_settings.DescriptionText = std::move(description);
    Configure();
}

void ToastController::Configure()
{
    m_title->SetText(m_settings.TitleText);
    m_description->SetText(m_settings.DescriptionText);
    if (core::ScreenUtils::IsTablet())
    {
        // Read before the anchors and the size change and put back after, so that the toast keeps
        // its anchored position, even during a motion.
        const engine::Vector2 position = Place().AnchoredPosition();
        Place().SetAnchors({0.5f, 1});
        Place().SetSizeDelta({m_tabletContentWidth, Place().Size().Y});
        Place().SetAnchoredPosition(position);
    }
    // This has to follow the tablet width, since the height of a text is measured at the width it
    // has now.
    ConfigureLayoutHeight();
}

void ToastController::ConfigureLayoutHeight()
{
    using engine::Edge;
    const auto heightOf = [](const engine::Text& text)
    { return text.PreferredSize(text.Place().Size().X).Y; };
    const float title = std::max(heightOf(*m_title), m_titleMinHeight);
    const float description = heightOf(*m_description);
    // With 10 before, a title of 20, 4 between, a description of 30 and 10 after, the description
    // starts at 34 and the toast is 74 high, or m_minimalHeight if that is more.
    const float above = m_spaceBeforeTexts + title + m_spaceBetweenTexts;
    m_title->Place().SetInsetAndSize(Edge::Top, m_spaceBeforeTexts, title);
    m_description->Place().SetInsetAndSize(Edge::Top, above, description);
    Place().SetSize(
        engine::Axis::Vertical, std::max(above + description + m_spaceAfterTexts, m_minimalHeight));
}

void ToastController::ConfigureColors()
{
    // Without colours in the settings, the toast keeps those it has.
    if (!m_settings.Colours) return;

    const ToastColours& colours = *m_settings.Colours;
    m_background->SetColour(colours.Background);
    m_iconOfflineBackground->SetColour(colours.BackgroundIcon);
    m_iconOffline->SetColour(colours.IconOffline);
    m_buttonCloseBackground->SetColour(colours.CloseButtonBackground);
    m_iconClose->SetColour(colours.CloseButtonCrossIcon);
    m_title->SetColour(colours.Title);
    m_description->SetColour(colours.Description);
}

} // namespace ui

template struct engine::Registered<ui::ToastController>;
