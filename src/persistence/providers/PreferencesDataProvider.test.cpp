/*
 * Checks which text each type of value leaves in the preferences and what reading makes of it,
 * first plain and then encrypted. The stored texts are taken from `Preferences::Current()`, past
 * the provider, so a change of format fails here even if the provider could still read its own
 * output.
 */
#include "persistence/providers/PreferencesDataProvider.h"

#include "engine/TestHost.h"
#include "persistence/crypto/CryptoProvider.h"
#include "platform/Application.h"
#include "platform/Preferences.h"
#include "platform/files/MemoryFiles.h"

namespace persistence
{

namespace
{

enum class PreferredSide
{
    Left,
    Right,
};

struct PreferredTable
{
    std::int32_t Points = 5;
    std::vector<std::string> Names;

    bool operator==(const PreferredTable&) const = default;

    using Fields = std::tuple<Member<&PreferredTable::Points>, Member<&PreferredTable::Names>>;
};

// The member is made before the constructor's body runs, so the test host stands when the files
// and the folder are set.
struct PreferencesTestHost
{
    PreferencesTestHost()
    {
        platform::SetFiles(std::make_shared<platform::MemoryFiles>());
        platform::Application::Current().SetDataFolder("/data");
    }

    engine::TestHost Host;
};

} // namespace

TEST_CASE("PreferencesDataProvider: how values are kept")
{
    PreferencesTestHost host;
    PreferencesDataProvider provider;
    const auto stored = [](const std::string& key) { return platform::Preferences::Current().GetText(key); };
    const PreferredTable table{7, {"a", "b"}};
    provider.SetValue("flag", true);
    // Needs more than 32 bits, which the reading as `std::int32_t` below relies on.
    provider.SetValue("long", std::int64_t(-5'000'000'000));
    provider.SetValue("float", 0.5f);
    provider.SetValue("text", "J\u00FCrg");
    provider.SetValue("side", PreferredSide::Right);
    provider.SetValue("table", table);
    provider.SetValue("none", std::optional<PreferredTable>());
    provider.SetValue("empty", std::string());
    CHECK(stored("flag") == "True");
    CHECK(stored("long") == "-5000000000");
    CHECK(stored("float") == "0.5");
    CHECK(stored("text") == "J\u00FCrg");
    // An enumeration is no text and no flag, so it goes through JSON, as its number.
    CHECK(stored("side") == "1");
    CHECK(stored("table") == R"({"Points":7,"Names":["a","b"]})");
    CHECK(stored("none") == "null");

    CHECK(provider.GetValue("flag", false));
    CHECK(provider.GetValue<std::int64_t>("long", 0) == -5'000'000'000);
    CHECK(provider.GetValue("float", 0.0f) == 0.5f);
    CHECK(provider.GetValue<std::string>("text", "") == "J\u00FCrg");
    CHECK(provider.GetValue("side", PreferredSide::Left) == PreferredSide::Right);
    CHECK(provider.GetValue("table", PreferredTable()) == table);
    // The stored "null" is a value and not an empty text, so the absent table comes back instead
    // of the default.
    CHECK_FALSE(provider.GetValue("none", std::optional(table)));
    // An empty text counts as there for `HasKey` but as absent for `GetValue`.
    CHECK(provider.HasKey("empty"));
    CHECK(provider.GetValue<std::string>("empty", "default") == "default");
    CHECK(provider.GetValue("never", 3) == 3);

    CHECK(provider.GetValue<std::int32_t>("long", 3) == 3); // out of its range
    CHECK(provider.GetValue("text", 3) == 3);
    CHECK(provider.GetValue("text", table) == table);
    // Flags are written as "True", yet small letters and spaces around them are read too. The
    // default is false, so true can only come from the text.
    platform::Preferences::Current().SetText("flag", " true ");
    CHECK(provider.GetValue("flag", false));

    provider.Delete("flag");
    CHECK_FALSE(provider.HasKey("flag"));
}

TEST_CASE("PreferencesDataProvider: encrypted entries stand among the others and can't be read there")
{
    PreferencesTestHost host;
    const AesCryptoProvider crypto("password");
    EncryptedPrefsDataProvider encrypted(crypto);
    PreferencesDataProvider plain;
    encrypted.SetValue("key", std::string("value"));
    encrypted.SetValue("empty", std::string());
    CHECK(encrypted.GetValue<std::string>("key", "") == "value");
    CHECK(encrypted.GetValue<std::string>("empty", "default") == "default");
    CHECK(encrypted.HasKey("empty"));
    // The plain provider looks under "key" itself, while the entry lies under the encrypted key.
    CHECK_FALSE(plain.HasKey("key"));

    // Hits the provider's own entry, as the key encrypts to the same text here.
    platform::Preferences::Current().SetText(crypto.GetEncryptedString("key"), "damaged");
    CHECK(encrypted.GetValue<std::string>("key", "default") == "default");
    encrypted.Delete("key");
    CHECK_FALSE(encrypted.HasKey("key"));
    // The preferences are shared, so the plain provider clears the encrypted entries as well.
    plain.DeleteAll();
    CHECK_FALSE(encrypted.HasKey("empty"));
}

} // namespace persistence
