/*
 * Plays the server to the guild window's storehouse, donation and red packet pages. The tests feed
 * it records with `hear` and orders with `script`, tap controls by number, and then read the
 * texts, the sheets and the requests that went out. A storehouse request gets no answer by itself,
 * so a test lists the items after the tap that asks for them. A second tap that follows too
 * closely is ignored, which is why some steps let `doubleTapTime` pass first.
 */
#include "engine/component/Q8UIManager.h"
#include "game/guild/TestGuild.h"
#include "game/hud/Hud.h"
#include "game/items/tip/ItemTips.h"
#include "ui/guild/window/guildDialog.h"

#include <gmock/gmock.h>

// What members share: the storehouse, donations and red packets.
namespace guild {

namespace {

struct GuildSharing : testing::Test, TestGuild {
    using Segment = stViewGuildPackageRet::Segment;
    // The sheets of the player's own items and of the storehouse. Both are filled up with empty
    // cells.
    enum Sheet { ownSheet = 136, storeSheet = 137 };
    // The names end in the items' levels. Only the sword (60 points) and the helmet (120) are for warriors alone.
    static constexpr int sword60 = 4301, staff65 = 4302, helmet70 = 4304, necklace75 = 4305;

    // The guild is entered before the dialog opens, and the frame afterwards lets the page lay
    // itself out. The page then waits for its data: opening the storehouse sends one request for
    // it.
    void openPage(std::string page, Position position = leader) {
        enterGuild(7, position);
        openDialog("guildDialog", {std::move(page)});
        frame();
    }
    GuildSharing() { subject = "guildDialog"; }
    // Stands for one message of a listing. A long listing is split into `first`, `middle` and
    // `last`; `only` is a whole listing in one message.
    void listStore(Segment which, std::initializer_list<int> baseIds) { // an item's id is its base id
        stViewGuildPackageRet segment{.dwStoretype = which};
        for (const int baseId : baseIds) segment.items.push_back(item(u64(baseId), baseId, 0).record());
        hear(segment);
    }
    std::size_t timesAsked() const { return server.sent<stViewGuildPackage>().size(); }

