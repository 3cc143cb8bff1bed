#include "modules/liveops/screens/LiveOpsGradient.h"

#include "modules/liveops/LiveOpsThemeProvider.h"

namespace modules::liveops
{

bool LiveOpsGradient::TakeEventColours()
{
    const auto colours = TryGetEventGradientColor();
    if (!colours) return false;

    std::tie(m_gradient->Color1, m_gradient->Color2) = *colours;
    m_gradient->ManualUpdate();
    return true;
}

} // namespace modules::liveops
