#pragma once

#include "modules/liveops/screens/LiveOpsGradient.h"

namespace modules::liveops
{

/// The ground of a banner without a picture: one colour of the event's theme, or two where there isn't that
/// one.
class LiveOpsBannerGradient final : public LiveOpsGradient
{
protected:
    void OnApply() override;
};

} // namespace modules::liveops
