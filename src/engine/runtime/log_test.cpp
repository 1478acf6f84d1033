#include "engine/runtime/log.h"

#include "engine/runtime/Files.h"
#include "engine/runtime/TemporaryFolder.h"

#include <gmock/gmock.h>

TEST(Log, GoesToItsFileOnceThatIsOpen) {
    const TemporaryFolder temporary;
    filelog("", "before it is open");
    openLog(temporary.path / "log" / "client.log");
    openLog(temporary.path / "log"); // no place for a file: the log stays as it is
    filelog("chat", "{} %s", "broken");
    const auto text = Folder{temporary.path}.read("log/client.log");
    ASSERT_TRUE(text);
    EXPECT_THAT(std::string{asText(*text)}, testing::EndsWith(" chat {} %s broken\n"));
}
