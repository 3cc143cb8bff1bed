#pragma once

#include "engine/Host.h"

#include <doctest/doctest.h>

#include <string>
#include <vector>

namespace engine
{

/// A host for tests: a clock of its own, one empty scene, and errors that fail the test unless it takes them.
class TestHost
{
public:
    explicit TestHost(std::vector<Scenes::Entry> scenes = {{"Test", [](Object&) {}}})
    {
        Running.Logging().SetSink(
            [this](LogType type, std::string_view text)
            {
                const bool isError = type == LogType::Error || type == LogType::Exception;
                (isError ? m_errors : m_texts).emplace_back(text);
            });
        Running.Scenes().SetList(std::move(scenes));
        Running.Scenes().Load(0);
        Running.Frame();
    }
    ~TestHost()
    {
        for (const std::string& error : TakeErrors())
            FAIL_CHECK(error);
    }

    /// A new object in the running scene.
    Object& Make(std::string name = "Object") { return Running.Scenes().Find()->AddChild(std::move(name)); }

    void Frames(int count = 1)
    {
        for (; count > 0; --count)
        {
            Running.Outstanding().Settle();
            Time.Advance(1.0 / 64);
            Running.Outstanding().Settle();
            Running.Frame();
        }
    }
    void Run(double seconds) { Frames(int(std::ceil(seconds * 64))); }

    std::vector<std::string> TakeErrors() { return std::exchange(m_errors, {}); }
    std::vector<std::string> TakeTexts() { return std::exchange(m_texts, {}); }

    VirtualClock Time;

private:
    std::vector<std::string> m_errors;
    std::vector<std::string> m_texts;

public:
    Host Running{Time};
};

} // namespace engine
