#include "core/StringBuilderLog.h"

#include "core/EngineLog.h"
#include "engine/TestHost.h"

namespace core
{

TEST_CASE("IVellLogger: gathered by kind, or passed on to the program's log")
{
    engine::TestHost test;
    StringBuilderLog gathered;
    EngineLog passedOn;
    for (IVellLogger* log : std::initializer_list<IVellLogger*>{&gathered, &passedOn})
    {
        log->Log("text");
        log->LogAssert("assert");
        log->LogWarning("warning");
        log->LogError("error");
        log->LogException(std::runtime_error("exception"));
        log->Log("more");
    }
    CHECK(gathered.GetLog() == "exception\nerror\nassert\nwarning\ntext\nmore\n");
    CHECK(gathered.GetLog(engine::LogType::Assert) == "assert\n");
    CHECK(test.TakeErrors() == std::vector<std::string>{"error", "exception"});
    CHECK(test.TakeTexts() == std::vector<std::string>{"text", "warning", "more"});
}

} // namespace core
