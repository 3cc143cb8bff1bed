#pragma once

#include "core/di/ObjectContextBase.h"

namespace core
{

/// The container of one scene: found from when its object is created until it is destroyed.
class SceneContext : public ObjectContextBase
{
protected:
    void OnCreated() override;
};

} // namespace core
