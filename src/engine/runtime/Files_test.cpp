/*
 * Tests writing, reading, listing and removing on real files in a temporary directory. The fixture
 * gives `Files` two paths, so `data` and `installation` name the same folder and differ only in
 * whether a write waits for the disk. Two tests provoke failures with device files: a symlink at
 * the name ending in `.part` makes the next write fill that device.
 */
#include "engine/runtime/Files.h"

#include "engine/runtime/ErrorLines.h"
#include "engine/runtime/TemporaryFolder.h"
#include "engine/runtime/compression.h"

#include <gmock/gmock.h>

#include <thread>

using testing::ElementsAre;
using testing::Eq;
using testing::Optional;

struct FilesTest : testing::Test {
    TemporaryFolder temporary;
    Files files{temporary.path / "assets", temporary.path / "data"};
    const DataFolder& data = files.data;
};

TEST_F(FilesTest, KeepsFilesByPath) {
    EXPECT_TRUE(data.write("temp/b.txt", asBytes("one")));
    EXPECT_TRUE(data.write("temp/b.txt", asBytes("two")));
    EXPECT_TRUE(data.write("temp/名.txt", {}));
    EXPECT_TRUE(data.write("temp/deeper/c.txt", asBytes("c")));
    EXPECT_EQ(asText(*data.read("temp/b.txt")), "two");
    // An empty file yields a value without bytes, distinct from the nullopt of a missing file.
    EXPECT_THAT(data.read("temp/名.txt"), Optional(Eq(Bytes{})));
    EXPECT_THAT(data.list("temp/"), ElementsAre("temp/b.txt", "temp/名.txt"));
    EXPECT_TRUE(data.remove("temp"));
    EXPECT_FALSE(data.exists("temp/deeper/c.txt"));
    EXPECT_TRUE(data.remove("temp"));
}

TEST_F(FilesTest, FailsWithoutHarm) {
    ASSERT_TRUE(data.write("folder/file", asBytes("kept")));
    EXPECT_EQ(data.read("nothing"), std::nullopt);
    EXPECT_EQ(data.read("folder"), std::nullopt);
    EXPECT_FALSE(data.write("folder", asBytes("in the way")));
    // Here a file stands where the path needs a folder; in the line above, a folder stands where
    // the file should go.
    EXPECT_FALSE(data.write("folder/file/deeper", asBytes("in the way")));
    EXPECT_THAT(data.list("nothing"), ElementsAre());
    EXPECT_THAT(data.list(""), ElementsAre()); // no half-written file is left
    EXPECT_EQ(asText(*data.read("folder/file")), "kept");
}

TEST_F(FilesTest, LogsWhyAFileCannotBeWritten) {
    // After this write the data folder exists, without which `create_symlink` would throw.
    ASSERT_TRUE(data.write("other", {}));
    create_symlink("/dev/full", temporary.path / "data/file.part"); // `write` fills this file first
    ErrorLines errors;
    EXPECT_FALSE(data.write("file", asBytes("bytes")));
    EXPECT_THAT(errors.take(), ElementsAre("error write file No space left on device"));
}

// /dev/null can't be synced, so only a write that waits for the disk fails.
TEST_F(FilesTest, WaitsForTheDiskOnlyWithWhatIsRememberedOfThePlayer) {
    ASSERT_TRUE(data.write("login", asBytes("kept")));
    const auto write = [this](const DataFolder& folder) {
        // Made anew for each call; this would throw if the failed write had left its `.part` file
        // behind.
        create_symlink("/dev/null", temporary.path / "data/login.part");
        return folder.write("login", asBytes("new"));
    };
    ErrorLines errors;
    EXPECT_FALSE(write(files.installation));
    EXPECT_THAT(errors.take(), ElementsAre("error write login Invalid argument"));
    EXPECT_EQ(asText(*data.read("login")), "kept");
    EXPECT_TRUE(write(data));
}

TEST_F(FilesTest, StaysWholeWhileTwoClientsWriteIt) {
    // The lengths differ too, so a short text written over a long one would leave a mixture that
    // equals neither.
    const std::string texts[]{std::string(100'000, 'a'), std::string(1000, 'b')};
    const auto write = [this, &texts](const std::string& text) {
        for (int i = 0; i < 50; ++i) {
            EXPECT_TRUE(data.write("login", asBytes(text)));
            const std::string found{asText(data.read("login").value())};
            EXPECT_TRUE(found == texts[0] || found == texts[1]);
        }
    };
    std::thread other{write, texts[0]};
    write(texts[1]);
    other.join();
}

TEST_F(FilesTest, StaysInsideItsFolder) {
    // This file really exists one level above `data`, so a nullopt below comes from refusing the
    // path.
    ASSERT_TRUE(DataFolder{temporary.path}.write("secret", asBytes("secret")));
    ASSERT_TRUE(data.write("kept", asBytes("kept")));
    const std::string whole = (temporary.path / "secret").string();
    // "a/../../secret" enters one folder and leaves two, and "." names the folder itself, whose
    // removal would take `kept` with it. `c_str` gives all elements one type, so that the type of
    // the list can be deduced.
    for (const std::string path : {"../secret", "a/../../secret", whole.c_str(), "..\\secret", "c:secret", "", "."}) {
        EXPECT_EQ(data.read(path), std::nullopt) << path;
        EXPECT_FALSE(data.write(path, {})) << path;
        EXPECT_FALSE(data.remove(path)) << path;
    }
    EXPECT_TRUE(data.exists("kept"));
    // Two dots within a longer name don't lead upwards.
    EXPECT_TRUE(data.write("a..b/..c", {}));
}

TEST_F(FilesTest, LoadsWithoutPackaging) {
    const std::string text = "a text that is no shorter than its tag";
    const Bytes zipped = deflate(asBytes(text));
    const std::string tag = "crc_0123456789ab", stream{asText(zipped)};
    // The tag has 16 characters, so "crc_short" with its 9 is ordinary text. A stream cut off
    // after 20 bytes can't be inflated and comes back as stored.
    for (const auto& [stored, loaded] : std::initializer_list<std::pair<std::string, std::string>>{
             {text, text},
             {text + tag, text},
             {stream, text},
             {stream + tag, text},
             {stream.substr(0, 20), stream.substr(0, 20)},
             {"crc_short", "crc_short"},
         }) {
        ASSERT_TRUE(data.write("file", asBytes(stored)));
        EXPECT_EQ(asText(*data.load("file")), loaded);
    }
}
