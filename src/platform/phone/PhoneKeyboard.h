#pragma once

#include "engine/Component.h"
#include "engine/Event.h"
#include "engine/Host.h"
#include "engine/input/Pointer.h"

namespace platform
{

/// The keys themselves, over the program. They type into what was selected when they came, and leave it
/// selected.
class PhoneKeys final : public engine::Component, public engine::IPointerDown
{
public:
    static void Describe(auto& type) { type("Key", &PhoneKeys::m_key); }

    void OnPointerDown(const engine::Pointer& pointer) override;

protected:
    void OnCreated() override;

private:
    void AddKey(std::string name, std::string letter, float x, float row, float width);

    engine::ObjectRef<engine::Object> m_key; ///< as all look
    engine::ObjectRef<engine::Object> m_typedInto;
};

/// Comes from below while something is typed into, unless the player types on real keys.
class PhoneKeyboard
{
public:
    PhoneKeyboard();

    /// In pixels.
    int Height() const;

private:
    void Update();

    engine::ObjectRef<engine::Object> m_keys;
    engine::Subscription m_stageReached;
};

} // namespace platform
