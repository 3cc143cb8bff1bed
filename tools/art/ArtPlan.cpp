#include "ArtPlan.h"

#include "SourceFile.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <optional>

namespace art
{

namespace
{

using Json = nlohmann::ordered_json;

struct Svg
{
    std::filesystem::path File;
    std::string Name;
    float Width;
    float Height;
    std::size_t Checksum;
};

float ReadMeasure(const SourceFile& file, std::size_t tag, std::string_view name)
{
    const std::string attribute = fmt::format(" {}=\"", name);
    const std::size_t found = file.Text().find(attribute, tag);
    const bool isInTag = found < file.Text().find('>', tag);
    const float measure = isInTag ? std::strtof(&file.Text()[found + attribute.size()], nullptr) : 0;
    if (measure <= 0) file.Fail(tag, fmt::format("the <svg> tag gives no {}", name));
    return measure;
}

std::vector<Svg> ListSvgs(const std::filesystem::path& folder)
{
    std::vector<Svg> found;
    for (const auto& entry : std::filesystem::directory_iterator(folder))
    {
        if (entry.path().extension() != ".svg") continue;

        const SourceFile file(entry.path());
        const std::size_t tag = file.Text().find("<svg");
        if (tag == std::string::npos) file.Fail(0, "there is no <svg> tag");
        found.push_back({entry.path(), entry.path().stem().string(), ReadMeasure(file, tag, "width"),
            ReadMeasure(file, tag, "height"), std::hash<std::string>()(file.Text())});
    }
    std::ranges::sort(found, {}, &Svg::Name);
    return found;
}

/// Values for names, given by patterns: a whole name, or the beginning of some and '*'.
class Rules
{
public:
    void Add(std::string pattern, int value) { m_rules.emplace_back(std::move(pattern), value); }

    std::optional<int> For(std::string_view name) const
    {
        const std::pair<std::string, int>* best = nullptr;
        for (const auto& rule : m_rules)
            if (Fits(rule.first, name) && (!best || rule.first.size() > best->first.size())) best = &rule;
        return best ? std::optional(best->second) : std::nullopt;
    }

    void Check(const SourceFile& file, const std::vector<Svg>& svgs) const
    {
        for (const auto& [pattern, value] : m_rules)
            if (std::ranges::none_of(svgs, [&](const Svg& svg) { return Fits(pattern, svg.Name); }))
                file.FailAt(pattern, fmt::format("there is no picture {}", pattern));
    }

private:
    static bool Fits(std::string_view pattern, std::string_view name)
    {
        if (!pattern.ends_with('*')) return pattern == name;
        return name.starts_with(pattern.substr(0, pattern.size() - 1));
    }

    std::vector<std::pair<std::string, int>> m_rules;
};

Drawing PlanDrawing(const Svg& svg, const engine::Border& border, int scale)
{
    Drawing drawing{svg.File, {.Name = svg.Name, .Border = border}};
    drawing.Width = int(std::lround(svg.Width * float(scale)));
    drawing.Height = int(std::lround(svg.Height * float(scale)));
    drawing.Picture.PixelsPerUnit = float(drawing.Width) / svg.Width;
    drawing.Key = fmt::format("{}-{:x}-{}x{}", svg.Name, svg.Checksum, drawing.Width, drawing.Height);
    return drawing;
}

} // namespace

std::vector<DevicePlan> ReadPlan(const std::filesystem::path& folder)
{
    const std::vector<Svg> svgs = ListSvgs(folder);
    const SourceFile pagesFile(folder / "pages.json"), bordersFile(folder / "nine_slices.json");
    const Json settings = pagesFile.ReadJson(), borders = bordersFile.ReadJson();

    Rules pageOf, borderOf;
    std::vector<std::string> pageNames;
    for (const auto& [name, patterns] : settings.at("pages").items())
    {
        for (const std::string pattern : patterns)
            pageOf.Add(pattern, int(pageNames.size()));
        pageNames.push_back(name);
    }
    pageOf.Check(pagesFile, svgs);
    for (const auto& [name, border] : borders.items())
        borderOf.Add(name, 0);
    borderOf.Check(bordersFile, svgs);

    std::vector<DevicePlan> devices;
    for (const auto& [device, its] : settings.at("devices").items())
    {
        Rules left, scales;
        for (const std::string pattern : its.at("without"))
            left.Add(pattern, 0);
        left.Check(pagesFile, svgs);
        for (const auto& [pattern, scale] : its.at("scales").items())
            scales.Add(pattern, scale);
        scales.Check(pagesFile, svgs);

        DevicePlan& plan = devices.emplace_back(DevicePlan{device, {}});
        for (const std::string& name : pageNames)
            plan.Pages.push_back({name, {}});
        for (const Svg& svg : svgs)
        {
            if (left.For(svg.Name)) continue;

            const auto page = pageOf.For(svg.Name), scale = scales.For(svg.Name);
            if (!page) pagesFile.FailAt("pages", fmt::format("{} is on no page", svg.Name));
            if (!scale) pagesFile.FailAt("scales", fmt::format("{} has no scale", svg.Name));
            const auto border = borders.value(svg.Name, std::array<float, 4>());
            plan.Pages[std::size_t(*page)].Drawings.push_back(
                PlanDrawing(svg, {border[0], border[1], border[2], border[3]}, *scale));
        }
    }
    return devices;
}

} // namespace art
