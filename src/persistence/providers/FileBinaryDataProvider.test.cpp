/*
 * Runs the provider on files in memory: where keys lead, the cycle of saving, reading and
 * removing, and the keys it must refuse. Refused keys fail quietly in the methods for data and
 * throw only where the path itself is asked for.
 */
#include "persistence/providers/FileBinaryDataProvider.h"

#include "engine/TestHost.h"
#include "platform/Application.h"
#include "platform/files/MemoryFiles.h"

namespace persistence
{

TEST_CASE("FileBinaryDataProvider: a file for each key, all of them below the folder")
{
    engine::TestHost host;
    // Files and data folder are set before the provider is built, since its constructor reads
    // both.
    platform::SetFiles(std::make_shared<platform::MemoryFiles>());
    platform::Application::Current().SetDataFolder("/data");
    FileBinaryDataProvider provider(FileDataType::GameSave, "Vavivodiza");
    CHECK(provider.GetSaveKey("") == "/data/files/save/Vavivodiza");
    CHECK(FileBinaryDataProvider(FileDataType::OpsContent, "").GetSaveKey("a") ==
          "/data/VellmontData/resources/ops/a");

    const platform::Bytes data = {1, 2};
    CHECK_FALSE(provider.GetData("Vavivodiza.GameSettings"));
    // A plain name, a file in folders that don't exist yet, and a path that goes up but stays
    // inside.
    for (const std::string key : {"Vavivodiza.GameSettings", "sub/folder/file", "sub/../other"})
    {
        CAPTURE(key);
        CHECK(provider.SaveData(key, data));
        CHECK(provider.GetData(key) == data);
        // Saving no bytes leaves an empty file, which reads as empty and not as none.
        CHECK(provider.SaveData(key, {}));
        CHECK(provider.GetData(key) == platform::Bytes());
        CHECK(provider.RemoveData(key));
        CHECK(provider.RemoveData(key));
        CHECK_FALSE(provider.GetData(key));
    }
    // The loop removed the file below it, but the folder stayed.
    CHECK_FALSE(provider.SaveData("sub", data)); // a folder

    // The first key points into the right folder and is still refused, because it is absolute.
    for (const std::string key : {"/data/files/save/Vavivodiza/x", "..", "../x", "sub/../../x"})
    {
        CAPTURE(key);
        CHECK_FALSE(provider.SaveData(key, data));
        CHECK_FALSE(provider.GetData(key));
        CHECK_FALSE(provider.RemoveData(key));
        CHECK_THROWS_AS(provider.GetSaveKey(key), std::invalid_argument);
    }
    CHECK_THROWS_WITH(FileBinaryDataProvider(FileDataType(9), ""), "There is no save path for type: 9");
}

} // namespace persistence
