/*
 * Turns a JSON file of texts for each language into a serialized container and compares the
 * languages with each other. All files are read before the first is checked, because the keys to
 * look for are gathered from all of them. A fault is printed and remembered while the work goes
 * on, so one run can show many. A language whose texts have faults is still written, but the exit
 * code is then 1.
 */
#include "localization/LocalizationData.h"
#include "persistence/records/Container.h"
#include "tools/WriteFile.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include <filesystem>
#include <fstream>
#include <set>

namespace
{

using Texts = std::map<std::string, std::string>;

// The parser would quietly let one of two equal keys win, so the callback stops at the second. A
// value that isn't a string throws when the result is converted to Texts.
Texts ReadTexts(const std::filesystem::path& path)
{
    std::set<std::string> keys;
    const auto refuseTwins = [&](int, nlohmann::json::parse_event_t event, nlohmann::json& parsed)
    {
        if (event == nlohmann::json::parse_event_t::key && !keys.insert(parsed).second)
            throw std::runtime_error(fmt::format("the key {} is there twice", parsed.get<std::string>()));
        return true;
    };
    std::ifstream file(path);
    if (!file) throw std::runtime_error("it can't be read");
    return nlohmann::json::parse(file, refuseTwins);
}

/// What a program or a picture puts in: "{0}", "<b>".
std::multiset<std::string> PlacesOf(const std::string& text)
{
    std::multiset<std::string> places;
    // Without a closing sign npos + 1 is 0, the length wraps to a huge number and the rest of the
    // text counts as the place. Order doesn't matter but number does: "{0} of {1}" matches "{1}:
    // {0}", not "{0}".
    for (std::size_t begin = 0; (begin = text.find_first_of("{<", begin)) != text.npos; ++begin)
        places.insert(text.substr(begin, text.find_first_of("}>", begin) + 1 - begin));
    return places;
}

/// What a language lacks, or has in a form that nobody could fill in.
std::vector<std::string> FindFaults(const Texts& texts, const Texts& all)
{
    std::vector<std::string> faults;
    // `all` has the keys of every language that could be read, so a language can lack keys but
    // never have one too many.
    for (const auto& [key, other] : all)
    {
        const auto text = texts.find(key);
        if (text == texts.end())
            faults.push_back(fmt::format("{} is missing", key));
        else if (PlacesOf(text->second) != PlacesOf(other))
            faults.push_back(fmt::format("{} differs from other languages in what is to be filled in", key));
    }
    return faults;
}

void Write(const std::filesystem::path& path, const Texts& texts)
{
    localization::LocalizationData data;
    for (const auto& [key, text] : texts)
        data.LocalizationList.push_back({key, text});
    platform::Bytes bytes;
    if (const auto made = persistence::SerializeContainer(data, bytes); !made)
        throw std::runtime_error(made.Error());
    tools::WriteFile(path, bytes);
}

} // namespace

/// Texts are written as `{"key": "text"}`, a file for each language. All have the same keys.
int main(int count, char** arguments)
{
    if (count < 3)
    {
        fmt::print(stderr, "usage: texts FOLDER LANGUAGE.json...\n");
        return 2;
    }
    const std::filesystem::path folder = arguments[1];
    std::map<std::filesystem::path, Texts> languages;
    Texts all;
    bool isGood = true;
    const auto report = [&](const std::filesystem::path& path, std::string_view fault)
    {
        fmt::print(stderr, "{}: error: {}\n", path.string(), fault);
        isGood = false;
    };
    for (const std::filesystem::path path : std::span(arguments + 2, arguments + count))
        try
        {
            // The right side runs first: if reading throws, the language gets no entry, and isn't
            // reported again for each key it lacks.
            languages[path] = ReadTexts(path);
            // insert keeps a text that is already there, so the first file named that has a key
            // sets the places which the others are compared with.
            all.insert(languages[path].begin(), languages[path].end());
        }
        catch (const std::exception& error)
        {
            report(path, error.what());
        }
    std::filesystem::create_directories(folder);
    for (const auto& [path, texts] : languages)
    {
        for (const std::string& fault : FindFaults(texts, all))
            report(path, fault);
        try
        {
            // "texts/de.json" becomes "de.bytes" in the folder.
            Write(folder / path.stem().concat(".bytes"), texts);
        }
        catch (const std::exception& error)
        {
            report(path, error.what());
        }
    }
    return isGood ? 0 : 1;
}
