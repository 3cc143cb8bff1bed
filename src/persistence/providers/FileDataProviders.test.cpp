/*
 * Puts the plain, compressed and encrypted providers through the same steps, then checks what
 * differs: file names, damaged content and the ban on writing among assets. A second case covers
 * single values as bytes without files.
 */
#include "persistence/providers/FileDataProviders.h"

#include "engine/Assets.h"
#include "engine/TestHost.h"
#include "platform/files/MemoryFiles.h"

namespace persistence
{

TEST_CASE("FileDataProviders: each kind of file reads back what it wrote")
{
    engine::TestHost host;
    const auto files = std::make_shared<platform::MemoryFiles>();
    platform::SetFiles(files);
    // Declared before the provider that refers to it, so it is destroyed after it.
    const AesCryptoProvider crypto("password");
    BinaryFileDataProvider plain("/plain");
    CompressedBinaryFileDataProvider compressed("/compressed");
    EncryptedFileDataProvider encrypted(crypto, "/encrypted", "dat");
    for (BinaryFileDataProvider* provider :
        std::initializer_list<BinaryFileDataProvider*>{&plain, &compressed, &encrypted})
    {
        const platform::Bytes bytes = {1, 2, 255};
        // A long value first, then a short one: leftovers of the 1000 bytes would show in the
        // reading below.
        provider->SetValue("bytes", platform::Bytes(1000, 7));
        provider->SetValue("bytes", bytes);
        CHECK(provider->GetValue("bytes", platform::Bytes()) == bytes);
        // The three providers write the same file in turn, each over the form of the one before,
        // and the encrypted form remains.
        provider->SetValueByFullPath("/elsewhere/number", 5);
        CHECK(provider->GetValueByFullPath("/elsewhere/number", 0) == 5);
        CHECK(provider->GetValue("none", 3) == 3);
        CHECK(provider->HasKey("bytes"));
        provider->Delete("bytes");
        CHECK_FALSE(provider->HasKey("bytes"));
        provider->SetValue("text", std::string("a"));
    }
    // Only "text" is left, with its ending. "bytes" was deleted, and the number lies outside the
    // folder.
    CHECK(files->List("/encrypted") == std::vector<std::string>{"text.dat"});
    encrypted.DeleteAll();
    CHECK(files->List("/encrypted").empty());
    // Three bytes are neither gzip nor a whole cipher block, so both readers must fall back to the
    // default.
    for (const char* damaged : {"/compressed/text", "/elsewhere/number"})
        REQUIRE_FALSE(files->Write(damaged, platform::Bytes{1, 2, 3}));
    CHECK(compressed.GetValue<std::string>("text", "default") == "default");
    CHECK(encrypted.GetValueByFullPath("/elsewhere/number", 3) == 3);

    // A folder below an asset folder is enough to make the provider read-only.
    const std::string assets = engine::AssetFolders().back() / "settings";
    EncryptedFileDataProvider(crypto, assets, "").SetValue("key", 1);
    CHECK(files->List(assets).empty());
    CHECK_THROWS_WITH(BinaryFileDataProvider(""), "prepath");
}

TEST_CASE("FileDataProviders: single values as bytes")
{
    const platform::Bytes bytes = {1, 2};
    CHECK(BinarySerializer::Serialize(bytes) == bytes);
    CHECK(BinarySerializer::Deserialize(bytes, platform::Bytes()) == bytes);
    // Texts are stored as their bare UTF-8 bytes, with no length or quotes.
    CHECK(BinarySerializer::Serialize(std::string("\u00FC")) == platform::Bytes{0xC3, 0xBC});
    const std::vector<std::int32_t> numbers = {1, -2};
    CHECK(BinarySerializer::Deserialize(BinarySerializer::Serialize(numbers), std::vector<std::int32_t>()) ==
          numbers);
    // Two bytes don't make a list of numbers, so the default comes back.
    CHECK(BinarySerializer::Deserialize(bytes, numbers) == numbers);
}

} // namespace persistence
