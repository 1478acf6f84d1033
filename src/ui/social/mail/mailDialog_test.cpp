/*
 * Plays both sides of the mailbox window: a scripted server pushes replies and records requests,
 * while taps and clicks stand for the user. The fixture opens the window first, so its request for
 * the list has gone out before a test's own steps begin. A test then usually pushes a list and a
 * mail, and checks the rows, the open mail, the buttons, the tip on the HUD or the requests sent.
 * Recorded requests pile up until they are forgotten, so it matters when they are read and when
 * they are cleared.
 */
#include "engine/component/Q8UIManager.h"
#include "game/hud/Hud.h"
#include "game/items/TestItems.h"
#include "game/login/Session.h"
#include "game/map/TestMap.h"
#include "game/map/gamemap.h"
#include "ui/social/mail/mailDialog.h"

#include <gmock/gmock.h>

using testing::HasSubstr;

namespace social {

namespace {

struct MailWindow : testing::Test, items::TestItems {
    using Ids = std::vector<u32>;
    // Ids of controls in the window's layout. Apart from list, mailDialog.h binds the same numbers
    // to its members, so the two have to change together.
    enum Control { list = 9, takeAll = 10, clear = 11, take = 12, body = 25, erase = 47, attachments = 49 };

    MailWindow() {
        subject = "mailDialog";
        openDialog(subject);
    }

    // The reply stands for the whole list, not an addition to it: a mail that is left out is gone
    // from the window.
    void listMails(const std::vector<stMailSummary>& mails) {
        stMailQueryRetDecoder reply{};
        reply.mails.assign(mails.begin(), mails.end());
        server.push(reply);
        frame();
    }
    // Pushes a mail's content whether or not the window has asked for it, which lets the tests
    // stage late and repeated answers. Each base id becomes one attached item.
    void sendMail(u32 id, const std::string& words = "", const std::vector<int>& baseIds = {}) {
        stMailQueryDetailRetDecoder reply{};
        reply.MailDetail.dwMailID = id;
        reply.MailDetail.szNotice = words;
        for (const int baseId : baseIds) reply.MailDetail.items.push_back(item(1, baseId, 0).record());
        server.push(reply);
        frame();
    }
    // Gives the mail ids of one type of request in the order of sending, then forgets the recorded
    // requests. A second call sees only what was sent in between.
    template <class Request> Ids asked() {
        Ids ids;
        for (const Request& request : server.sent<Request>()) ids.push_back(request.dwMailID);
        server.forget();
        return ids;
    }

