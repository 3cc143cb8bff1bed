#pragma once

#include "engine/Component.h"
#include "engine/Event.h"

namespace net
{

/// Gives a network client its frames and carries its routines, through all scenes.
class VNetworkRequestHelper final : public engine::Component, public engine::IEveryFrame
{
public:
    engine::Event<VNetworkRequestHelper> Updated;

private:
    void OnFrame() override { Updated.Raise(); }
};

} // namespace net
