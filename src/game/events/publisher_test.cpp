/*
 * Checks that the addresses built for the publisher's pages carry the session's role with escaped
 * values, and that only a web address is opened.
 */
#include "game/events/publisher.h"

#include "app/TestClient.h"

#include <gtest/gtest.h>

namespace events {

TEST(Publisher, AddressesTellTheRoleWithEveryValueEscaped) {
    TestClient game;
    Session& session = Session::getme();
    session.szName = "侠&>";
    session.dwUserOnlyId = {12345};
    // The role id is 12345 with its eight bytes reversed: 0x3039 becomes 0x3930000000000000.
    const std::string role = "http://a.test/p?channelId=pc&roleName=%E4%BE%A0%26%3E&roleId=4120793659044003840";
    EXPECT_EQ(publisherAddress("http://a.test/p"), role + "&userId=null");
    // Here the name is Base64 of its UTF-8 bytes, and the final `=` is escaped too.
    EXPECT_EQ(shareLink("http://a.test/s"), "http://a.test/s?channelId=pc&roleName=5L6gJj4%3D&roleId=4120793659044003840");

    session.szISPCheckParams = R"({"userId": "u+1"})";
    EXPECT_FALSE(openPublisherPage(""));
    game.expectError("not a web address");
    EXPECT_FALSE(openPublisherPage("file:///etc/passwd"));
    EXPECT_TRUE(openPublisherPage("http://a.test/p"));
    EXPECT_EQ(game.window.browsed, std::vector{role + "&userId=u%2B1"});
}

}