    // Rows come in the order of the list's children, which the tests take as the order on screen.
    // The cast skips children that aren't rows.
    std::vector<mailpanel*> rows() {
        std::vector<mailpanel*> all;
        for (DisplayObject* child : control<Q8ListBox>(list).getContents().children())
            if (auto* row = dynamic_cast<mailpanel*>(child)) all.push_back(row);
        return all;
    }
    static bool tipShows() { return hud::Hud::getme().hasTip(hud::Hud::mail); }
};

}

TEST_F(MailWindow, UnreadMailsComeFirstAndCountUntilTheyAreOpened) {
    EXPECT_EQ(server.sent<stMailQueryEncoder>().size(), 1u);
    listMails({{.dwMailID = 1, .boRead = true, .tSendTime = 100},
               {.dwMailID = 2, .boRead = true, .tSendTime = 300},
               {.dwMailID = 3, .tSendTime = 200},
               {.dwMailID = 4, .tSendTime = 50}});
    Ids order;
    for (const mailpanel* row : rows()) order.push_back(row->m_dwMailID);
    // Unread mails go first, and within each group the newest: 3 (200) and 4 (50), then the read
    // ones, 2 (300) and 1 (100).
    EXPECT_EQ(order, (Ids{3, 4, 2, 1}));
    EXPECT_EQ(asked<stMailQueryDetailEncoder>(), Ids{3});

    // Pairs of an answered mail and the unread count after it. Opening 3 leaves only 4 unread. A
    // repeated answer for 3 and one for 2, which was read before, must not lower the count again.
    // Opening 4 brings it to 0, and the tip goes.
    const std::pair<u32, std::size_t> steps[] = {{3, 1}, {3, 1}, {2, 1}, {4, 0}};
    for (const auto& [opened, unread] : steps) {
        sendMail(opened);
        EXPECT_EQ(Mailbox::getme().unreadCount(), unread) << opened;
        EXPECT_EQ(tipShows(), unread > 0) << opened;
    }
    // Row 0 is mail 3, listed as unread, so its icon stays and changes its image. Row 2 is mail 2,
    // listed as read, so its icon stays hidden. Opening a mail doesn't move its row.
    EXPECT_EQ(rows()[0]->find(50)->getImageURL(), "mail_state2_h");
    EXPECT_FALSE(rows()[2]->find(50)->visible());
}

TEST_F(MailWindow, TheTipOutlastsTheWindowAndNoAnswerOpensIt) {
    listMails({{.dwMailID = 1}});
    server.push(stMailGetNewMailDecoder{1});
    sendMail(1);
    closeDialog("mailDialog");
    server.push(stMailGetNewMailDecoder{0});
    // Mail 1 has been read by now, so the tip is owed to the announced mail alone, and a later
    // announcement of 0 doesn't take it down.
    EXPECT_TRUE(tipShows());

    // Answers still reach the mailbox while the window is closed. They may change the tip, but
    // must not create the window again.
    sendMail(1);
    server.push(stMailQueryRetDecoder{.bterrorcode = stMailQueryRetDecoder::boxIsEmpty});
    EXPECT_FALSE(tipShows());
    EXPECT_FALSE(mailDialog::live());
}

TEST_F(MailWindow, ASilentReloginLeavesTheOpenMail) {
    listMails({{.dwMailID = 1}, {.dwMailID = 2}});
    rows()[1]->callclick();
    sendMail(2, "hi");
    // Forgetting here makes the check below see only what the relogin itself causes.
    server.forget();
    TestMap::relogin();
    server.push(TestMap::record(gamemap::getme().m_nMapID, me().cell(), me().id()));
    TestMap::finishLoading(*this);
    EXPECT_TRUE(server.sent<stMailQueryEncoder>().empty());
    EXPECT_EQ(rows().size(), 2u);
    EXPECT_EQ(textOf(body), "hi");
}

TEST_F(MailWindow, ALateMailDoesNotTakeThePlaceOfTheOneThatIsWanted) {
    listMails({{.dwMailID = 1}, {.dwMailID = 2}});
    // The click makes mail 2 the wanted one, so the answer for mail 1 that follows comes too late
    // and must leave the page empty.
    rows()[1]->callclick();
    sendMail(1, "late", {potion});
    EXPECT_EQ(textOf(body), "");
    EXPECT_FALSE(control(take).visible());
}

TEST_F(MailWindow, ARefusedMailLeavesNothingOfTheLastOne) {
    listMails({{.dwMailID = 1}, {.dwMailID = 2}});
    sendMail(1, "hi", {potion});
    rows()[1]->callclick();
    // The refusal is pushed with an error code and no mail id, and the text and item of mail 1
    // must be gone all the same.
    server.push(stMailQueryDetailRetDecoder{.bterrorcode = 2});
    EXPECT_EQ(textOf(body), "");
    EXPECT_FALSE(control(take).visible());
}

TEST_F(MailWindow, AnOpenMailOutlastsANewListThatHoldsIt) {
    listMails({{.dwMailID = 1}, {.dwMailID = 2}});
    rows()[1]->callclick();
    sendMail(2, "hi");
    // Called only to clear the record, so that the last check covers just the two lists below. The
    // first of them holds the open mail and must ask for nothing.
    asked<stMailQueryDetailEncoder>();
    listMails({{.dwMailID = 3}, {.dwMailID = 2}});
    EXPECT_EQ(textOf(body), "hi");
    // Mail 2 is no longer listed, so its text goes and the first listed mail is asked for instead.
    listMails({{.dwMailID = 3}});
    EXPECT_EQ(textOf(body), "");
    EXPECT_EQ(asked<stMailQueryDetailEncoder>(), Ids{3});
}

TEST_F(MailWindow, ALongListIsWholeAndShowsPlayersWordsAsTheyAre) {
    // Noon in UTC: zones up to UTC+11 still have the 7th, and from UTC+12 on it is the 8th.
    constexpr u32 noonOf7March2016 = 1457352000;
    // No ids are set, so the mails share one, and the count of 100 holds only if rows aren't
    // merged by id.
    std::vector<stMailSummary> mails(100);
    mails[0].szSenderName = "[3区]<b>甲";
    mails[0].szTitle = "<i>乙";
    mails[0].tSendTime = noonOf7March2016;
    listMails(mails);
    ASSERT_EQ(rows().size(), 100u);
    // The server's tag is cut off and the rest is escaped, so a player's markup shows as letters.
    EXPECT_EQ(rows()[0]->get<Q8Label>(31).text(), "&lt;b&gt;甲");
    EXPECT_EQ(rows()[0]->get<Q8Label>(29).text(), "&lt;i&gt;乙");
    EXPECT_THAT(rows()[0]->get<Q8Label>(32).text(), testing::AnyOf("2016.3.7", "2016.3.8")); // depends on the time zone
}

TEST_F(MailWindow, OnlyTheOpenMailCanBeDeletedAndOnlyWhenItIsEmpty) {
    listMails({{.dwMailID = 1, .tSendTime = 2}, {.dwMailID = 2, .boAccessory = true, .tSendTime = 1}});
    sendMail(1);
    EXPECT_TRUE(control(erase).visible());
    rows()[1]->callclick();
    EXPECT_FALSE(control(erase).visible());
    sendMail(2);
    // The detail brought no items, but the summary said that something is attached, and that is
    // enough to offer taking and to withhold deleting.
    EXPECT_TRUE(control(take).visible() && !control(erase).visible()) << "it holds gold";

    sendMail(2, "", {potion, sword, ring});
    EXPECT_EQ(control(attachments).width(), 259);
    tap(take);
    EXPECT_EQ(asked<stMailGetItemEncoder>(), Ids{2});
    // A refused take leaves the items in the mail, so deleting must stay out of reach.
    server.push(stMailGetItemRetDecoder{.bterrorcode = 2, .dwMailID = 2});
    EXPECT_EQ(shownNotice(), "背包空间不足");
    EXPECT_FALSE(control(erase).visible());

    server.push(stMailGetItemRetDecoder{.dwMailID = 2});
    EXPECT_FALSE(control(attachments).visible());
    const Point place = control(erase).centreOnStage();
    tap(place); // the second tap of a double tap on `take`, which was in this place
    // After this pause a tap counts again. Of the two taps in this place only the second sends an
    // order.
    pass(500ms);
    tap(place);
    tap(clear);
    const auto sent = server.sent<stMailDeleteMailEncoder>();
    // One order is for mail 2 and one is from clearing. Clearing asks nothing here, because both
    // mails are read and nothing is attached any more.
    ASSERT_EQ(sent.size(), 2u);
    EXPECT_FALSE(sent[0].bodeleteAll);
    EXPECT_EQ(sent[0].dwMailIDs, (std::array<u32, 10>{2}));
    EXPECT_TRUE(sent[1].bodeleteAll);
    EXPECT_EQ(shownNotice(), "清理邮箱成功");
    server.close();
    pass(500ms);
    tap(clear);
    EXPECT_NE(shownNotice(), "清理邮箱成功") << "the connection is lost";
    // Orders alone remove no rows; no new list has come since.
    EXPECT_EQ(rows().size(), 2u);
}

TEST_F(MailWindow, ClearingAsksWhileSomethingWouldBeLost) {
    // Returns the words of the question, or an empty string if clearing went ahead without one. It
    // also checks that a question and an order exclude each other. The cancel and the forget keep
    // one call from affecting the next.
    const auto question = [&] {
        pass(3s);
        tap(clear);
        const Alert* alert = alertdialogmanager::getme().shown();
        const std::string words = alert ? alert->content : "";
        EXPECT_EQ(server.sent<stMailDeleteMailEncoder>().size(), alert ? 0u : 1u);
        alertdialogmanager::getme().cancel();
        server.forget();
        answer();
        return words;
    };
    tap(clear); // the list hasn't come yet
    EXPECT_TRUE(server.sent<stMailDeleteMailEncoder>().empty());
    listMails({{.dwMailID = 1, .boRead = true, .boAccessory = true}, {.dwMailID = 2}});
    // Mail 1 is read but has an attachment and mail 2 is unread, so the question names both
    // losses. The steps below remove one reason after the other until no question is left.
    EXPECT_THAT(question(), HasSubstr("邮件未读、附件未领"));
    sendMail(2);
    EXPECT_THAT(question(), HasSubstr("附件尚未领取"));
    server.push(stMailGetItemRetDecoder{.dwMailID = 1});
    EXPECT_EQ(question(), "");
    server.push(stMailGetNewMailDecoder{1});
    EXPECT_THAT(question(), HasSubstr("尚未阅读")) << "the new mail isn't listed yet";
    // A fresh list also settles the announced mail: an empty one means that nothing can be lost.
    listMails({});
    EXPECT_EQ(question(), "");
}

TEST_F(MailWindow, AYesClearsNoMailThatHasComeSinceTheQuestion) {
    alertdialogmanager& alerts = alertdialogmanager::getme();
    const auto orders = [&] { return server.sent<stMailDeleteMailEncoder>().size(); };
    listMails({{.dwMailID = 1}});
    server.push(stMailGetNewMailDecoder{1});
    tap(clear);
    // Each round outdates the question before the yes, first by another announcement, then by a
    // list with mails 2 and 3. The yes must send nothing and bring up a new question.
    for (const bool isListed : {false, true}) {
        if (isListed) listMails({{.dwMailID = 1}, {.dwMailID = 2}, {.dwMailID = 3}});
        else server.push(stMailGetNewMailDecoder{1});
        alerts.ok();
        EXPECT_EQ(orders(), 0u);
        ASSERT_TRUE(alerts.shown()) << "it asks anew";
    }
    // Reading a mail adds nothing that could be lost, so the yes still holds after it.
    sendMail(1);
    alerts.ok();
    EXPECT_EQ(orders(), 1u);
    EXPECT_FALSE(alerts.shown());
}

TEST_F(MailWindow, TakeAllAsksForWhatIsStillAttached) {
    listMails({{.dwMailID = 1, .boAccessory = true, .tSendTime = 1},
               {.dwMailID = 2},
               {.dwMailID = 3, .boAccessory = true, .tSendTime = 3}});
    tap(takeAll);
    // Mail 2 has no attachment and is left out. The others follow the order of the list, newest
    // first.
    EXPECT_EQ(asked<stMailGetItemEncoder>(), (Ids{3, 1}));
    // Only mail 3 is confirmed as taken, so the next tap must ask for mail 1 again.
    server.push(stMailGetItemRetDecoder{.dwMailID = 3});
    answer();
    tap(takeAll);
    EXPECT_EQ(asked<stMailGetItemEncoder>(), Ids{1});

    closeDialog("mailDialog");
    pass(1s);
    openDialog("mailDialog");
    tap(takeAll);
    EXPECT_EQ(asked<stMailGetItemEncoder>(), Ids{}) << "no mail is listed yet";
}

TEST_F(MailWindow, ATapOnTheBodyCopiesWhatItsFirstAnchorOffers) {
    // Backticks part the action, the text to copy and the notice. Without a notice the copy is
    // silent, and without a text nothing is copied. In the fourth case the first anchor has
    // another action, so the copyText in the second doesn't count. The fifth has no anchor.
    const struct {
        std::string markup, copied, told;
    } cases[] = {
        {"<a href='event:copyText`AB12`已复制'>码</a>", "AB12", "已复制"},
        {"<a href='event:copyText`AB12'>码</a>", "AB12", ""},
        {"<a href='event:copyText'>码</a>", "", ""},
        {"<a href='event:sendluapack`Buy'>甲</a><a href='event:copyText`AB12'>乙</a>", "", ""},
        {"copyText`AB12", "", ""},
    };
    for (const auto& each : cases) {
        pass(3s);
        // Without this, a case that should copy nothing would find the text of the case before it.
        Window::getme().setClipboard("");
        sendMail(1, each.markup);
        tap(body);
        EXPECT_EQ(Window::getme().clipboard(), each.copied) << each.markup;
        EXPECT_EQ(shownNotice(), each.told) << each.markup;
    }
}

}
