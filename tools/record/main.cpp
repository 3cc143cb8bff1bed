#include "persistence/records/UnknownContainer.h"
#include "platform/files/DeviceFiles.h"
#include "tools/record/KnownRecords.h"

#include <fmt/format.h>

namespace
{

constexpr std::string_view Usage = "record show FILE        prints a stored record\n"
                                   "record copy FILE OUT    reads it and writes it anew\n";

int Fail(std::string_view path, std::string_view reason)
{
    fmt::print(stderr, "{}: {}\n", path, reason);
    return 1;
}

} // namespace

int main(int count, char** words)
{
    const std::string_view command = count > 1 ? words[1] : "";
    const bool isShow = command == "show" && count == 3;
    if (!isShow && !(command == "copy" && count == 4))
    {
        fmt::print(stderr, "{}", Usage);
        return 2;
    }

    platform::DeviceFiles files;
    platform::Bytes bytes, copy;
    if (const auto error = files.Read(words[2], bytes)) return Fail(words[2], error.message());

    std::string json;
    const auto outcome = isShow ? persistence::ShowContainer(bytes, json, FindNamesOfKnownRecords)
                                : persistence::CopyContainer(bytes, copy);
    if (!outcome) return Fail(words[2], outcome.Error());

    if (isShow)
        fmt::print("{}\n", json);
    else if (const auto error = files.Write(words[3], copy))
        return Fail(words[3], error.message());
    return 0;
}
