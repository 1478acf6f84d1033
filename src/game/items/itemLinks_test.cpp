/*
 * Checks through `withItemNames` that readable links become coloured names and that everything
 * else stays as it was. The expected colour comes from the same item, so the test doesn't depend
 * on a particular colour value.
 */
#include "engine/component/Ink.h"
#include "engine/runtime/Base64.h"
#include "engine/runtime/TestDevice.h"
#include "game/items/itemLinks.h"

#include <gtest/gtest.h>

namespace items {
namespace {

TEST(ItemLinks, BecomeColouredNamesAndBadOnesStayText) {
    TestDevice device;
    const stItem rune{.dwBaseID = 2020};
    const Ink ink{rune.getShowColor()};
    const std::string snapshot = Base64::encode(asText(wire::encode(stChatItemMsgStr{.dwBaseID = rune.dwBaseID})));
    const std::string link = "<i>符文," + snapshot + "</i>";
    Bytes cutShort = wire::encode(stChatItemMsgStr{.dwBaseID = rune.dwBaseID, .nps = {{}}});
    cutShort.pop_back(); // its one property is incomplete
    // In turn: two links in one text, stray tags around a link, italics and a snapshot that is too
    // short, a snapshot with an incomplete property, which is still accepted, and a name that
    // contains mark-up.
    const std::pair<std::string, std::string> cases[] = {
        {"a" + link + "b" + link, "a" + ink("符文") + "b" + ink("符文")},
        {"</i>" + link + "<i>", "</i>" + ink("符文") + "<i>"},
        {"<i>slanted</i><i>short,AAAA</i>", "<i>slanted</i><i>short,AAAA</i>"},
        {"<i>符文," + Base64::encode(asText(cutShort)) + "</i>", ink("符文")},
        {"<i><b>," + snapshot + "</i>", ink("&lt;b&gt;")},
    };
    for (const auto& [text, converted] : cases) EXPECT_EQ(withItemNames(text), converted);
}

}
}
