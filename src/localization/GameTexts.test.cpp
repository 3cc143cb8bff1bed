#include "localization/GameTexts.h"

#include "engine/Assets.h"
#include "engine/TestHost.h"

#include <regex>
#include <set>

namespace localization
{

namespace
{

/// What stands in quotes in what the pattern's group finds.
void CollectKeys(const std::string& text, const std::regex& pattern, std::set<std::string>& keys)
{
    static const std::regex quoted("\"([^\"]*)\"");
    for (std::sregex_iterator found(text.begin(), text.end(), pattern), end; found != end; ++found)
    {
        const std::string part = (*found)[1];
        for (std::sregex_iterator key(part.begin(), part.end(), quoted); key != end; ++key)
            keys.insert((*key)[1]);
    }
}

} // namespace

TEST_CASE("GameTexts: every key that screens use has a text")
{
    engine::TestHost host;
    const auto texts = MakeGameTexts({{"en"}});
    std::set<std::string> keys;
    for (const std::string& name : engine::ListAssets("templates", ".xml"))
        CollectKeys(
            engine::ReadAsset(name), std::regex("<LocalizedSdfTextField[^>]* Key=(\"[^\"]+\")"), keys);
    const std::size_t inTemplates = keys.size();
    CHECK(inTemplates > 0);
    const std::filesystem::path sources = engine::AssetFolders().back().parent_path() / "src";
    for (const auto& entry : std::filesystem::recursive_directory_iterator(sources))
    {
        const std::string name = entry.path().filename();
        if (!name.ends_with(".cpp") || name.ends_with(".test.cpp")) continue;

        for (const char* pattern : {"(?:localization::TextOf|SetKey|GetValueByKey)\\(([^;]*)\\);",
                 "(?:TitleKey|TextKey) = (\"[^\"]+\")[,;}]", "Button[12]Data = [^\"]*(\"[^\"{]+\"),"})
            CollectKeys(engine::ReadFile(entry.path()), std::regex(pattern), keys);
    }
    CHECK(keys.size() > inTemplates);
    for (const std::string& key : keys)
    {
        CAPTURE(key);
        CHECK(texts->Provider().TryGetValue(key));
    }
}

} // namespace localization
