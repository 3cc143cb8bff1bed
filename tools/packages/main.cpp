#include "Checks.h"

#include "tools/WriteFile.h"

#include <fmt/format.h>

#include <cstdio>

/// Packs one folder, once the modules that use it find it whole.
int main(int count, char** words)
{
    if (count != 4)
    {
        fmt::print(stderr, "packages FOLDER PACKAGE CACHE\n");
        return 2;
    }
    try
    {
        packages::Package package = packages::Package::Read(words[1], words[3]);
        packages::Check(package);
        tools::WriteFile(words[2], package.Pack());
        return 0;
    }
    catch (const std::exception& error)
    {
        fmt::print(stderr, "{}: {}\n", words[1], error.what());
        return 1;
    }
}
