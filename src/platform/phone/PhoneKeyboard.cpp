/*
 * Puts a touch keyboard over the program while the input wants one, and takes it away afterwards.
 * PhoneKeyboard decides this whenever the host reaches its Moving stage, and PhoneKeys lays out
 * the keys from one sample and turns touches into input. The field to type into is remembered at
 * creation, so the keys must be made while it is selected.
 */
#include "platform/phone/PhoneKeyboard.h"

#include "engine/Screen.h"
#include "engine/Template.h"
#include "engine/Type.h"
#include "engine/canvas/Text.h"
#include "engine/input/Input.h"
#include "platform/Surroundings.h"

namespace platform
{

namespace
{

constexpr float KeyboardHeight = 240; // canvas units
constexpr float RowShare = 0.25f;
constexpr float KeyShare = 0.1f;
constexpr std::string_view KeyRows[] = {"qwertyuiop", "asdfghjkl", "zxcvbnm"};

} // namespace

void PhoneKeys::OnCreated()
{
    m_typedInto = GetHost().State<engine::Input>().Selected();
    float row = 0;
    for (const std::string_view letters : KeyRows)
    {
        // Centres the row: nine letters take 0.9 of the width and start at 0.05; seven start at
        // 0.15 and leave 0.85 to 1 for Backspace.
        float x = (1 - float(letters.size()) * KeyShare) / 2;
        for (const char letter : letters)
        {
            AddKey(std::string("Key_") + letter, std::string(1, letter), x, row, KeyShare);
            x += KeyShare;
        }
        ++row;
    }
    AddKey("Key_Backspace", "←", 1 - 1.5f * KeyShare, 2, 1.5f * KeyShare);
    AddKey("Key_Space", " ", 2.5f * KeyShare, 3, 5 * KeyShare);
    AddKey("Key_Enter", "Enter", 1 - 2 * KeyShare, 3, 2 * KeyShare);
    // The sample goes last, since AddKey copies it.
    m_key->Destroy();
}

void PhoneKeys::AddKey(std::string name, std::string letter, float x, float row, float width)
{
    engine::Object& key = engine::Copy(*m_key, Owner());
    key.SetName(std::move(name));
    key.FindBelow<engine::Text>()->SetText(std::move(letter));
    // Anchors count upwards, so row 0 spans 0.75 to 1 and row 3 spans 0 to 0.25.
    const float top = 1 - row * RowShare;
    key.Place().SetAnchors({x, top - RowShare}, {x + width, top});
}

void PhoneKeys::OnPointerDown(const engine::Pointer& pointer)
{
    auto& input = GetHost().State<engine::Input>();
    // Selected again before a key acts, so that the text reaches the field; a touch between keys
    // does just this.
    input.Select(m_typedInto.Get());
    for (const auto& key : Owner().Children())
    {
        const engine::Vector2 place = key->Place().FromWorld() * pointer.Position;
        if (!key->Place().OwnRect().Contains(place)) continue;

        // Told apart by name, since the labels of these two would otherwise be typed as text.
        if (key->Name() == "Key_Backspace") return input.Press(engine::Key::Backspace);
        if (key->Name() == "Key_Enter") return input.Press(engine::Key::Enter);
        return input.Type(key->FindBelow<engine::Text>()->GetText());
    }
}

PhoneKeyboard::PhoneKeyboard()
{
    m_stageReached = engine::Host::Current().StageReached.Subscribe(
        [this](engine::Host::Stage stage)
        {
            if (stage == engine::Host::Stage::Moving) Update();
        });
}

void PhoneKeyboard::Update()
{
    const bool isWanted =
        engine::Host::Current().State<engine::Input>().WantsKeyboard() && Surroundings::Current().HasKeyboard;
    if (isWanted && !m_keys)
        m_keys = engine::MakeFromTemplate("phone/keyboard", engine::Host::Current().Scenes().Persistent());
    if (!isWanted && m_keys) m_keys->Destroy();
}

int PhoneKeyboard::Height() const
{
    const float unit = engine::Host::Current().State<engine::Screen>().PixelsPerUnit();
    // 240 units at 2.5 pixels each are 600.
    return m_keys ? int(std::lround(KeyboardHeight * unit)) : 0;
}

} // namespace platform

template struct engine::Registered<platform::PhoneKeys>;
