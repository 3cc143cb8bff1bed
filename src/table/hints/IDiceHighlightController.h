#pragma once

namespace table
{

class DiceView;

/// Points out a die. It is idle as it stands here.
class IDiceHighlightController
{
public:
    virtual ~IDiceHighlightController() = default;

    virtual bool IsShown() const { return false; }
    virtual void Show(const DiceView&) {}
    virtual void Hide() {}
};

} // namespace table
