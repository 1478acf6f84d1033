/*
 * Plays openings of the data folders on temporary document folders and looks at what is left on
 * disk. The first test writes as one version, ends that client and opens as the next; the others
 * prepare a folder by hand and open it once or more. The first puts its files into a Client,
 * because the functions it calls take no folder as an argument.
 */
#include "app/userFiles.h"

#include "engine/runtime/TemporaryFolder.h"
#include "engine/runtime/protectedStorage.h"
#include "game/login/registrations.h"

#include <gtest/gtest.h>

TEST(UserFiles, ANewVersionRemembersThePlayerAndDropsTheDownloads) {
    const struct {
        // True puts everything below the folder of 1.0.0; false lets openUserFiles choose the
        // places.
        bool allInTheVersionsFolder; // as early versions kept it
        const char* nextVersion;
    } cases[]{{false, "1.1.0"}, {true, "1.1.0"}, {true, "1.0.0"}};
    for (const auto& [allInTheVersionsFolder, nextVersion] : cases) {
        SCOPED_TRACE(testing::Message{} << allInTheVersionsFolder << ' ' << nextVersion);
        const TemporaryFolder documents;
        const auto firstFolder = documents.path / SystemUtil::userStoragePath(SystemUtil::applicationId, "1.0.0");
        std::string id;
        {
            // This block ends the first client before the next one opens the same folders.
            Client first;
            first.put(allInTheVersionsFolder ? std::make_unique<Files>("", firstFolder)
                                             : openUserFiles("", documents.path, "1.0.0"));
            id = installationId();
            writeProtected("savedata.cfg", "sesame");
            noteRegistration("ann");
            Files::getme().data.write("assets/7.zip", asBytes("a map"));
        }
        Client next;
        next.put(openUserFiles("", documents.path, nextVersion));
        EXPECT_EQ(installationId(), id);
        EXPECT_EQ(readProtected("savedata.cfg"), "sesame");
        // False means that the name was noted before, so the record of registrations came along.
        EXPECT_FALSE(noteRegistration("ann"));
        for (const DataFolder& folder : {Files::getme().data, Files::getme().installation})
            EXPECT_EQ(status(folder.place("").value()).permissions(), std::filesystem::perms::owner_all);
        // Opening 1.1.0 removes the download with its folder, while 1.0.0 finds its own folder
        // again and keeps it. The string_view makes this a comparison of text, not of pointers.
        EXPECT_EQ(exists(firstFolder / "assets/7.zip"), nextVersion == std::string_view{"1.0.0"});
    }
}

TEST(UserFiles, NobodyElseReadsAFormerVersionsFolderThatCannotBeTakenOver) {
    const TemporaryFolder documents;
    const auto former = documents.path / SystemUtil::userStoragePath(SystemUtil::applicationId, "1.0.0");
    const Files old{"", former}, installation{"", documents.path / SystemUtil::installationPath()};
    old.data.write("temp/luadatas/a", {});
    installation.data.write("temp", {}); // a file where a folder must be created
    // The returned files are dropped, as only the effect on the disk counts here.
    openUserFiles("", documents.path, "1.1.0");
    EXPECT_EQ(status(former).permissions(), std::filesystem::perms::owner_all);
}

TEST(UserFiles, AGivenFolderWithOtherFilesIsRefused) {
    // The bool tells whether a folder holding just this file is accepted.
    const std::pair<const char*, bool> cases[]{
        {"client.log", true}, {"deviceid.txt", true}, {"notes.txt", false}, {"update/notes.txt", false}};
    for (const auto& [file, isTaken] : cases) {
        const TemporaryFolder place;
        const std::filesystem::path given = place.path / "data";
        // Only invalid_argument counts as a refusal; another exception would fail the test.
        const auto takes = [&given] {
            try {
                openGivenFolder("", given);
                return true;
            } catch (const std::invalid_argument&) { return false; }
        };
        EXPECT_TRUE(takes()); // it is missing
        create_directories(given);
        EXPECT_TRUE(takes()); // it is empty
        DataFolder{given}.write(file, {});
        EXPECT_EQ(takes(), isTaken) << file;
    }
}
