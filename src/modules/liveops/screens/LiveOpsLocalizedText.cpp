#include "modules/liveops/screens/LiveOpsLocalizedText.h"

#include "engine/Type.h"
#include "modules/liveops/LiveOpsLocalization.h"

namespace modules::liveops
{

void LiveOpsLocalizedText::OnLanguageChange()
{
    TextField()->SetText(LiveOpsLocalization::GetTranslation(m_key));
    InvokeChanged();
}

} // namespace modules::liveops

template struct engine::Registered<modules::liveops::LiveOpsLocalizedText>;
