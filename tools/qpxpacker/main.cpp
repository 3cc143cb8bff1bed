#include "net/qpx/PackQpx.h"
#include "persistence/records/Json.h"
#include "platform/files/DeviceFiles.h"

#include <fmt/format.h>

#include <map>

namespace
{

/// Those who start it show its standard output.
int Fail(std::string_view reason)
{
    fmt::print("{}\n", reason);
    return 1;
}

} // namespace

int main(int count, char** words)
{
    std::map<std::string_view, std::string> options;
    for (int i = 1; i + 1 < count; i += 2)
        options[words[i]] = words[i + 1];
    if (count != 7 || !options.contains("-i") || !options.contains("-o") || !options.contains("-c"))
        return Fail(
            "qpxpacker -i FOLDER -o PACKAGE -c CONTENT.json    packs the files that the content lists");

    platform::DeviceFiles files;
    platform::Bytes text, package;
    if (const auto error = files.Read(options["-c"], text))
        return Fail(fmt::format("{}: {}", options["-c"], error.message()));
    net::QpxContentData content;
    if (const auto read = persistence::FromJson(std::string(text.begin(), text.end()), content); !read)
        return Fail(fmt::format("{}: {}", options["-c"], read.Error()));
    if (const auto packed = net::PackQpx(files, options["-i"], content, package); !packed)
        return Fail(packed.Error());
    if (const auto error = platform::ReplaceFile(files, options["-o"], package))
        return Fail(fmt::format("{}: {}", options["-o"], error.message()));
    return 0;
}
