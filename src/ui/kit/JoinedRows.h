#pragma once

#include "engine/Component.h"

namespace ui
{

/// Keeps a list round at its ends, whichever of its rows are shown.
class JoinedRows final : public engine::Component, public engine::IChildrenChanged
{
public:
    static void Describe(auto&) {}

    void OnChildrenChanged() override;

protected:
    void OnEnabled() override { OnChildrenChanged(); }
};

} // namespace ui
