/*
 * Turns a folder of SVG files and two JSON files into a plan: for each device, its pages and the
 * drawings on them in pixels. ReadPlan makes a Planner, which lists the pictures and gives them
 * their borders first; Plan then matches picture names against patterns to find scale and page.
 * Faults in the settings are thrown through SourceFile, so that they name file and line.
 */
#include "ArtPlan.h"

#include "SourceFile.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

namespace art
{

namespace
{

using Json = nlohmann::ordered_json;

// The blank before the name keeps "stroke-width" from passing for "width". An attribute that isn't
// found gives npos, which is never less than the place of '>', so it counts as missing. strtof
// stops at the first character that is no part of a number: "24px" gives 24, and text without a
// number gives 0, which fails.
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
        if (entry.path().extension() == ".svg") found.push_back(Svg::Read(entry.path()));
    // A directory is listed in no fixed order; sorting gives the same plan everywhere.
    std::ranges::sort(found, {}, &Svg::Name);
    return found;
}

// Pictures that aren't mentioned keep the empty border from Svg::Read.
void ReadBorders(const SourceFile& file, std::vector<Svg>& svgs)
{
    const Json borders = file.ReadJson();
    for (const auto& [name, border] : borders.items())
    {
        const auto svg = std::ranges::find(svgs, name, &Svg::Name);
        if (svg == svgs.end()) file.FailAt(name, fmt::format("there is no picture {}", name));
        if (border.size() != 4 || !std::ranges::all_of(border, &Json::is_number))
            file.FailAt(name, "a border is four numbers: left, top, right, bottom");
        svg->Border = {border[0], border[1], border[2], border[3]};
    }
}

/// What a settings file says about names by patterns: a whole name, or the beginning of some and '*'.
struct Rule
{
    std::string Pattern;
    int Value;

    // "icon_*" fits "icon_play", a lone "*" fits all names, and without '*' the names must be
    // equal.
    bool Fits(std::string_view name) const
    {
        if (!Pattern.ends_with('*')) return Pattern == name;
        return name.starts_with(std::string_view(Pattern).substr(0, Pattern.size() - 1));
    }
};

/// Reads `pages.json`.
class Planner
{
public:
    explicit Planner(const std::filesystem::path& folder)
        : m_file(folder / "pages.json"), m_svgs(ListSvgs(folder))
    {
        ReadBorders(SourceFile(folder / "nine_slices.json"), m_svgs);
    }

    std::vector<DevicePlan> Plan() const
    {
        const Json settings = m_file.ReadJson();
        std::vector<PagePlan> pages;
        std::vector<Rule> pageRules;
        for (const auto& [name, patterns] : Part(settings, "pages").items())
        {
            // The page isn't in the list yet, so the size is the index it is about to get, and the
            // rule's Value leads back to it.
            for (const auto& pattern : patterns)
                pageRules.push_back(MakeRule(pattern, int(pages.size())));
            pages.push_back({name, {}});
        }
        std::vector<DevicePlan> devices;
        for (const auto& [name, device] : Part(settings, "devices").items())
        {
            // Each device starts with a copy of all the still empty pages, so the indices in
            // pageRules hold for every device, and a page without drawings stays in the plan.
            DevicePlan& plan = devices.emplace_back(DevicePlan{name, pages});
            std::vector<Rule> scales;
            for (const auto& [pattern, scale] : Part(device, "scales").items())
                scales.push_back(MakeRule(pattern, scale));
            // Every picture needs a scale pattern that fits, or ValueFor throws. A scale of 0
            // leaves the picture out for this device, and its page is then not even looked up.
            for (const Svg& svg : m_svgs)
                if (const int scale = ValueFor(svg.Name, scales, "scales"))
                    plan.Pages[std::size_t(ValueFor(svg.Name, pageRules, "pages"))].Drawings.push_back(
                        svg.AtScale(float(scale)));
        }
        return devices;
    }

private:
    // The check must come first, as [] on a constant Json requires that the key exists. The result
    // refers into whole, which has to outlive it.
    const Json& Part(const Json& whole, const std::string& name) const
    {
        if (!whole.contains(name)) m_file.Fail(0, fmt::format("\"{}\" is missing", name));
        return whole[name];
    }

    Rule MakeRule(const std::string& pattern, const Json& value) const
    {
        if (!value.is_number_integer()) m_file.FailAt(pattern, "a whole number is needed");
        const Rule rule{pattern, value};
        // A pattern that fits no picture is taken for a mistake, such as a misspelt name.
        if (std::ranges::none_of(m_svgs, [&](const Svg& svg) { return rule.Fits(svg.Name); }))
            m_file.FailAt(pattern, fmt::format("there is no picture {}", pattern));
        return rule;
    }

    // For "icon_play", "icon_play" (9 characters) wins over "icon_*" (6). Of equally long patterns
    // the first one stays. FailAt always throws, so best isn't null at the end.
    int ValueFor(std::string_view name, const std::vector<Rule>& rules, std::string_view part) const
    {
        const Rule* best = nullptr;
        for (const Rule& rule : rules)
            if (rule.Fits(name) && (!best || rule.Pattern.size() > best->Pattern.size())) best = &rule;
        if (!best) m_file.FailAt(part, fmt::format("no pattern fits {}", name));
        return best->Value;
    }

    SourceFile m_file;
    std::vector<Svg> m_svgs;
};

} // namespace

Svg Svg::Read(const std::filesystem::path& path)
{
    const SourceFile file(path);
    const std::size_t tag = file.Text().find("<svg");
    if (tag == std::string::npos) file.Fail(0, "there is no <svg> tag");
    return {path, path.stem().string(), ReadMeasure(file, tag, "width"), ReadMeasure(file, tag, "height"),
        std::hash<std::string>()(file.Text()), {}};
}

Drawing Svg::AtScale(float scale) const
{
    Drawing drawing{File, {.Name = Name, .Border = Border}};
    drawing.Width = int(std::lround(Width * scale));
    drawing.Height = int(std::lround(Height * scale));
    drawing.Picture.PixelsPerUnit = float(drawing.Width) / Width;
    drawing.Key = fmt::format("{}-{:x}-{}x{}", Name, Checksum, drawing.Width, drawing.Height);
    return drawing;
}

std::vector<DevicePlan> ReadPlan(const std::filesystem::path& folder)
{
    return Planner(folder).Plan();
}

} // namespace art
