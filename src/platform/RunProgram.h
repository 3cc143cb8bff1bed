#pragma once

#include <string>
#include <vector>

namespace platform
{

struct ProgramResult
{
    /// 0 when all went well.
    int ExitCode = -1;
    /// What it wrote to its standard output, or why it could not be started.
    std::string Output;
};

/// Runs another program and waits for its end. Its path comes first, then its arguments: no shell reads them.
ProgramResult RunProgram(std::vector<std::string> words);

} // namespace platform
