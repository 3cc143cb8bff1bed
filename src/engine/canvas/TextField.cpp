/*
 * Edits a string of code points and copies it into a Text, whose letter places then serve for
 * caret, taps, marks and scrolling. Edits pass through Insert and Remove to TextChanged, which
 * renews signs, words and places before it raises Changed; caret moves go straight to
 * ScrollToCaret. Caret and mark are indices into m_letters, and m_places needs one entry more than
 * there are letters, for a caret at the end. OnFrame makes the caret blink and drops the mark once
 * the field is no longer selected.
 */
#include "engine/canvas/TextField.h"

#include "engine/Alarm.h"
#include "engine/Host.h"
#include "engine/Template.h"
#include "engine/Type.h"
#include "engine/input/Clipboard.h"
#include "engine/input/Input.h"
#include "engine/text/Signs.h"
#include "engine/text/Utf8.h"

namespace engine
{

namespace
{

constexpr double BlinkSeconds = 0.5;
constexpr float CaretWidth = 2;
constexpr float WheelStep = 20;

bool IsInSameRow(const LetterPlace& one, const LetterPlace& other)
{
    // Compares exactly, so the letters of a row have to share the very same Y.
    return one.Box.Y == other.Box.Y;
}

} // namespace

void TextField::OnCreated()
{
    // Without tags each code point keeps a place of its own, so an index into m_letters also fits
    // m_places.
    m_words->SetPlain(true);
    Placement& words = m_words->Place();
    // Stretched across the view and hung from its top edge: more text grows downwards, and a
    // positive anchored Y moves it up.
    words.SetAnchors({0, 1}, {1, 1});
    words.SetPivot({0.5f, 1});
    words.SetSizeDelta({});
    m_marks = {m_mark};
    // The bar reports a share of the hidden height: for words 300 high in a view of 100, 0.5
    // scrolls to 100.
    if (m_scrollBar)
        m_scrolled = m_scrollBar->Moved.Subscribe(
            [this](float position) { ScrollTo(position * (m_words->Place().Size().Y - View().Size().Y)); });
    Arrange();
}

Placement& TextField::View() const
{
    return m_words->Owner().Parent()->Place();
}

std::string TextField::GetText() const
{
    return ToUtf8(m_letters);
}

void TextField::SetText(std::string_view text)
{
    m_letters.clear();
    // Must be zero before Insert, which removes the marked range first and would otherwise reach
    // past the emptied string.
    m_caret = m_markStart = m_unsettled = 0;
    Insert(text);
}

bool TextField::IsSelected() const
{
    return GetHost().State<Input>().Selected() == &Owner();
}

void TextField::OnTyped(std::string_view text)
{
    // What was being composed gives way to the final text. With nothing unsettled the range is
    // empty, and a mark stays for Insert to replace.
    Remove(m_caret - m_unsettled, m_caret);
    Insert(text);
}

void TextField::OnComposed(std::string_view text)
{
    Remove(m_caret - m_unsettled, m_caret);
    // Taken before Insert moves the caret; a mark would be removed down to this point. With the
    // caret at 5 and 2 unsettled, composing three letters removes 3 to 5, leaves the caret at 6
    // and makes 3 unsettled. Letters that the filter drops are not counted.
    const std::size_t begin = MarkBegin();
    Insert(text);
    m_unsettled = m_caret - begin;
}

void TextField::Insert(std::string_view text)
{
    Remove(MarkBegin(), MarkEnd());
    std::u32string letters = FromUtf8(text);
    std::erase_if(letters,
        [this](char32_t letter)
        {
            // Line breaks and tabs pass here but still have to get through the filter.
            const bool isControl = letter < ' ' && letter != '\n' && letter != '\t';
            return isControl || letter == 0x7F || (m_accepts && !m_accepts(letter));
        });
    m_letters.insert(m_caret, letters);
    // Both ends move behind the new letters, so nothing is left marked.
    m_markStart = m_caret += letters.size();
    TextChanged();
}

void TextField::Remove(std::size_t begin, std::size_t end)
{
    // Cleared even if nothing is removed, so each edit ends the composition.
    m_unsettled = 0;
    if (begin == end) return;

    m_letters.erase(begin, end - begin);
    m_markStart = m_caret = begin;
    TextChanged();
}

void TextField::OnKey(const KeyPress& press)
{
    auto& clipboard = GetHost().State<Clipboard>();
    const auto copy = [&]
    {
        if (m_caret != m_markStart)
            clipboard.SetText(ToUtf8(m_letters.substr(MarkBegin(), MarkEnd() - MarkBegin())));
    };
    switch (press.What)
    {
    case Key::Back:
        return;
    case Key::Enter:
        return OnTyped("\n");
    case Key::Backspace:
    case Key::Delete:
        // With nothing marked, the sign next to the caret is marked first. At the text's edge the
        // range stays empty and Remove does nothing.
        if (m_caret == m_markStart)
            m_markStart = TargetOf(press.What == Key::Delete ? Key::Right : Key::Left);
        return Remove(MarkBegin(), MarkEnd());
    case Key::SelectAll:
        // Sets both ends to 0; the marking move then takes only the caret to the end.
        MoveCaret(0, false);
        return MoveCaret(m_letters.size(), true);
    case Key::Copy:
        return copy();
    case Key::Cut:
        copy();
        return Remove(MarkBegin(), MarkEnd());
    case Key::Paste:
        return Insert(clipboard.Text());
    default:
        return MoveCaret(TargetOf(press.What), press.IsMarking);
    }
}

std::size_t TextField::TargetOf(Key key) const
{
    const LetterPlace& caret = m_places[m_caret];
    const auto rowAway = [&](float rows)
    {
        const Vector2 target{caret.Caret, caret.Box.Centre().Y + rows * caret.Box.Height};
        // Finds the last sign start at or before the letter, so the caret never lands inside a
        // sign: with starts 0, 1, 3, letter 2 gives 1. It needs 0 as the first start.
        return *std::prev(std::ranges::upper_bound(m_signs, LetterAt(m_places, target)));
    };
    const auto sign = std::ranges::lower_bound(m_signs, m_caret);
    std::size_t target = m_caret;
    switch (key)
    {
    case Key::Left:
        return sign == m_signs.begin() ? 0 : *std::prev(sign);
    case Key::Right:
        // Needs a start beyond the caret, so the text's length has to be the last entry of
        // m_signs.
        return m_caret == m_letters.size() ? m_caret : *std::ranges::upper_bound(m_signs, m_caret);
    case Key::Up:
        return IsInSameRow(caret, m_places.front()) ? 0 : rowAway(1);
    case Key::Down:
        return IsInSameRow(caret, m_places.back()) ? m_letters.size() : rowAway(-1);
    case Key::Home:
        while (target > 0 && IsInSameRow(m_places[target - 1], caret))
            --target;
        return target;
    case Key::End:
        // Looking one ahead is within bounds, as the place for the text's end follows the last
        // letter.
        while (target < m_letters.size() && IsInSameRow(m_places[target + 1], caret))
            ++target;
        return target;
    default:
        return target;
    }
}

void TextField::MoveCaret(std::size_t to, bool isMarking)
{
    // Moving the caret settles what was being composed: the letters stay and a later composition
    // won't replace them.
    m_unsettled = 0;
    m_caret = to;
    if (!isMarking) m_markStart = to;
    ScrollToCaret();
}

std::size_t TextField::SignAt(const Pointer& pointer) const
{
    const std::size_t letter = LetterAt(m_places, m_words->Place().FromWorld() * pointer.Position);
    return *std::prev(std::ranges::upper_bound(m_signs, letter));
}

void TextField::OnPointerDown(const Pointer& pointer)
{
    MoveCaret(SignAt(pointer), false);
}

void TextField::OnDrag(const Pointer& pointer)
{
    MoveCaret(SignAt(pointer), true);
}

void TextField::OnWheel(const Pointer& pointer)
{
    // Turning the wheel by 1 scrolls 20 towards the top; ScrollTo keeps it within range.
    ScrollTo(m_scroll - pointer.Wheel.Y * WheelStep);
}

void TextField::OnSizeChanged()
{
    if (m_words) Arrange();
}

void TextField::TextChanged()
{
    m_signs = SignStarts(m_letters);
    // The words need the new text before Arrange measures them, and Changed comes last so that
    // listeners find caret, places and text in agreement.
    m_words->SetText(ToUtf8(m_letters));
    Arrange();
    Changed.Raise();
}

/// The letters get their places anew.
void TextField::Arrange()
{
    const Vector2 room = View().Size();
    const float height = m_words->PreferredSize(room.X).Y;
    // Never lower than the view. The size has to be set before the places are read, as they are
    // relative to this rectangle.
    m_words->Place().SetSizeDelta({0, std::max(height, room.Y)});
    m_places = m_words->LetterPlaces();
    m_placeholder->Owner().SetActive(m_letters.empty());
    ScrollToCaret();
}

void TextField::ScrollToCaret()
{
    const Rect row = m_places[m_caret].Box;
    const float top = m_words->Place().OwnRect().Top() - row.Top(), bottom = top + row.Height;
    const float room = View().Size().Y;
    // Scrolls only as far as needed: in a view of 100, a row from 150 to 170 allows 70 to 150, so
    // 0 becomes 70 and 100 stays. The second maximum keeps the bounds in order when a row is
    // higher than the view.
    ScrollTo(std::clamp(m_scroll, std::max(bottom - room, 0.f), std::max(top, bottom - room)));
    // Restarts the blinking, so the caret shows right after each move.
    m_caretMoved = GetHost().GameTime().RealNow();
    ShowMarks();
}

void TextField::ScrollTo(float scroll)
{
    const float all = m_words->Place().Size().Y, room = View().Size().Y;
    const float hidden = std::max(all - room, 0.f);
    m_scroll = std::clamp(scroll, 0.f, hidden);
    m_words->Place().SetAnchoredPosition({0, m_scroll});
    // The conditions avoid dividing by zero when nothing is hidden or the words have no height.
    if (m_scrollBar) m_scrollBar->Show(hidden > 0 ? m_scroll / hidden : 0, all > 0 ? room / all : 1);
    constexpr float Hardly = 2;
    if (m_fadeAbove) m_fadeAbove->SetActive(m_scroll > Hardly);
    if (m_fadeBelow) m_fadeBelow->SetActive(m_scroll < hidden - Hardly);
}

/// A box for each marked part of a row.
void TextField::ShowMarks()
{
    std::vector<Rect> boxes;
    for (std::size_t i = MarkBegin(); i < MarkEnd(); ++i)
    {
        const Rect& letter = m_places[i].Box;
        // Joins letters within 1 of each other on either side, so rows that run leftwards join
        // too: 10 to 20 and 20.5 to 30 become 10 to 30. Letters without width never begin a box.
        const bool isNext = !boxes.empty() && boxes.back().Y == letter.Y &&
                            letter.X <= boxes.back().Right() + 1 && letter.Right() >= boxes.back().X - 1;
        if (isNext)
            boxes.back() = Rect::Between({std::min(boxes.back().X, letter.X), letter.Y},
                {std::max(boxes.back().Right(), letter.Right()), letter.Top()});
        else if (letter.Width > 0)
            boxes.push_back(letter);
    }
    // Boxes made once are kept and reused; those not needed are only switched off below.
    while (m_marks.size() < boxes.size())
        m_marks.emplace_back(Copy(*m_mark, m_words->Owner()));
    for (std::size_t i = 0; i < m_marks.size(); ++i)
    {
        m_marks[i]->SetActive(i < boxes.size());
        if (i >= boxes.size()) continue;
        m_marks[i]->Place().SetSize(boxes[i].Size());
        m_marks[i]->Place().SetLocalPosition(boxes[i].Centre());
    }
}

void TextField::OnFrame()
{
    const bool isSelected = IsSelected();
    // Holds for one frame after the selection is lost, since both conditions are cleared here.
    if (!isSelected && (m_unsettled > 0 || m_caret != m_markStart))
    {
        // What the input method had not settled stays as it is.
        m_unsettled = 0;
        m_markStart = m_caret;
        ShowMarks();
    }
    const double since = GetHost().GameTime().RealNow() - m_caretMoved;
    // Asks to be woken at the next change of the blink: 0.7 seconds after a move, that is in 0.3.
    if (isSelected) GetHost().State<Alarm>().RingIn(BlinkSeconds - std::fmod(since, BlinkSeconds));
    m_caretObject->SetActive(isSelected && std::fmod(since, 2 * BlinkSeconds) < BlinkSeconds);
    const LetterPlace& caret = m_places[m_caret];
    const Rect words = m_words->Place().OwnRect();
    // Keeps the whole width inside the words: in a rectangle from -50 to 50, a caret at -50 is
    // drawn at -49.
    const float x = std::clamp(caret.Caret, words.X + CaretWidth / 2, words.Right() - CaretWidth / 2);
    m_caretObject->Place().SetSize({CaretWidth, caret.Box.Height * 0.8f});
    m_caretObject->Place().SetLocalPosition(Vector2{x, caret.Box.Centre().Y});
}

// Follows the caret object, which OnFrame places, so a move shows here only after the next frame.
Rect TextField::CaretInWorld() const
{
    const auto corners = m_caretObject->Place().WorldCorners();
    return Rect::Between(corners[0], corners[2]);
}

template struct Registered<TextField>;

} // namespace engine
