#include "Package.h"

#include "core/bundles/BundleContent.h"
#include "core/bundles/PackBundle.h"
#include "engine/Assets.h"
#include "net/qpx/PackQpx.h"
#include "persistence/records/Json.h"
#include "platform/files/MemoryFiles.h"
#include "tools/RemoveOthers.h"
#include "tools/art/Rasteriser.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

namespace packages
{

namespace
{

using Json = nlohmann::ordered_json;

constexpr const char* ValuesFile = "values.json";
constexpr float UsualScale = 2; // pixels a unit

void DrawSvgs(const std::vector<std::pair<std::string, art::Svg>>& svgs, const std::filesystem::path& cache,
    Package& package)
{
    auto& text = package.Files[ValuesFile];
    Json values = text.empty() ? Json::object() : Json::parse(text);
    std::vector<art::Drawing> drawings;
    std::set<std::string> drawn;
    for (const auto& [name, svg] : svgs)
    {
        auto& scale = values["pictures"][name]["pixelsPerUnit"];
        if (scale.is_null()) scale = UsualScale;
        drawings.push_back(svg.AtScale(scale.get<float>()));
        drawn.insert(drawings.back().Key + ".webp");
    }
    text = values.dump();

    const auto files = art::Rasteriser(cache).DrawFiles(drawings);
    for (std::size_t i = 0; i < files.size(); ++i)
        package.Files[svgs[i].first + ".webp"] = engine::ReadFile(files[i]);
    tools::RemoveOthers(cache, drawn);
}

/// All files, by their paths without endings.
void ListAll(const Package& package, net::QpxContentData& content)
{
    std::map<std::string, int> folders;
    for (const auto& [path, file] : package.Files)
    {
        const std::filesystem::path place = path;
        ++folders[place.parent_path()];
        content.resources.push_back({std::filesystem::path(place).replace_extension(), "/" + path});
    }
    for (const auto& [folder, count] : folders)
        content.categories.push_back({folder, count});
}

std::string PackAsQpx(Package package)
{
    net::QpxContentData content;
    const auto list = package.Files.extract(std::string(net::QpxContentData::ContentFile));
    if (const auto read = persistence::FromJson(list.mapped(), content); !read)
        throw std::runtime_error(fmt::format("{}: {}", list.key(), read.Error()));
    package.Files.erase(ValuesFile);
    if (content.resources.empty()) ListAll(package, content);

    platform::MemoryFiles files;
    for (const auto& [path, file] : package.Files)
    {
        const auto place = std::filesystem::path("/") / path;
        MakeFolders(files, place.parent_path());
        files.Write(place, {reinterpret_cast<const std::uint8_t*>(file.data()), file.size()});
    }
    platform::Bytes bytes;
    if (const auto packed = net::PackQpx(files, "/", content, bytes); !packed)
        throw std::runtime_error(packed.Error());
    return {bytes.begin(), bytes.end()};
}

} // namespace

Package Package::Read(const std::filesystem::path& folder, const std::filesystem::path& cache)
{
    Package package{folder.filename(), {}, cache};
    std::vector<std::pair<std::string, art::Svg>> svgs;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
    {
        if (!entry.is_regular_file()) continue;
        const auto path = entry.path().lexically_relative(folder);
        if (path.extension() == ".svg")
            svgs.emplace_back(std::filesystem::path(path).replace_extension(), art::Svg::Read(entry.path()));
        else
            package.Files[path] = engine::ReadFile(entry.path());
    }
    if (!svgs.empty()) DrawSvgs(svgs, cache, package);
    return package;
}

const std::string& Package::File(const std::string& path) const
{
    const auto found = Files.find(path);
    if (found == Files.end()) throw std::runtime_error(fmt::format("{} is missing", path));
    return found->second;
}

bool Package::IsQpx() const
{
    return Files.contains(std::string(net::QpxContentData::ContentFile));
}

std::string Package::Pack() const
{
    if (IsQpx()) return PackAsQpx(*this);

    const platform::Bytes bytes = core::PackBundle(Files);
    core::BundleContent::Read(bytes); // throws where the game would find it damaged
    return {bytes.begin(), bytes.end()};
}

} // namespace packages
