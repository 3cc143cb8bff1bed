#include "core/bundles/PackBundle.h"
#include "engine/Assets.h"
#include "engine/Clock.h"
#include "persistence/crypto/CrcCalculator.h"
#include "services/GivenAwards.h"
#include "tools/RemoveOthers.h"
#include "tools/WriteFile.h"
#include "tools/art/Rasteriser.h"

#include <nlohmann/json.hpp>

#include <cstdio>

namespace
{

struct Kind
{
    const char* Name;
    int Height; // in pixels
};
constexpr Kind Kinds[] = {{"thumbnail", 300}, {"full_screen", 1000}};

/// Each picture as the awards' mirrors serve it, and a list with their checksums.
void MakePictures(const std::filesystem::path& source, const std::filesystem::path& target,
    const std::filesystem::path& cache)
{
    nlohmann::ordered_json list;
    std::set<std::string> made{"pictures.json"}, drawn;
    std::set<std::filesystem::path> sources;
    for (const auto& entry : std::filesystem::directory_iterator(source))
        if (entry.path().extension() == ".svg") sources.insert(entry.path());
    for (const std::filesystem::path& path : sources)
    {
        const art::Svg svg = art::Svg::Read(path);
        for (const Kind& kind : Kinds)
        {
            const art::Drawing drawing = svg.AtScale(float(kind.Height) / svg.Height);
            const auto file = art::Rasteriser(cache).DrawFiles({drawing}).front();
            drawn.insert(file.filename());
            const platform::Bytes bundle = core::PackBundle({{svg.Name + ".webp", engine::ReadFile(file)}});
            const std::string name = fmt::format("{}_{}.bundle", svg.Name, kind.Name);
            tools::WriteFile(target / name, bundle);
            made.insert(name);
            list[svg.Name].push_back(persistence::CrcCalculator::GetCrc(bundle));
        }
    }
    const auto titles = nlohmann::json::parse(engine::ReadFile(source / "titles.json"));
    for (const services::GivenAward& award : services::AwardsAround(engine::VirtualClock::DefaultStart))
    {
        if (!list.contains(award.Picture))
            throw std::runtime_error(fmt::format(
                "{} lacks {}.svg, which services/GivenAwards.cpp gives", source.string(), award.Picture));
        if (const std::string key = award.TitleKey(); !key.empty() && !titles.contains(key))
            throw std::runtime_error(
                fmt::format("titles.json lacks \"{}\", what {} is called", key, award.Picture));
    }
    tools::WriteFile(target / "pictures.json", list.dump(4));
    tools::RemoveOthers(target, made);
    tools::RemoveOthers(cache, drawn);
}

} // namespace

int main(int count, char** words)
{
    if (count != 4)
    {
        fmt::print(stderr, "award_pictures FOLDER TARGET CACHE\n");
        return 2;
    }
    try
    {
        MakePictures(words[1], words[2], words[3]);
        return 0;
    }
    catch (const std::exception& error)
    {
        fmt::print(stderr, "{}\n", error.what());
        return 1;
    }
}
