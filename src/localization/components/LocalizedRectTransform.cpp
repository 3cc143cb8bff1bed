#include "localization/components/LocalizedRectTransform.h"

#include "engine/Type.h"

namespace localization
{

void LocalizedRectTransform::OnCreated()
{
    auto* controller = LocalizationControllerBase::Instance();
    if (!controller) return;

    m_pivot = Place().Pivot();
    m_languageChange = controller->OnLanguageChange.Subscribe([this] { OnLanguageChange(); });
    OnLanguageChange();
}

/// Others may move and scale it meanwhile: what they did stays.
void LocalizedRectTransform::OnLanguageChange()
{
    const bool isArabic = LocalizationControllerBase::Instance()->IsArabic();
    if (std::exchange(m_isTurned, isArabic) == isArabic) return;

    engine::Placement& place = Place();
    const engine::Vector3 scale = place.Scale();
    place.SetScale({-scale.X, scale.Y, scale.Z});
    place.SetPivot({isArabic ? 1 - m_pivot.X : m_pivot.X, m_pivot.Y});
    if (m_needInversePosition)
        place.SetAnchoredPosition({-place.AnchoredPosition().X, place.AnchoredPosition().Y});
}

} // namespace localization

template struct engine::Registered<localization::LocalizedRectTransform>;
