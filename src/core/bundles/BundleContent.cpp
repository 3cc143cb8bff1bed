#include "core/bundles/BundleContent.h"

#include "engine/Type.h"
#include "engine/draw/PictureHeader.h"
#include "engine/draw/Texture.h"
#include "persistence/records/Json.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>
#include <zip.h>

namespace core
{

namespace
{

/// What a phone's memory can take at once.
constexpr std::uint64_t LargestBundleSize = 256 << 20;

using Archive = std::unique_ptr<zip_t, decltype(&zip_discard)>;

Archive OpenArchive(platform::BytesView bytes)
{
    if (bytes.empty()) throw std::runtime_error("It is empty"); // to the library that is an archive

    zip_error_t error;
    zip_error_init(&error);
    zip_source_t* source = zip_source_buffer_create(bytes.data(), bytes.size(), 0, &error);
    Archive archive(source ? zip_open_from_source(source, ZIP_RDONLY, &error) : nullptr, zip_discard);
    const std::string reason = zip_error_strerror(&error);
    zip_error_fini(&error);
    if (archive) return archive;

    zip_source_free(source);
    throw std::runtime_error(reason);
}

/// Up to the end, where the checksum is compared.
std::string Unpack(zip_t* archive, zip_uint64_t index, std::uint64_t size)
{
    const std::unique_ptr<zip_file_t, decltype(&zip_fclose)> file(
        zip_fopen_index(archive, index, 0), zip_fclose);
    if (!file) throw std::runtime_error(zip_strerror(archive));

    // The length may be a lie: room is only made for what comes.
    constexpr std::uint64_t Block = 1 << 20;
    std::string content;
    for (std::uint64_t done = 0; done <= size; done = content.size())
    {
        content.resize(std::min(size + 1, done + Block));
        const auto count = zip_fread(file.get(), &content[done], content.size() - done);
        if (count < 0) throw std::runtime_error(zip_file_strerror(file.get()));
        content.resize(done + std::uint64_t(count));
        if (count == 0 && done == size) return content;
        if (count == 0) break;
    }
    throw std::runtime_error("Its length is wrong");
}

void AddFile(BundleContent& content, const std::filesystem::path& path, std::string bytes)
{
    const std::string ending = path.extension();
    const std::string name = std::filesystem::path(path).replace_extension();
    if (ending == ".png" || ending == ".jpg" || ending == ".webp")
    {
        auto& picture = content.Pictures[name];
        picture.File = std::make_shared<platform::Bytes>(bytes.begin(), bytes.end());
        picture.About.Name = path.stem();
    }
    else if (ending == ".ogg")
        content.Sounds[name] = std::make_shared<engine::AudioClip>(std::move(bytes));
    else if (ending == ".ttf" || ending == ".otf")
    {
        const auto face = engine::FontFace::OpenBytes(std::move(bytes));
        if (!face) throw std::runtime_error(fmt::format("{} is no font", path.string()));
        content.Fonts[name] = face;
    }
    else if (ending == ".txt" || ending == ".json")
        content.Texts[name] = std::move(bytes);
}

void AddValues(BundleContent& content, const std::string& text)
{
    persistence::CheckJsonRoom(text);
    const auto values = nlohmann::json::parse(text);
    const auto each = [&](const char* kind, auto&& take)
    {
        if (const auto found = values.find(kind); found != values.end())
            for (const auto& [name, value] : found->items())
                take(name, value);
    };
    each("colours", [&](const std::string& name, const nlohmann::json& value)
        { content.Colours[name] = engine::ParseColour(value.get_ref<const std::string&>()); });
    each("texts", [&](const std::string& name, const nlohmann::json& value)
        { content.Texts[name] = value.get<std::string>(); });
    each("numbers", [&](const std::string& name, const nlohmann::json& value)
        { content.Numbers[name] = value.get<double>(); });
    each("positions",
        [&](const std::string& name, const nlohmann::json& value) {
            content.Positions[name] = {value.at(0).get<float>(), value.at(1).get<float>()};
        });
    each("pictures",
        [&](const std::string& name, const nlohmann::json& value)
        {
            const auto picture = content.Pictures.find(name);
            if (picture == content.Pictures.end())
                throw std::runtime_error(fmt::format("There is no picture {}", name));
            engine::Sprite::Description& about = picture->second.About;
            about.PixelsPerUnit = value.value("pixelsPerUnit", 1.f);
            if (!(about.PixelsPerUnit > 0)) throw std::runtime_error(fmt::format("{} has no size", name));
            const auto border = value.value("border", std::array<float, 4>());
            about.Border = {border[0], border[1], border[2], border[3]};
        });
}

} // namespace

BundleContent BundleContent::Read(platform::BytesView bytes)
{
    const Archive archive = OpenArchive(bytes);
    BundleContent content;
    std::string values;
    std::uint64_t room = LargestBundleSize;
    const auto takeRoom = [&](std::uint64_t size)
    {
        if (size > room) throw std::runtime_error("It is too large");
        room -= size;
    };
    for (zip_int64_t i = 0; i < zip_get_num_entries(archive.get(), 0); ++i)
    {
        zip_stat_t about;
        if (zip_stat_index(archive.get(), zip_uint64_t(i), 0, &about) != 0)
            throw std::runtime_error(zip_strerror(archive.get()));
        const std::string path = about.name;
        if (path.ends_with('/')) continue;
        takeRoom(about.size);
        std::string file = Unpack(archive.get(), zip_uint64_t(i), about.size);
        if (path == "values.json")
            values = std::move(file);
        else
            AddFile(content, path, std::move(file));
    }
    for (const auto& [name, picture] : content.Pictures)
        if (const auto header = engine::PictureHeader::Read(*picture.File)) takeRoom(header->ByteCount());
    if (!values.empty()) AddValues(content, values);
    return content;
}

void BundleContent::UnpackPictures(const std::stop_token& stop)
{
    for (auto& [name, picture] : Pictures)
    {
        picture.Unpacked = engine::Texture::FromFile(picture.File);
        picture.Unpacked->LoadAhead(); // all side by side
    }
    for (auto& [name, picture] : Pictures)
    {
        if (stop.stop_requested()) return;
        picture.Unpacked->Load();
    }
}

} // namespace core
