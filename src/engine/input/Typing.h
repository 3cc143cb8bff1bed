#pragma once

#include "engine/Math.h"

#include <string_view>

namespace engine
{

enum class Key
{
    Back,
    Left,
    Right,
    Up,
    Down,
    Home,
    End,
    Backspace,
    Delete,
    Enter,
    SelectAll,
    Copy,
    Cut,
    Paste,
};

struct KeyPress
{
    Key What = Key::Back;
    /// With the shift key: the caret takes the marked text along.
    bool IsMarking = false;
};

/// An object that takes what is typed while it is selected. With it the phone's keyboard comes and goes.
class ITyping
{
public:
    virtual ~ITyping() = default;
    virtual void OnTyped(std::string_view text) = 0;
    /// What an input method has not settled yet. Each one takes the place of the last, and so does what is
    /// typed in the end.
    virtual void OnComposed(std::string_view text) = 0;
    /// All but the back key.
    virtual void OnKey(const KeyPress& press) = 0;
    /// An input method shows its list beside it.
    virtual Rect CaretInWorld() const { return {}; }
};

} // namespace engine
