#pragma once

#include "engine/Component.h"
#include "localization/LocalizationController.h"

namespace localization
{

/// Turns its object back where a window is mirrored for Arabic: for pictures with a figure or a tick on them.
/// Texts do so by themselves.
class LocalizedRectTransform final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("NeedInversePosition", &LocalizedRectTransform::m_needInversePosition);
    }

protected:
    void OnCreated() override;

private:
    void OnLanguageChange();

    /// It also stays on the side where other languages have it.
    bool m_needInversePosition = false;
    bool m_isTurned = false;
    engine::Vector2 m_pivot;
    engine::Subscription m_languageChange;
};

} // namespace localization
