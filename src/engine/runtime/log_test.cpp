/*
 * Checks where lines go, and what filelog does to texts that could forge lines, flood the log or
 * reveal a token.
 */
#include "engine/runtime/log.h"

#include "engine/runtime/ErrorLines.h"
#include "engine/runtime/Files.h"
#include "engine/runtime/TemporaryFolder.h"
#include "engine/runtime/TestWindow.h"

#include <gmock/gmock.h>

TEST(Log, GoesToItsFileOnceThatIsOpen) {
    const TemporaryFolder temporary;
    filelog("", "before it is open");
    openLog(temporary.path / "log" / "client.log");
    openLog(temporary.path / "log"); // fails, because it is a folder; the log stays as it is
    // Placeholders of both styles must come out unchanged. That this line reaches the file also
    // shows that the failed openLog left the log in place.
    filelog("chat", "{} %s", "broken");
    const auto text = Folder{temporary.path}.read("log/client.log");
    ASSERT_TRUE(text);
    EXPECT_THAT(std::string{asText(*text)}, testing::EndsWith(" chat {} %s broken\n"));
}

TEST(Log, TakesNoForgedLineNoFloodAndNoToken) {
    ErrorLines errors;
    std::string flood;
    // 3000 bytes, of which 498 remain: 166 whole characters, because the limit of 500 falls inside
    // the next one.
    for (int i = 0; i < 1000; ++i) flood += "长";
    filelog("error", "a\r\nb", "c\nd");
    filelog("error", "flood", flood);
    // Its tag isn't an error's, so take() must not return it.
    filelog("network", "no error");
    TestWindow{}.browse("pay://shop.test/buy?token=secret");
    EXPECT_THAT(errors.take(), testing::ElementsAre("error a  b c d", "error flood " + flood.substr(0, 498) + "…",
                                                    "error not a web address pay://shop.test/buy"));
}
