#pragma once

#include "modules/liveops/screens/LiveOpsGradient.h"

namespace modules::liveops
{

/// The ground of the screen: two colours of the event, or one picture where its theme wants that.
class LiveOpsPostcardGradient final : public LiveOpsGradient
{
protected:
    void OnApply() override;
};

} // namespace modules::liveops
