#include "persistence/records/Container.h"
#include "persistence/records/Reports.h"
#include "persistence/records/UnknownContainer.h"

#include <cstdlib>
#include <fstream>

namespace
{

using namespace persistence;
using platform::Bytes;

/// Every kind of value, and itself.
struct FuzzedRecord
{
    std::int32_t Number = 5;
    bool Flag = true;
    std::string Text;
    std::optional<std::string> MaybeText;
    Array<std::uint8_t> Blob;
    std::vector<std::string> Texts;
    std::vector<FuzzedRecord> Children;
    Dictionary<std::string, std::vector<std::int64_t>> Lists;
    Dictionary<std::uint8_t, FuzzedRecord> Named;

    bool operator==(const FuzzedRecord&) const = default;

    static constexpr std::uint16_t ContainerId = 1;
    static constexpr std::uint8_t ClassId = 1;
    using Fields = std::tuple<Field<0, &FuzzedRecord::Number>, Field<1, &FuzzedRecord::Flag>,
        Field<2, &FuzzedRecord::Text>, Field<3, &FuzzedRecord::MaybeText>, Field<4, &FuzzedRecord::Blob>,
        Field<5, &FuzzedRecord::Texts>, Field<6, &FuzzedRecord::Children>, Field<7, &FuzzedRecord::Lists>,
        Field<8, &FuzzedRecord::Named>>;
};

/// The same class with most fields gone, so that they are skipped.
struct FuzzedOlderRecord
{
    std::int32_t Number = 5;

    static constexpr std::uint8_t ClassId = 1;
    using Fields = std::tuple<Field<0, &FuzzedOlderRecord::Number>>;
};

void Expect(bool isTrue)
{
    if (!isTrue) std::abort();
}

} // namespace

namespace persistence
{

void LogNullRef(std::string_view) {}
void LogException(std::string_view) {}

} // namespace persistence

/// Real containers to begin with, in the folder that is given.
extern "C" int LLVMFuzzerInitialize(int* count, char*** words)
{
    const FuzzedRecord leaf{.Text = "leaf", .Blob = {1, 2, 3}, .Lists = {{"a", {1, -2}}}};
    const FuzzedRecord tree{.Texts = {"x", "y"}, .Children = {leaf, leaf}, .Named = {{7, leaf}}};
    for (int i = 1; i < *count; ++i)
    {
        const std::filesystem::path folder = (*words)[i];
        if (folder.string().starts_with('-') || std::filesystem::is_regular_file(folder)) continue;

        std::filesystem::create_directories(folder);
        for (const FuzzedRecord& record : {leaf, tree})
        {
            Bytes bytes;
            Expect(bool(SerializeContainer(record, bytes)));
            std::ofstream file(folder / std::to_string(bytes.size()), std::ios::binary);
            file.write(reinterpret_cast<const char*>(bytes.data()), std::streamsize(bytes.size()));
        }
        break;
    }
    return 0;
}

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size)
{
    const platform::BytesView bytes(data, size);
    FuzzedRecord record, readAgain;
    Bytes written;
    if (DeserializeContainer(bytes, record) && SerializeContainer(record, written))
    {
        Expect(bool(DeserializeContainer(written, readAgain)));
        Expect(readAgain == record);
    }
    FuzzedOlderRecord older;
    static_cast<void>(bool(DeserializeContainer(bytes, older)));

    Bytes copy, copyOfCopy;
    std::string json;
    const bool isReadable = bool(CopyContainer(bytes, copy));
    Expect(bool(ShowContainer(bytes, json)) == isReadable);
    if (isReadable)
    {
        Expect(bool(CopyContainer(copy, copyOfCopy)));
        Expect(copyOfCopy == copy);
    }
    return 0;
}