    auto contentsOf(int sheet) { return control<Q8TouchSheet>(sheet).getContents().children(); }
    // Leaves out the empty cells, so that tests can compare the items alone; `contentsOf` counts
    // the cells too. A child that isn't an itembox makes the cast throw and the test fail.
    std::vector<int> itemsIn(Sheet sheet) {
        std::vector<int> baseIds;
        for (DisplayObject* child : contentsOf(sheet))
            if (auto& cell = dynamic_cast<itembox&>(*child); cell.hasItem()) baseIds.push_back(cell.getStitem().dwBaseID);
        return baseIds;
    }
};

}

TEST_F(GuildSharing, TheStorehouseComesInSegmentsAndRecyclesOnlyWhatItsFiltersShow) {
    openPage("storehouse");
    listStore(Segment::first, {sword60, staff65});
    listStore(Segment::middle, {necklace75});
    listStore(Segment::last, {helmet70});
    EXPECT_EQ(itemsIn(storeSheet), (std::vector{sword60, staff65, necklace75, helmet70}));
    EXPECT_EQ(contentsOf(storeSheet).size(), 120u);

    tap(561);
    // The first request came from opening the page, the second from the filter.
    EXPECT_EQ(timesAsked(), 2u);
    listStore(Segment::only, {sword60, staff65, necklace75, helmet70});
    tap(608);
    tap(606);
    EXPECT_EQ(textOf(604), "回收价值：3");
    tap(602);
    // Each item goes out in a message of its own, and `islast` marks the end of the batch. The
    // staff and the necklace are in the listing too, but the filter hides them, so they must not
    // be recycled.
    const auto batch = server.sent<stGuidMasterRecoverItem>();
    ASSERT_EQ(batch.size(), 2u);
    EXPECT_EQ(std::tuple(batch[0].i64ItemId, batch[0].itemlv, batch[0].islast), std::tuple(Id64{sword60}, 79, false));
    EXPECT_EQ(std::tuple(batch[1].i64ItemId, batch[1].itemlv, batch[1].islast), std::tuple(Id64{helmet70}, 79, true));

    // The limit is inclusive: 60 points keep the sword for 60 in the list and drop the helmet for
    // 120.
    me().m_GuildJF = 60;
    tap(562);
    listStore(Segment::only, {sword60, helmet70});
    EXPECT_EQ(itemsIn(storeSheet), std::vector{sword60});

    tap(5); // the sheet is empty until the answer
    // 602 was tapped before, and without the wait this tap could be taken for its double.
    pass(doubleTapTime);
    tap(602);
    EXPECT_EQ(shownNotice(), "无可回收装备");
    enterGuild(7, elder);
    EXPECT_FALSE(control(608).visible() || control(594).visible());
}

// A listing that answers a filter starts at offset zero, while one that follows a donation keeps
// the offset the player scrolled to.
TEST_F(GuildSharing, AnotherFilterBeginsAtTheTopAndARefreshStays) {
    openPage("storehouse");
    listStore(Segment::only, {sword60, staff65});
    Q8TouchSheet& sheet = control<Q8TouchSheet>(storeSheet);
    for (const int filter : {561, 562}) {
        sheet.ScrollToEnd();
        const Point end = sheet.offset();
        // Without this, an unscrolled sheet would pass both comparisons below without proving
        // anything.
        ASSERT_LT(end.y, 0);
        hear(stBeginDonateEquipRet{});
        listStore(Segment::only, {sword60, staff65, helmet70});
        EXPECT_EQ(sheet.offset(), end);
        tap(filter);
        listStore(Segment::only, {sword60, staff65, helmet70});
        EXPECT_EQ(sheet.offset(), Point{});
    }
}

TEST_F(GuildSharing, ItemsMoveOnlyWhileTheWindowShows) {
    const items::stItem piece = item(9, sword60, 0);
    // Presses the donate and the take button of an item's tip, whether or not the window is open.
    const auto useBothButtons = [&] {
        for (const auto action : {items::TipAction::donate, items::TipAction::takeFromGuild})
            items::ItemTips::getme().perform(action, piece);
    };
    give({piece, item(10, sword, 1)});
    openPage("storehouse");
    EXPECT_EQ(itemsIn(ownSheet), std::vector{sword60});
    EXPECT_EQ(contentsOf(ownSheet).size(), 60u);
    useBothButtons();

    // Results with an error must not ask for the storehouse again, so the count stays at the one
    // request from opening.
    hear(stBeginDonateEquipRet{.btError = 3});
    hear(stBeginDonateEquipRet{.btError = 7});
    hear(stSucessGetGuildPackageItem{.btError = 1});
    EXPECT_EQ(shownNotice(), "这件装备不能捐献");
    EXPECT_EQ(timesAsked(), 1u);
    // Three successes, a donation, a withdrawal and a recycling, each ask once more: 1 + 3 = 4.
    hear(stBeginDonateEquipRet{});
    hear(stSucessGetGuildPackageItem{});
    hear(stGuidMasterRecoverItemRet{1});
    EXPECT_EQ(timesAsked(), 4u);
    give({}); // the bag may change after the result
    frame();
    EXPECT_TRUE(itemsIn(ownSheet).empty());
    // The bag changes while the window is hidden, so showing it again has to refresh the sheet.
    guildDialog::getme().hide();
    give({piece});
    guildDialog::getme().show();
    frame();
    EXPECT_EQ(itemsIn(ownSheet), std::vector{sword60});

    closeDialog("guildDialog");
    // With the window closed, neither the buttons nor a late result may send anything. The counts
    // below are still those from the time it was open.
    useBothButtons();
    hear(stBeginDonateEquipRet{});
    EXPECT_EQ(timesAsked(), 4u);
    EXPECT_EQ(server.sent<stBeginDonateEquip>().size(), 1u);
    EXPECT_EQ(server.sent<stWantGetGuildPackageItem>().size(), 1u);
}

// Gold is given in units of 10000 and may be paid from bound gold too: 23000 + 4000 = 27000 makes
// 2 units. Money is given one by one, and bound gold doesn't raise its limit. The case with
// 8000000000 fails if the sum or the product is kept in 32 bits.
TEST_F(GuildSharing, ADonationIsCappedAtWhatThePlayerHasAndSentOnceHeHasSeenThat) {
    enum Opener { gold = 155, money = 512 };
    const struct {
        Opener opener;
        u32 owned, boundGold;
        std::string typed, capped, sent;
    } cases[]{{gold, 23'000, 4'000, "1", "1", "2,10000"},
              {gold, 23'000, 4'000, "50000", "2", "2,20000"},
              {gold, 4'000'000'000, 4'000'000'000, "9999999999", "800000", "2,8000000000"},
              {money, 70, 90'000, "99", "70", "1,70"},
              {money, 70, 0, "50", "50", "1,50"},
              {money, 70, 0, "", "", "1,0"}};
    openPage("information");
    for (const auto& [opener, owned, boundGold, typed, capped, sent] : cases) {
        me().m_dwGold = owned;
        me().m_dwMoney = owned;
        me().m_dwBindGold = boundGold;
        tap(opener);
        tap(577);
        window.textTyped(typed);
        if (capped != typed) {
            server.forget();
            // The first tap replaces the typed number by the limit and sends nothing. The second
            // comes too soon to count, so the player can't give a number he hasn't seen.
            for (int i = 0; i < 2; ++i) tap(573);
            EXPECT_EQ(requests(), std::vector<std::string>{}) << "a double tap has only lowered the number";
            EXPECT_EQ(control<Q8Edit>(577).text(), capped);
            pass(doubleTapTime);
        }
        tap(573);
        EXPECT_EQ(requests().back(), "HangHuiJuanXIan(" + sent + ")");
        EXPECT_FALSE(control(564).visible());
    }
}

// The openings follow on from each other. The 20 typed for money is still there at the next
// opening for money, but gold starts empty, and by the last opening money has lost its number as
// well.
TEST_F(GuildSharing, ADonationsNumberStaysOnlyForItsCurrency) {
    enum Opener { gold = 155, money = 512 };
    constexpr int close = 567;
    const struct {
        Opener opener;
        std::string shown, typed;
    } openings[]{{money, "", "20"}, {money, "20", "20"}, {gold, "", "3"}, {gold, "3", "3"}, {money, "", ""}};
    // Enough of both that the limit doesn't touch the typed numbers: a million gold makes 100
    // units.
    me().m_dwGold = me().m_dwMoney = 1'000'000;
    openPage("information");
    for (const auto& [opener, shown, typed] : openings) {
        tap(opener);
        EXPECT_EQ(control<Q8Edit>(577).text(), shown);
        tap(577);
        control<Q8Edit>(577).setText(typed);
        tap(close);
    }
}

TEST_F(GuildSharing, RedPacketsShowTheirLogAtOnceAndAnOldCountdownStops) {
    enterGuild(7);
    // The packet is announced before the page exists, and the log must list it without waiting for
    // an answer. The zone in brackets is cut off, and the name's angle brackets are escaped so
    // that they aren't read as markup.
    script("opendialog`control`17+0+[2区]<甲>+500");
    openPage("redpackets");
    EXPECT_EQ(requests().back(), "hanghuihongbao_dakai(guildDialog`1)");
    ASSERT_EQ(contentsOf(200).size(), 1u);
    EXPECT_EQ(dynamic_cast<Row&>(*contentsOf(200)[0]).get<Q8Label>(204).text(), escapeMarkup("<甲>"));

    // The time runs for 24 hours from the one sent, so 23 hours ago leaves one hour, and two
    // seconds later the text is just below it.
    script(formatText("opendialog`guildDialog`1&&a=%d+x", std::chrono::system_clock::to_time_t(Clock::getme().date() - 23h)));
    pass(2s);
    EXPECT_THAT(textOf(187), testing::StartsWith("00:59:5"));
    // An empty answer ends the countdown. If the old one still ran, it would write its time over
    // the zeros within the two seconds.
    script("opendialog`guildDialog`1&&");
    pass(2s);
    EXPECT_EQ(textOf(187), "00:00:00");
    EXPECT_EQ(textOf(185), "0");

    const auto choose = [this](int box, float position) {
        tap(box);
        pass(doubleTapTime);
        // Taps the middle of a row in the opened list, whose rows are 42 high: the third row is at
        // 42 * 3 - 21 = 105.
        tap(control(408).toGlobal({80, 42 * position - 21}));
    };
    choose(103, 3);
    choose(236, 2);
    pass(doubleTapTime);
    tap(182);
    EXPECT_EQ(requests().back(), "HangHuiGuanLi_QiFu(3,2)");
    EXPECT_EQ(textOf(181), "500");
}

TEST_F(GuildSharing, TheIconOfARedPacketGoesOnceItsPageShowsIt) {
    const auto hasIcon = [] { return hud::Hud::getme().hasTip(hud::Hud::redPacket); };
    const auto handOut = [this] { script("opendialog`control`17+0+甲+500"); };
    handOut();
    openPage("members");
    EXPECT_TRUE(hasIcon());
    tap(254);
    EXPECT_FALSE(hasIcon());
    // Clears the request from opening the page, so that the one below can only come from the new
    // packet.
    server.forget();
    pass(1s);
    handOut();
    EXPECT_FALSE(hasIcon());
    EXPECT_THAT(requests(), testing::ElementsAre("hanghuihongbao_dakai(guildDialog`1)")) << "he may be able to grab this one too";
    tap(4);
    handOut();
    EXPECT_TRUE(hasIcon()) << "another page hides the news";
}

}
