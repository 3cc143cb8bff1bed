#include "shell/Options.h"

#include "engine/Strings.h"
#include "localization/LocalizationFile.h"

#include <fmt/format.h>

#include <functional>
#include <stdexcept>
#include <string_view>

namespace shell
{

namespace
{

struct OptionForm
{
    std::string_view Name;
    std::string_view Value;
    std::string_view Meaning;
    std::function<void(Options&, const std::string&)> Take;
};

engine::Device OptionDevice(const std::string& name)
{
    if (name == "phone") return engine::Device::Phone();
    if (name == "tablet") return engine::Device::Tablet();
    throw std::invalid_argument(fmt::format("--device takes phone or tablet, not {}", name));
}

/// The game's own, as `--language` takes them.
std::vector<std::string> OptionLanguages()
{
    std::vector<std::string> codes;
    for (const auto& file : localization::LoadGameLanguages().Files)
        for (const auto& language : file.Languages)
            if (std::ranges::find(codes, language.Code) == codes.end()) codes.push_back(language.Code);
    return codes;
}

/// A country or a script may follow the code.
std::string OptionLanguage(const std::string& name)
{
    const auto codes = OptionLanguages();
    if (std::ranges::find(codes, name.substr(0, name.find_first_of("-_"))) != codes.end()) return name;
    throw std::invalid_argument(
        fmt::format("--language takes one of {}, not {}", fmt::join(codes, ", "), name));
}

std::uint64_t OptionNumber(const std::string& text)
{
    const auto number = engine::TryParseNumber<std::uint64_t>(text);
    if (!number) throw std::invalid_argument(fmt::format("--seed takes a number, not {}", text));
    return *number;
}

void AddConfig(Options& options, const std::string& pair)
{
    const std::size_t end = pair.find('=');
    if (end == 0 || end == pair.npos)
        throw std::invalid_argument(fmt::format("--config takes KEY=VALUE, not {}", pair));
    options.Config[pair.substr(0, end)] = pair.substr(end + 1);
}

const OptionForm OptionForms[] = {
    {"--device", "phone|tablet", "the device that is played on",
        [](Options& options, const std::string& value) { options.Device = OptionDevice(value); }},
    {"--landscape", "", "held sideways; a phone gets a wide window",
        [](Options& options, const std::string&) { options.IsLandscape = true; }},
    {"--language", "CODE", "that of the device:",
        [](Options& options, const std::string& value) { options.Language = OptionLanguage(value); }},
    {"--theme", "light|dark", "the colours",
        [](Options& options, const std::string& value) { options.Theme = value; }},
    {"--data", "DIR", "where everything is stored",
        [](Options& options, const std::string& value) { options.Data = value; }},
    {"--seed", "N", "the same dice and opponent every time",
        [](Options& options, const std::string& value) { options.Seed = OptionNumber(value); }},
    {"--ads", "", "with placeholders for advertisements",
        [](Options& options, const std::string&) { options.ShowsAds = true; }},
    {"--config", "KEY=VALUE", "a value of the remote configuration; can be repeated", AddConfig},
    {"--services", "URL", "the web services to talk to",
        [](Options& options, const std::string& value) { options.Services = value; }},
    {"--offline", "", "without web services",
        [](Options& options, const std::string&) { options.IsOffline = true; }},
    {"--skip-lessons", "", "for a player who has learned the game",
        [](Options& options, const std::string&) { options.SkipsLessons = true; }},
    {"--log-native", "", "writes every call of the phone's own modules",
        [](Options& options, const std::string&) { options.LogsNative = true; }},
    {"--scene", "NAME", "where to begin",
        [](Options& options, const std::string& value) { options.Scene = value; }},
    {"--headless", "", "without a display, on a time of its own",
        [](Options& options, const std::string&) { options.IsHeadless = true; }},
    {"--script", "FILE", "what a headless run does, a step a line",
        [](Options& options, const std::string& value) { options.Script = value; }},
    {"--check-templates", "", "names the faults in templates, and ends",
        [](Options& options, const std::string&) { options.ChecksTemplates = true; }},
    {"--help", "", "this list", [](Options& options, const std::string&) { options.AsksForHelp = true; }},
};

} // namespace

Options Options::From(std::span<const char* const> words)
{
    Options options;
    for (std::size_t i = 0; i < words.size(); ++i)
    {
        const std::string_view name = words[i];
        const auto form = std::ranges::find(OptionForms, name, &OptionForm::Name);
        if (form == std::end(OptionForms))
            throw std::invalid_argument(fmt::format("unknown option {}", name));

        std::string value;
        if (!form->Value.empty())
        {
            if (i + 1 == words.size())
                throw std::invalid_argument(fmt::format("{} takes {}", name, form->Value));
            value = words[++i];
        }
        form->Take(options, value);
    }
    return options;
}

std::string Options::Help()
{
    std::string help = "Options:\n";
    for (const OptionForm& form : OptionForms)
    {
        help += fmt::format("  {:<24}{}", fmt::format("{} {}", form.Name, form.Value), form.Meaning);
        if (form.Name == "--language") help += fmt::format(" {}", fmt::join(OptionLanguages(), ", "));
        help += '\n';
    }
    return help;
}

} // namespace shell
