#include "native_bridge/VellCrashlytics.h"

#include "platform/phone/PhoneRun.h"

namespace native_bridge
{

namespace
{

using CrashCalls = std::vector<std::string>;

} // namespace

TEST_CASE("VellCrashlytics: reports a failure twice, the second time marked")
{
    platform::PhoneRun run;
    const VellCrashlytics crashes;
    for (int i = 0; i < 4; ++i)
        engine::Host::Current().Guard([] { throw std::runtime_error("broken: by hand"); });
    engine::LogError("An error is no exception");
    CHECK(run.Host.TakeErrors().size() == 5);
    CHECK(run.TakeCalls() ==
          CrashCalls{"Exception.new(A callback failed : broken: by hand. )",
              "Crashlytics.LogEngineException(A callback failed : broken: by hand. )",
              "Exception.new([spam] A callback failed : broken: by hand. )",
              "Crashlytics.LogEngineException([spam] A callback failed : broken: by hand. )"});
}

TEST_CASE("VellCrashlytics: reads stack traces")
{
    const std::pair<std::string, CrashCalls> cases[] = {
        {"Game.Player.Jump (int h) (at Scripts/Player.src:42)\nno frame\nGame.Table.Run ()\n"
         "Game.Start () (at /<filename unknown>:0)",
            {"Game.Player, Jump, Player.src, 42", "Game, Start, Game, 0"}},
        {"Game.Player.Jump (int h) [0x00000] in <filename unknown>:0\nGame.Start () (at Game.src:1)",
            {"Game.Player, Jump, Game.Player, 0", "Game, Start, Game, 0"}},
        {"Game.Player.Jump", {}},
        {"", {}},
    };
    platform::PhoneRun run;
    VellCrashlytics crashes({.SpamCount = 1});
    for (const auto& [trace, frames] : cases)
    {
        CAPTURE(trace);
        crashes.LogException("IndexError: out of range", trace);
        CrashCalls expected{"Exception.new(IndexError : out of range. " + trace + ")"};
        for (const std::string& frame : frames)
            expected.push_back("StackTraceElement.new(" + frame + ")");
        expected.push_back("Crashlytics.LogEngineException(IndexError : out of range. " + trace + ")");
        CHECK(run.TakeCalls() == expected);
        crashes.LogException("Another message", trace.empty() ? "IndexError: out of range" : trace);
        CHECK(run.TakeCalls().empty());
    }
}

TEST_CASE("VellCrashlytics: a report that fails breaks nothing")
{
    engine::TestHost test;
    const VellCrashlytics crashes({.ErrorAsNonFatal = true});
    engine::LogError("broken");
    CHECK(test.TakeErrors() == std::vector<std::string>{"broken"});
    CHECK(test.TakeTexts() ==
          std::vector<std::string>{"The crash report failed: There is no class java.lang.Exception"});
}

} // namespace native_bridge
