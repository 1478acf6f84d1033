/*
 * Drives the chat window with simulated touches, keys and server records, then checks what the
 * player sees and what goes out. The tests share a fixture that joins gtest's `Test` with the game
 * run by `TestChat`. A typical test opens the window, lets lines arrive, lets time run with
 * `pass`, and then reads the list, the strip, the notice or the records sent. The order of steps
 * within a test matters, because the lines heard, the selected tab and the last channel used carry
 * over from one step to the next.
 */
#include "engine/config/BdfManager.h"
#include "engine/network/records.h"
#include "engine/runtime/Base64.h"
#include "engine/runtime/Files.h"
#include "engine/runtime/codepage.h"
#include "game/hud/GameData.h"
#include "game/hud/Hud.h"
#include "game/items/inspection/records.h"
#include "game/map/MapRoute.h"
#include "game/map/gamemap.h"
#include "game/social/guildNameRecords.h"
#include "game/social/relationRecords.h"
#include "game/social/teamRecords.h"
#include "game/travel/Travel.h"
#include "ui/social/chat/TestChat.h"
#include "ui/widgets/itemshowpanel.h"

#include <gmock/gmock.h>

namespace social {

namespace {

using enum ChatMessageEnDecoder::Channel;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

struct ChatWindow : testing::Test, TestChat {
    static constexpr int sword = 2004;
    // The encoded snapshot stands in Base64 where a plain link has its item number, so both kinds
    // of link share the form `<i>name,value</i>`.
    static std::string linkTo(std::string_view name, const items::stChatItemMsgStr& snapshot) {
        return formatText("<i>%s,%s</i>", name, Base64::encode(asText(wire::encode(snapshot))));
    }
    // Counts characters, not bytes: in UTF-8 each `x` grows to three bytes, so `repeated(61)` is
    // 61 characters long but takes 183 bytes.
    static std::string repeated(std::size_t count) { return replaceAll(std::string(count, 'x'), "x", "字"); }
    static bool walks() { return MapRoute::getme().pathDestination().has_value(); }
};

}

// Each text goes through the window, the banner and a tap. The tap may open the name menu, but no
// request, no error record and no walk may follow from it.
TEST_F(ChatWindow, AHostileLineShowsAsItWasTypedAndATapOnlyOffersTheSendersName) {
    const auto voicePayload = [](std::string_view address) { return voiceText({"hi", std::string{address}, 1s}); };
    // `shown` defaults to `typed`, so a case gives a second text only if the display differs. In
    // the case with `<fo[1区]nt`, dropping the bracketed mark joins the two halves into a tag, and
    // the result must still appear as plain text. Line breaks inside a message become spaces, so
    // that it can't imitate a second line with a channel mark of its own.
    const struct {
        std::string typed, shown = typed;
    } cases[] = {
        {"</font><font size='99'>[系统]<br>x"},
        {"<a href='event:sendluapack`Buy`1'>x</a>"},
        {"20:00:sendluapack`Buy`1'"},
        {"&lt;b&gt; \"%s\" %d"},
        {"<fo[1区]nt size='99'>x", "<font size='99'>x"},
        {"我的坐标:<a href='event:sendluapack`4711`1`2\",9,9)~`m'>"},
        {"我的坐标:<a href='event:sendluapack`4711,1`1`2`m'>"},
        {"我的坐标:<a href='event:sendluapack`Buy`1'>"},
        {"sendluapack 我的坐标"},
        {"<i>x</i></i><i>y,AAAA</i><i>"},
        {"<i>slanted,0</i><i>coloured,2004</i>"},
        {linkTo("<b>&amp;", {.dwBaseID = -1, .nps = {{}}}), "<b>&amp;"},
        {"x\r\n[系统]y", "x  [系统]y"},
        {voiceText({"x\n[系统]y", "http://a", 1s}), "x [系统]y"},
        {voicePayload("file:///etc/passwd")},
        {voicePayload("/sdcard/a.amr")},
        {voicePayload("http://a/\n")},
        {R"({"text":"\u003cb\u003e[1\u533a]x","soundaddr":"aHR0cDovL2E=","time":"-5"})", "<b>x"},
        {"{\"text\":"},
    };
    // The bracketed mark is missing from the names expected below, while the tag and the quote
    // stay. The tag also gives the banner check something to find if a name got through as raw
    // markup.
    const std::string sender = "[7区]<b>恶'人";
    openWindow();
    for (const auto& [typed, shown] : cases) {
        SCOPED_TRACE(typed);
        hear({.btChatType = CHAT_TYPE_WORLD, .szName = sender, .boBanner = true, .szChatMsg = typed});
        EXPECT_EQ(windowLines().back(), "[世界]<b>恶'人:" + shown);
        EXPECT_EQ(hud::Hud::getme().broadcasts().back().find("<b"), std::string::npos);
        EXPECT_EQ(hud::Hud::getme().broadcasts().back().find("size='"), std::string::npos);
        tapLastLine();
        EXPECT_TRUE(control(nameMenu).visible());
        EXPECT_THAT(requests(), IsEmpty());
        EXPECT_THAT(server.sent<stClientErrorMsg>(), IsEmpty());
        EXPECT_FALSE(walks());
        tap(allTab);
    }
}

// The same records are read from the window and from the strip, which differ in how they show the
// VIP mark and private lines, and in which channels they show at all.
TEST_F(ChatWindow, ALineTakesTheFormOfItsChannelInWindowAndStrip) {
    constexpr u32 vip5 = 1 << 11;
    // The namesake has the player's name behind a mark. Such a line must read as one said to the
    // player, although the displayed name is the player's own; comparing names without the mark
    // would turn it into a line the player sent.
    const std::string me = ownName(), namesake = "[2区]" + me;
    const struct {
        ChatMessageEnDecoder line;
        std::string window, strip; // empty: not shown there
    } cases[] = {
        {{.btChatType = CHAT_TYPE_REFMSG, .szName = "甲", .dwVip = 0x300}, "[附近][VIP3]甲:x", "[附近][VIP]甲:x"},
        {{.btChatType = CHAT_TYPE_PRIVATE, .szName = me, .szTargetName = "[2区]甲"}, "[私聊]你对甲:x", ""},
        {{.btChatType = CHAT_TYPE_PRIVATE, .szName = namesake, .szTargetName = me},
         "[私聊]" + me + "对你说:x",
         "[私聊]" + me + "对你说:x"},
        {{.btChatType = CHAT_TYPE_PRIVATE, .szName = "甲", .szTargetName = me, .dwVip = vip5},
         "[私聊]甲对你说:x",
         "[私聊][VIP]甲:x"},
        {{.btChatType = CHAT_TYPE_SYSTEMNOTICE}, "[公告]x", "[公告]x"},
        {{.btChatType = CHAT_TYPE_GM, .szName = "甲"}, "[管理]甲:x", ""},
        {{.btChatType = CHAT_TYPE_MONSTER, .szName = "狼"}, "狼:x", ""},
    };
    Texts window, strip;
    // Each case is copied, since `cases` is const and the text still has to be filled in.
    for (auto [line, inWindow, inStrip] : cases) {
        line.szChatMsg = "x";
        hear(line);
        window.push_back(inWindow);
        if (!inStrip.empty()) strip.push_back(inStrip);
    }
    // The strip is read first, because opening the window takes it off the screen.
    EXPECT_EQ(stripLines(), strip);
    openWindow();
    EXPECT_EQ(windowLines(), window);
    tap(privateTab);
    pass(100ms);
    // Cases 1 to 3 are the private ones, so inserting a case before them shifts these indices.
    EXPECT_EQ(windowLines(privateLines), (Texts{window[1], window[2], window[3]}));
}

// The heights grow by 24 for each line of text: 28, 52 and 76. Both 60 and 90 characters give 76,
// which shows that the height stops at three lines.
TEST_F(ChatWindow, AStripRowHasRoomForUpToThreeLinesOfText) {
    for (const auto& [characters, height] : {std::pair{10, 28}, {35, 52}, {60, 76}, {90, 76}}) {
        hear(CHAT_TYPE_WORLD, "甲", repeated(characters));
        EXPECT_EQ(rowsOf(control<Q8ListBox>("control", stripList)).back()->height(), height) << characters;
    }
}

TEST_F(ChatWindow, AFloodIsPacedAndOnlyItsNewestLinesStay) {
    openWindow();
    // All hundred lines are pushed before time runs again, so they reach the client as one burst.
    for (int i = 1; i <= 100; ++i)
        server.push(ChatMessageEnDecoder{.btChatType = CHAT_TYPE_WORLD, .szName = "甲", .szChatMsg = toText(i)});
    pass(320ms);
    // After about a third of a second only 4 to 11 rows may be there, so the burst is spread over
    // time instead of being shown at once.
    EXPECT_THAT(windowLines().size(), testing::AllOf(testing::Gt(3u), testing::Le(11u)));
    pass(10s);
    // At most 81 additions mean that at least 19 of the 100 lines never enter this history. What
    // is left out must be old, as the world tab still ends with 81 to 100.
    EXPECT_LE(Chat::getme().history(Chat::allLines).everAdded, 81u);
    EXPECT_EQ(windowLines().size(), 40u);
    tap(worldTab);
    pass(100ms);
    EXPECT_EQ(windowLines(worldLines).front(), "[世界]甲:81");
    EXPECT_EQ(windowLines(worldLines).back(), "[世界]甲:100");
    key(Key::back);
    // Gives the window time to slide out and the strip time to come back before its rows are
    // counted.
    pass(500ms);
    EXPECT_EQ(stripLines().size(), 21u);

    // This command is handled in the client and empties the strip.
    Chat::getme().SendChat("@clearchat");
    pass(100ms);
    EXPECT_THAT(stripLines(), IsEmpty());
}

// The finger goes down, a line arrives, and the finger lifts at the same point. Redrawing the list
// in between could move or replace the row under the finger, and the tap would then be lost or hit
// another line. The new line therefore shows only after the touch.
TEST_F(ChatWindow, ALineThatComesDuringATapWaitsForItsEnd) {
    openWindow();
    for (int i = 0; i < 20; ++i) hear(CHAT_TYPE_WORLD, "甲", "x");
    // Taken in stage coordinates before the touch, so that both phases use the same point whatever
    // happens to the rows.
    const Point place = rowsOf(control<Q8ListBox>(allLines)).back()->toGlobal({30, 16});
    touch(Touch::began, place);
    hear(CHAT_TYPE_WORLD, "乙", "y");
    touch(Touch::ended, place);
    EXPECT_TRUE(control(nameMenu).visible());
    pass(100ms);
    EXPECT_EQ(windowLines().back(), "[世界]乙:y");
}

TEST_F(ChatWindow, TheTargetsNameShowsExactlyWhenTheNextLineIsPrivate) {
    // These two aren't tabs: `whisperTo` opens the private page by name, and `stay` touches
    // nothing, so the first step sees the window as it opens.
    constexpr int whisperTo = -1, stay = 0;
    // The tab for all lines has no channel of its own and follows the last one spoken on. After
    // speaking on 8 it stays on 8; after a private line it stays with that target. The last two
    // steps select the private tab without speaking and return, and the destination is 8 again,
    // since looking at a tab doesn't count as using it.
    const struct {
        int tab;
        bool speaks;
        std::string goesTo;
    } steps[] = {{stay, false, "2>"},
                 {allTab, true, "0>"},
                 {worldTab, true, "8>"},
                 {allTab, true, "8>"},
                 {whisperTo, false, "1>[2区]甲"},
                 {allTab, true, "1>[2区]甲"},
                 {worldTab, true, "8>"},
                 {privateTab, false, "1>[2区]甲"},
                 {allTab, true, "8>"}};
    openWindow();
    for (const auto& [tab, speaks, goesTo] : steps) {
        SCOPED_TRACE(goesTo);
        if (tab == whisperTo) openWindow({"private", "[2区]甲"});
        else if (tab != stay) tap(tab);
        const bool isPrivate = goesTo.starts_with("1>");
        EXPECT_EQ(control(privateTarget).visible(), isPrivate);
        // The target's name takes 30 units from the list, 440 down to 410, and must give them back
        // when it hides.
        EXPECT_EQ(control(allLines).height(), isPrivate ? 410 : 440);
        // The number before `>` is the channel: `1>[2区]甲` gives 1.
        EXPECT_EQ(Chat::getme().destination().channel, leadingInt(goesTo));
        if (!speaks) continue;
        say("x");
        // Expecting a single entry in each round relies on `said` returning only what was sent
        // since the previous call.
        EXPECT_THAT(said(), ElementsAre(goesTo + ":x"));
    }
}

// Each refusal must show its own notice and leave the typed text in the input, so that the player
// can correct it or send it elsewhere.
TEST_F(ChatWindow, ARefusedInputIsKept) {
    const struct {
        int tab;
        std::string typed, refusal;
    } cases[] = {{nearbyTab, "", "请先输入要说的话"},
                 {nearbyTab, repeated(61), "输入的内容过长"},
                 {guildTab, "x", "你还没有加入帮会"},
                 {teamTab, "x", "你还没有队伍"},
                 {privateTab, "x", "请先选择私聊对象"}};
    openWindow();
    for (const auto& [tab, typed, refusal] : cases) {
        tap(tab);
        say(typed);
        EXPECT_EQ(shownNotice(), refusal);
        EXPECT_EQ(control<Q8Edit>(input).text(), typed);
    }
    tap(nearbyTab);
    // Sixty characters is the longest text that goes out; the 61 in the table are refused.
    say(repeated(60));
    tap(privateTab);
    say("x");
    tap(allTab);
    say("y");
    EXPECT_THAT(said(), ElementsAre("2>:" + repeated(60), "2>:y")) << "a refused line's channel isn't the last one used";
    EXPECT_EQ(control<Q8Edit>(input).text(), "");

    // With the connection closed, sending fails for a reason outside the text, and the input must
    // be kept just the same.
    server.close();
    say("x");
    EXPECT_EQ(control<Q8Edit>(input).text(), "x");
}

// The sent lines are read once, after all the commands, so a single local one that slipped out
// would show up beside `@level`. The entry `say @lua` covers a command that doesn't stand at the
// start of the line.
TEST_F(ChatWindow, LocalCommandsAreNeverSentButTheServersAre) {
    Chat& chat = Chat::getme();
    for (const char* command : {"@gc", "@stopTask", "@dialog", "@packmsg", "@fix", "@chargetest", "say @lua", "@checkui"})
        chat.SendChat(command);
    chat.SendChat("@lua+opendialog+BossSkip+1`30");
    EXPECT_TRUE(dialogIsShown("BossSkip"));
    chat.SendChat("@level lvl=3");
    EXPECT_THAT(said(), ElementsAre("2>:@level lvl=3"));

    // The report is stored as GB2312 and has to be converted before it can be searched for UTF-8
    // text. A missing file makes `value()` throw, which fails the test.
    const std::string audit = fromGB2312(asText(Files::getme().data.read("uifiles.txt").value()));
    EXPECT_THAT(audit, HasSubstr("资源未调用:ui_chat voice_message_as\n")) << "only the code names it";
    EXPECT_THAT(audit, testing::Not(HasSubstr("ui_chat chat_tab_1\n")));
}

// The name must reach each record with its bracketed mark, although the window shows it without. A
// name rebuilt from the displayed text would fail here.
TEST_F(ChatWindow, EachButtonOfTheNameMenuActsOnTheNameAsReceived) {
    const std::string name = "[2区]甲";
    // The argument serves only to name the record type. The returned check wants exactly one such
    // record, so `server.forget()` has to run before each button.
    const auto wasSent = [&]<class Record>(Record) {
        return [this, name] { return server.sent<Record>().size() == 1 && server.sent<Record>()[0].szName == name; };
    };
    // The player has no team yet, so the invitation can't go out until the server reports a new
    // one; the check plays that answer itself.
    const auto invitesOnceTheTeamExists = [&] {
        server.push(TeamBuildDecoder{});
        return wasSent(TeamInviteEnDecoder{})();
    };
    // Looks first that nothing was sent while the question is open, then confirms it. Checking
    // after `ok()` alone wouldn't notice a button that acts without asking.
    const auto asksThenBlacklists = [&] {
        const bool waited = server.sent<stRelationAdd>().empty();
        alertdialogmanager::getme().ok();
        return waited && wasSent(stRelationAdd{})() && server.sent<stRelationAdd>()[0].btType == LIST_BLOCK;
    };
    // The button for the private page comes last because it leaves the window on another tab; the
    // checks after the loop first tap their way back.
    const std::pair<int, std::function<bool()>> buttons[] = {
        {37, wasSent(GetOtherPlayerInfoEncoder{})},
        {38, invitesOnceTheTeamExists},
        {39, wasSent(stGlobalGuildInviteInter{})},
        {40, wasSent(stRelationAdd{})},
        {59, asksThenBlacklists},
        {62, wasSent(stHalvardMasterBlanUser{})},
        {36, [&] { return dialogIsShown("chatDialog", "private") && Chat::getme().destination().target == name; }}};

    // Button 62 is offered only to the city's owner, so the player has to be the owner while the
    // loop runs.
    hud::GameData::getme().cityOwnerName = ownName();
    openWindow();
    hear(CHAT_TYPE_WORLD, name, "x");
    for (const auto& [button, acted] : buttons) {
        server.forget();
        tapLastLine();
        tap(button);
        EXPECT_TRUE(acted()) << button;
        EXPECT_FALSE(control(nameMenu).visible());
    }

    hud::GameData::getme().cityOwnerName = "乙";
    tap(allTab);
    tapLastLine();
    EXPECT_FALSE(control(62).visible()) << "a former owner bans nobody";
    // The player's own line offers no menu, and a tap on it also puts away the one left open by
    // the tap before.
    hear(CHAT_TYPE_WORLD, ownName(), "x");
    tapLastLine();
    EXPECT_FALSE(control(nameMenu).visible());
}

// Covers a map that can't be shared, one that can, and a repeat that comes too soon. The refused
// attempt doesn't start the waiting time, as the next tap goes out with no time in between.
TEST_F(ChatWindow, APlaceGoesOutInItsFixedFormAndNotTooOften) {
    constexpr int shareButton = 63, listedMap = 4300;
    gamemap& map = gamemap::getme();
    const auto [x, y] = MainPlayer::getme().cell();
    // Keeps the real map's number, which is put back before time runs.
    const int town = std::exchange(map.m_nMapID, listedMap);
    openWindow();
    tap(shareButton);
    EXPECT_EQ(shownNotice(), "该地图无法发送坐标");

    // 430 must pass although 4300 is refused, so the numbers have to be compared whole and not by
    // their leading digits.
    map.m_nMapID = 430;
    map.m_szMapName = "青石镇";
    tap(shareButton);
    map.m_nMapID = town;
    pass(9s);
    tap(shareButton);
    EXPECT_EQ(shownNotice(), "操作频繁，请稍后再试");
    // The form is compared to the last character, including the two spaces after `font`. The cell
    // appears twice, once as the link's arguments and once in the visible text.
    EXPECT_THAT(said(), ElementsAre(formatText("2>:我的坐标:<a href='event:sendluapack`430`%d`%d`青石镇'>"
                                               "<font  color='#cc00'>【<u>青石镇%d,%d</u>】</font>",
                                               x, y, x, y)));
}

TEST_F(ChatWindow, ATapOnAPlaceWalksThereUnlessAnEventMapIsInTheWay) {
    constexpr int town = 1001, eventMap = 4300;
    openWindow();
    // The map's name comes from the sender too, so a tag in it has to appear as text.
    hear(CHAT_TYPE_WORLD, "甲", placeText({eventMap, 1, 2, "<b>"}));
    EXPECT_EQ(windowLines().back(), "[世界]甲:我的坐标:【<b>1,2】");
    tapLastLine();
    EXPECT_EQ(shownNotice(), "请前往对应的活动地图");

    // One line is tapped twice. On the event map the tap is refused with a notice; back in the
    // town the same tap sets the destination, which shows that the map is checked at the tap and
    // not on arrival.
    hear(CHAT_TYPE_WORLD, "甲", placeText({town, 40, 36, "青石镇"}));
    gamemap::getme().m_nMapID = eventMap;
    tapLastLine();
    EXPECT_EQ(shownNotice(), "请先前往对应地图");
    EXPECT_FALSE(walks());

    gamemap::getme().m_nMapID = town;
    tapLastLine();
    EXPECT_EQ(MapRoute::getme().pathDestination(), (MapRoute::Destination{town, {40, 36}}));
    EXPECT_FALSE(control(nameMenu).visible());

    hear(CHAT_TYPE_WORLD, "甲", placeText({town, 999'999'999, 999'999'999, "青石镇"}));
    tapLastLine();
    pass(1s);
    EXPECT_THAT(requests(), IsEmpty()) << "a place far outside the map costs nothing";
}

// In the first line the command stands outside a link, so it is plain text and a tap runs nothing.
// In the second only `Join` may run, although `Buy` follows it. A plus sign ends the text of the
// first line, which loses `dropped`, but the one inside the link survives as the argument `1+2`.
TEST_F(ChatWindow, ASystemLineRunsOnlyItsFirstLink) {
    openWindow();
    script("opendialog`control`99+2+甲:sendluapack`Buy`1'+dropped");
    pass(150ms);
    EXPECT_EQ(windowLines().back(), "[系统]甲:sendluapack`Buy`1'");
    tapLastLine();
    script("opendialog`control`99+5+20:00 <a href='event:sendluapack`Join`1+2'>go</a><a href='event:sendluapack`Buy`1'>!</a>");
    pass(150ms);
    EXPECT_EQ(windowLines().back(), "[系统]20:00 go!");
    tapLastLine();
    EXPECT_THAT(requests(), ElementsAre("Join(1+2)"));
}

TEST_F(ChatWindow, ItemLinksShowTheirOwnNamesAndOpenTheTipWhateverTheSnapshotClaims) {
    // Closes the earlier tip first, so that the result comes from this tap; 0 means that no tip
    // opened.
    const auto tappedTip = [&](int list) {
        closeDialog("itemshowpanel");
        tapLastLine(list);
        return dialogIsShown("itemshowpanel") ? itemshowpanel::getme().getItem().dwBaseID : 0;
    };
    openWindow();
    hear(CHAT_TYPE_SYSTEM, "", "<i>剑,2004</i>和<i>药,101</i>");
    EXPECT_EQ(windowLines().back(), "[系统]剑和药");
    EXPECT_EQ(tappedTip(allLines), sword);

    constexpr int most = std::numeric_limits<int>::max(), least = std::numeric_limits<int>::min();
    for (const int extreme : {most, least}) {
        // The shift fits the extreme into the small field: the largest int gives 127 and the
        // smallest gives -128.
        items::stChatItemMsgStr forged{.dwCount = extreme, .dwEffId = u32(extreme), .btQuality = i8(extreme >> 24)};
        // Runs through all 256 values of an `i8`, each with source 0 and with a source equal to
        // the index, which makes 512 entries in one snapshot.
        for (int index = -128; index < 128; ++index)
            for (const int source : {0, index}) forged.nps.push_back({i8(source), i8(index), extreme});
        for (const int item : {101, 2020, sword}) {
            forged.dwBaseID = item;
            hear(CHAT_TYPE_WORLD, "甲", linkTo("宝", forged));
            EXPECT_EQ(tappedTip(allLines), item);
        }
    }
    closeDialog("itemshowpanel");
    tap(worldTab);
    // Keeps the next tap from being taken together with the last one as a double tap.
    pass(doubleTapTime);
    // The world tab doesn't open snapshots, so the same line leads to the sender's menu there.
    EXPECT_EQ(tappedTip(worldLines), 0);
    EXPECT_TRUE(control(nameMenu).visible());
}

// The phrase counts as a kick only on the centre channel; as a system banner it is merely shown,
// with `*` turned into `+` and nothing cut off at the plus sign.
TEST_F(ChatWindow, OnlyACentreNoticeAnnouncesAKickAndABannerComesWhole) {
    hear({.btChatType = CHAT_TYPE_SYSTEM, .boBanner = true, .szChatMsg = "强制断线+1*2"});
    EXPECT_THAT(hud::Hud::getme().broadcasts(), ElementsAre("强制断线+1+2"));
    EXPECT_FALSE(Session::getme().isForceKick());
    hear(CHAT_TYPE_CENTER, "", "你被强制断线");
    EXPECT_EQ(shownNotice(), "你被强制断线");
    // The first round checks 110 seconds after the notice and hears it again; the second checks
    // 110 seconds after the repeat, 220 after the first. Eleven more seconds make 121 since the
    // repeat, and the notice has lapsed. So it holds for a time between 110 and 121 seconds, and a
    // repeat starts it anew.
    for (const bool repeats : {true, false}) {
        pass(110s);
        EXPECT_TRUE(Session::getme().isForceKick());
        if (repeats) hear(CHAT_TYPE_CENTER, "", "你被强制断线");
    }
    pass(11s);
    EXPECT_FALSE(Session::getme().isForceKick()) << "it meant somebody else";
}

TEST_F(ChatWindow, AKickThatFollowsDuringAPauseIsStillOne) {
    hear(CHAT_TYPE_CENTER, "", "60秒后强制断线");
    socket.arrive(FrameWriter{}.frame(ChatMessageEnDecoder{.btChatType = CHAT_TYPE_WORLD, .szChatMsg = "x"}));
    socket.hangUp();
    // The clock jumps while a line and the hang-up still wait to be handled. Five minutes are
    // longer than a notice holds, so the disconnection must be judged without counting the pause
    // against it.
    clock.pass(5min);
    pass(1s);
    EXPECT_FALSE(Session::getme().isReconnect);
}

TEST_F(ChatWindow, TheEnterKeyOpensItUnlessAnAlertAsks) {
    alertdialogmanager::setAlertDialog({.content = "?"});
    key(Key::enter);
    EXPECT_FALSE(dialogIsShown("chatDialog"));
    // With the alert answered the same key opens the window, so it was the alert that held it
    // back.
    alertdialogmanager::getme().ok();
    key(Key::enter);
    EXPECT_TRUE(dialogIsShown("chatDialog"));
}

TEST(ChatKeyboard, OnADesktopALineFollowsTheOtherUntilBackClosesTheWindow) {
    TestChat game{false};
    game.key(Key::enter);
    for (const std::string& line : {ChatWindow::repeated(61), "一"s, "二"s}) { // the first is refused
        // A refused line stays in the input, so without this the next text would be added to the
        // 61 characters and refused as well.
        game.control<Q8Edit>(TestChat::input).setText("");
        // The text goes to the game's window and not to a control, so it arrives only if the input
        // still has the focus after Enter.
        game.window.textTyped(line);
        game.key(Key::enter);
        game.pass(5s);
    }
    EXPECT_THAT(game.said(), ElementsAre(HasSubstr("一"), HasSubstr("二")));
    game.key(Key::escape);
    game.pass(1s);
    EXPECT_FALSE(dialogIsShown("chatDialog"));
}

TEST_F(ChatWindow, ItReplacesTheStripUntilSomethingPutsItAway) {
    const_cast<std::string&>(text("changmapDialogs", 1)) = ""; // else the chat would stay open at a map change
    // The ways are the back key, the window's own button, the Hud's signal and a map change. Each
    // one starts from a window that the strip has just opened.
    const std::function<void()> waysOut[] = {[&] { key(Key::back); }, [&] { tap(61); }, [] { hud::Hud::getme().screenCleaned(); },
                                             [] {
                                                 Session::getme().SetGameProgress(PROG_LOADMAP);
                                                 Session::getme().SetGameProgress(PROG_GAME);
                                             }};
    for (const auto& putAway : waysOut) {
        tap("control", stripList);
        pass(500ms);
        EXPECT_EQ(chatDialog::getme().position(), (Point{0, stageHeight() - chatDialog::getme().height()}));
        EXPECT_FALSE(control("control", stripList).isOnScreen());
        putAway();
        pass(2s);
        // The window is only hidden and must still exist, since the next round uses the same one.
        ASSERT_TRUE(chatDialog::live());
        EXPECT_FALSE(dialogIsShown("chatDialog"));
    }
}

}
