/*
 * Runs the folder functions on real temporary folders. Two tests pass their folders as arguments.
 * The other two steer `documentsDirectory` through the XDG variables, which belong to the whole
 * process and are therefore unset at the end.
 */
#include "engine/runtime/SystemUtil.h"

#include "buildSettings.h"
#include "engine/runtime/TestDevice.h"

#include <gtest/gtest.h>

#include <fstream>

using namespace std::string_literals;

TEST(SystemUtil, DeletesOnlyOtherVersionsOfThisApplication) {
    const TemporaryFolder documents;
    // Folder names, and whether each must remain. "1_2_01" is another version because names are
    // compared as text. "hd_1_0_0" and "2_1_0_0" aren't versions, "mega_game" has "a_game" only in
    // its middle, and "_1_0_0" would match an empty id.
    const std::pair<const char*, bool> stays[] = {{"a_game_1_2_0", true},    {"a_game_1_1_9", false},  {"a_game_1_2_01", false},
                                                  {"a_game_hd_1_0_0", true}, {"a_game_2_1_0_0", true}, {"mega_game_1_0_0", true},
                                                  {"_1_0_0", true}};
    for (const auto& [name, _] : stays) create_directories(documents.path / "Orvane" / name / "assets");

    // The empty id must delete nothing. Its effect is checked together with that of the next call.
    SystemUtil::deleteOldVersionFiles(documents.path, "", "1.2.0");
    SystemUtil::deleteOldVersionFiles(documents.path, "a.game", "1.2.0");
    for (const auto& [name, there] : stays) EXPECT_EQ(exists(documents.path / "Orvane" / name), there) << name;
    EXPECT_EQ(SystemUtil::userStoragePath("a.game", "1.2.0"), "Orvane/a_game_1_2_0");
}

TEST(SystemUtil, FindsTheWorldBesideTheProgram) {
    const TemporaryFolder place;
    const std::filesystem::path around = place.path / "my games", installed = around / "share" / buildSettings::packageName;
    // The program's folder ends in a slash, as SDL returns it, and is never created here.
    EXPECT_EQ(SystemUtil::worldFolder(around / "bin/"), around / "world");
    create_directories(installed);
    EXPECT_EQ(SystemUtil::worldFolder(around / "bin/"), installed);
}

TEST(SystemUtil, FindsAFolderThatCanBeWritten) {
    const TestDevice device;
    const std::string documents = device.data.path / "documents", own = device.data.path / "own";
    setenv("XDG_DATA_HOME", documents.c_str(), 1);
    setenv("XDG_STATE_HOME", own.c_str(), 1);
    // A file where the folder should be makes creating folders below it fail, whatever the user's
    // rights.
    std::ofstream{documents} << "in the way";
    EXPECT_EQ(SystemUtil::documentsDirectory(), own);
    std::filesystem::remove(documents);
    // Nothing was stored in `own` meanwhile, so the choice is open and falls on the first place
    // again.
    EXPECT_EQ(SystemUtil::documentsDirectory(), documents);
    unsetenv("XDG_DATA_HOME");
    unsetenv("XDG_STATE_HOME");
}

TEST(SystemUtil, StaysInTheFolderWithThePlayersData) {
    const std::string installation = SystemUtil::installationPath(),
                      earlyVersion = SystemUtil::userStoragePath(SystemUtil::applicationId, "0.1.0");
    // Four rounds: the shared folder and an early version's folder, each in both places. Every
    // round has a new device, so no data is left from the one before.
    for (const std::string& folder : {installation, earlyVersion})
        for (const char* holder : {"documents", "own"}) {
            const TestDevice device;
            const std::filesystem::path place = device.data.path;
            setenv("XDG_DATA_HOME", (place / "documents").c_str(), 1);
            setenv("XDG_STATE_HOME", (place / "own").c_str(), 1);
            const DataFolder used{place / holder};
            // The log alone marks a folder as used.
            used.write(folder + "/client.log", {});
            // The `s` makes this compare the text and not two pointers. Writing fails in this
            // round, yet the place must not change.
            if (holder == "documents"s)
                used.write(SystemUtil::userStoragePath(), {}); // a file in the way, as if the disk were full
            EXPECT_EQ(SystemUtil::documentsDirectory(), place / holder) << folder;
        }
    unsetenv("XDG_DATA_HOME");
    unsetenv("XDG_STATE_HOME");
}
