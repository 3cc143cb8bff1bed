#pragma once

#include "engine/Component.h"
#include "engine/DateTime.h"
#include "engine/Event.h"
#include "engine/ObjectRef.h"

namespace engine
{
class Text;
}

namespace modules::common
{

/// Shows how much time is left, in the words of a module.
class CountdownText final : public engine::Component, public engine::IEveryFrame
{
public:
    static void Describe(auto& type)
    {
        type("Root", &CountdownText::m_root);
        type("Text", &CountdownText::m_text);
    }

    /// The time has come. Later than that when nobody could see it.
    engine::Event<CountdownText> Finished;

    /// Whose words: see `localization::TimeLeftText`.
    void SetWords(std::string keys, std::string provider = {});
    /// Shows itself until then. At the end it is empty, or stays at zero.
    void Start(engine::DateTime finish, bool staysAtZero = false);
    void Stop() { m_isRunning = false; }
    void Hide();

    void OnFrame() override;

private:
    engine::ObjectRef<engine::Object> m_root;
    engine::ObjectRef<engine::Text> m_text;
    std::string m_keys;
    std::string m_provider;
    engine::DateTime m_finish;
    bool m_staysAtZero = false;
    bool m_isRunning = false;
};

} // namespace modules::common
