#pragma once

#include "engine/canvas/ScrollBar.h"
#include "engine/canvas/Text.h"
#include "engine/input/Typing.h"

namespace engine
{

/// A text of several rows that the player types. A tap sets the caret, a drag marks letters; what doesn't fit
/// is scrolled, only as far as the caret needs to be seen.
///
/// The words lie in an object of their own that shows them through its rectangle. Caret and mark are their
/// children.
class TextField final : public Component,
                        public ITyping,
                        public IPointerDown,
                        public IPointerClick,
                        public IDrag,
                        public IWheel,
                        public IEveryFrame,
                        public ISizeChanged
{
public:
    static void Describe(auto& type)
    {
        type("Words", &TextField::m_words);
        type("Placeholder", &TextField::m_placeholder);
        type("Caret", &TextField::m_caretObject);
        type("Mark", &TextField::m_mark);
        type.Optional("ScrollBar", &TextField::m_scrollBar);
        type.Optional("FadeAbove", &TextField::m_fadeAbove);
        type.Optional("FadeBelow", &TextField::m_fadeBelow);
    }

    Event<TextField> Changed;

    /// With what an input method has not settled yet.
    std::string GetText() const;
    void SetText(std::string_view text);
    /// Other letters are left out, also of what is pasted.
    void SetFilter(std::function<bool(char32_t)> accepts) { m_accepts = std::move(accepts); }
    bool IsSelected() const;

    void OnTyped(std::string_view text) override;
    void OnComposed(std::string_view text) override;
    void OnKey(const KeyPress& press) override;
    Rect CaretInWorld() const override;

    void OnPointerDown(const Pointer& pointer) override;
    void OnPointerClick(const Pointer&) override {}
    void OnDrag(const Pointer& pointer) override;
    void OnWheel(const Pointer& pointer) override;
    void OnFrame() override;
    void OnSizeChanged() override;

protected:
    void OnCreated() override;

private:
    std::size_t MarkBegin() const { return std::min(m_caret, m_markStart); }
    std::size_t MarkEnd() const { return std::max(m_caret, m_markStart); }
    Placement& View() const;
    std::size_t SignAt(const Pointer& pointer) const;
    std::size_t TargetOf(Key key) const;
    void Insert(std::string_view text);
    void Remove(std::size_t begin, std::size_t end);
    void MoveCaret(std::size_t to, bool isMarking);
    void TextChanged();
    void Arrange();
    void ShowMarks();
    void ScrollTo(float scroll);
    void ScrollToCaret();

    std::u32string m_letters;
    std::vector<LetterPlace> m_places{1};
    std::vector<std::size_t> m_signs{0};
    std::size_t m_caret = 0;
    std::size_t m_markStart = 0; ///< the other end of the marked letters
    std::size_t m_unsettled = 0; ///< letters before the caret that the input method may still change
    float m_scroll = 0;          ///< how much of the text lies above what is seen
    double m_caretMoved = 0;
    std::function<bool(char32_t)> m_accepts;
    ObjectRef<Text> m_words;
    ObjectRef<Text> m_placeholder;
    ObjectRef<Object> m_caretObject;
    ObjectRef<Object> m_mark;
    std::vector<ObjectRef<Object>> m_marks;
    ObjectRef<ScrollBar> m_scrollBar;
    ObjectRef<Object> m_fadeAbove;
    ObjectRef<Object> m_fadeBelow;
    Subscription m_scrolled;
};

} // namespace engine
