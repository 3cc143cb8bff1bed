#include "engine/text/FontLibrary.h"

#include "engine/Assets.h"
#include "engine/Log.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include <algorithm>
#include <filesystem>
#include <ranges>
#include <stdexcept>

namespace engine
{

namespace
{

std::shared_ptr<const FontFace> OpenInstalled(const nlohmann::json& folders, const nlohmann::json& face)
{
    const std::string file = face.at("file");
    for (const std::string folder : folders)
        if (auto opened = FontFace::Open(std::filesystem::path(folder) / file, face.value("index", 0)))
            return opened;
    LogWarning(fmt::format("The font {} is not installed", file));
    return nullptr;
}

} // namespace

FontLibrary::FontLibrary() : FontLibrary(ReadAsset("settings/fonts.json")) {}

FontLibrary::FontLibrary(std::string_view settings)
{
    const nlohmann::json read = nlohmann::json::parse(settings);
    std::map<std::string, Face> faces;
    for (const auto& [name, face] : read.at("faces").items())
        if (auto opened = OpenInstalled(read.at("folders"), face))
            faces[name] = {std::move(opened), face.value("languages", std::vector<std::string>()),
                face.value("pitch", FontList().Pitch), face.value("middle", FontList().Middle)};

    for (const auto& [use, names] : read.at("lists").items())
    {
        std::vector<Face>& list = m_lists[use];
        for (const std::string name : names)
            // What is not installed is left out: the next face of the list serves for it.
            if (const auto face = faces.find(name); face != faces.end()) list.push_back(face->second);
    }
}

FontList FontLibrary::Find(std::string_view use, std::string_view language) const
{
    const auto found = m_lists.find(use);
    if (found == m_lists.end())
        throw std::invalid_argument(fmt::format("There are no fonts for \"{}\"", use));

    std::vector<Face> faces = found->second;
    std::ranges::stable_partition(faces, [&](const Face& face)
        { return std::ranges::find(face.Languages, language) != face.Languages.end(); });
    FontList list;
    for (const Face& face : faces)
        list.Faces.push_back(face.Opened);
    if (!faces.empty())
    {
        list.Pitch = faces.front().Pitch;
        list.Middle = faces.front().Middle;
    }
    return list;
}

std::vector<std::string> FontLibrary::Uses() const
{
    const auto uses = std::views::keys(m_lists);
    return {uses.begin(), uses.end()};
}

} // namespace engine
