#include "engine/Assets.h"
#include "game/GameConfigManager.h"
#include "persistence/records/Container.h"
#include "persistence/records/Json.h"
#include "tools/WriteFile.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

namespace
{

template <class T>
platform::Bytes StoredForm(const std::string& json)
{
    T record;
    platform::Bytes bytes;
    auto outcome = persistence::FromJson(json, record);
    if (outcome) outcome = persistence::SerializeContainer(record, bytes);
    if (!outcome) throw std::runtime_error(outcome.Error());
    return bytes;
}

struct RecordType
{
    std::string_view Name;
    platform::Bytes (*ToStoredForm)(const std::string& json);
};

/// All that a service sends as a file. A new type is a new row.
constexpr RecordType RecordTypes[] = {
    {"GameConfig", StoredForm<game::GameConfig>},
};

platform::Bytes Convert(const std::string& text)
{
    const auto json = nlohmann::ordered_json::parse(text);
    if (!json.is_object() || json.size() != 1) throw std::runtime_error("it holds one record, by its name");

    const std::string name = json.begin().key();
    const auto type = std::ranges::find(RecordTypes, name, &RecordType::Name);
    if (type == std::end(RecordTypes)) throw std::runtime_error(fmt::format("{} is no such record", name));
    return type->ToStoredForm(json.begin().value().dump());
}

} // namespace

/// Gives records that are written as JSON the form in which the services send them.
int main(int count, char** words)
{
    if (count != 3)
    {
        fmt::print(stderr, "records FOLDER OUT\n");
        return 2;
    }
    const std::filesystem::path folder = words[1], out = words[2];
    std::filesystem::path path;
    try
    {
        for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
        {
            path = entry.path();
            if (!entry.is_regular_file()) continue;
            const auto target = (out / path.lexically_relative(folder)).replace_extension();
            std::filesystem::create_directories(target.parent_path());
            tools::WriteFile(target, Convert(engine::ReadFile(path)));
        }
        return 0;
    }
    catch (const std::exception& error)
    {
        fmt::print(stderr, "{}: {}\n", path.string(), error.what());
        return 1;
    }
}
