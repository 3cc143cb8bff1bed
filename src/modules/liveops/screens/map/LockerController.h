#pragma once

#include "engine/Object.h"
#include "engine/Routine.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Text.h"

namespace modules::liveops
{

/// The padlock of a gate. It says which stage lies behind, of how many.
class LockerController final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Group", &LockerController::m_lockerCG);
        type("Text", &LockerController::m_lockerText);
        type("Arc", &LockerController::m_lockerArc);
        type("ArcRise", &LockerController::m_arcRise);
        type("ArcAside", &LockerController::m_arcAside);
    }

    void Setup(const std::string& text) { m_lockerText->SetText(text); }
    void SetUnlocked() { Owner().SetActive(false); }
    /// Until the shackle has swung aside. Then the lock fades by itself.
    engine::Routine PlayUnlock();

private:
    engine::ObjectRef<engine::CanvasGroup> m_lockerCG;
    engine::ObjectRef<engine::Text> m_lockerText;
    engine::ObjectRef<engine::Object> m_lockerArc;
    float m_arcRise = 12;
    float m_arcAside = 14;
};

} // namespace modules::liveops
