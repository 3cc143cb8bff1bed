#pragma once

#include "core/di/ProjectContext.h"

namespace shell
{

/// Starts the services around the phone's modules and nothing else, to try them and to watch their calls:
/// `--scene Phone --log-native`.
class PhoneServices final : public core::ProjectContext
{
    void InitContainer() override;
};

} // namespace shell
