#include "engine/component/Q8UIManager.h"
#include "game/items/TestItems.h"
#include "game/items/recycling/ExperienceHold.h"
#include "ui/shops/treasure/treasure2dialog.h"
#include "ui/shops/treasure/treasuredialog.h"
#include "ui/widgets/itemshowpanel.h"

#include <gmock/gmock.h>

namespace shops {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

struct Hunt : testing::Test, items::TestItems {
    static constexpr auto hunt = "treasuredialog", exchange = "treasure2dialog";
    static constexpr int ticket = 353;

    // The rows of a touch sheet, or of the SheetList inside it.
    static std::vector<Row*> rowsOf(std::string_view name, int sheet) {
        std::vector<Row*> rows;
        const std::function<void(Q8TouchSheet&)> gather = [&](Q8TouchSheet& from) {
            for (DisplayObject* child : from.getContents().children())
                if (auto* list = dynamic_cast<SheetList*>(child)) gather(*list);
                else if (auto* row = dynamic_cast<Row*>(child)) rows.push_back(row);
        };
        gather(control<Q8TouchSheet>(name, sheet));
        return rows;
    }
    void open(std::string_view name, const Wish& wish = {}) {
        openDialog(name, wish);
        pass(100ms);
    }
    void openWarehouse(const std::string& entries) {
        script("opendialog`control`7+0+" + entries);
        open(hunt);
        tap(hunt, 102);
        pass(500ms);
    }
    std::vector<std::string> sentBy(std::string_view name, int control) {
        server.forget();
        tap(name, control);
        return requests();
    }
};

TEST_F(Hunt, ADrawOrAPurchaseButNeverBothAndNotTwiceInHalfASecond) {
    open(hunt);
    EXPECT_THAT(sentBy(hunt, 25), IsEmpty()) << "the tickets may yet come";
    give({item(1, ticket, 0, 3)});
    pass(500ms);
    EXPECT_THAT(sentBy(hunt, 25), ElementsAre("CangbaotuBuy(7,2)"));
    pass(300ms);
    EXPECT_THAT(sentBy(hunt, 24), IsEmpty());
    pass(200ms);
    EXPECT_THAT(sentBy(hunt, 24), IsEmpty()) << "the first draw's answer is still to come";
    script("opendialog`treasuredialog`4");
    pass(500ms);
    EXPECT_THAT(sentBy(hunt, 24), ElementsAre("cbg_choujiang(1)"));
}

TEST_F(Hunt, TheConfirmationBuysWhatItShowsIfTheIngotsSuffice) {
    give({item(1, ticket, 0, 6)});
    me().m_dwMoney = 1000;
    open(hunt);
    tap(hunt, 141);
    EXPECT_THAT(sentBy(hunt, 25), IsEmpty());
    EXPECT_EQ(textOf(hunt, 133), "1000");
    EXPECT_FALSE(control<Q8CheckBox>(hunt, 140).selected());
    server.close();
    tap(hunt, 135);
    comeBack();
    pass(100ms);
    EXPECT_THAT(sentBy(hunt, 135), ElementsAre("CangbaotuBuy(4,2)"));

    pass(500ms);
    tap(hunt, 25);
    give({item(1, ticket, 0, 5)}); // an earlier draw has used a ticket
    EXPECT_FALSE(control(hunt, 135).isOnScreen());

    me().m_dwMoney = 999;
    pass(500ms);
    tap(hunt, 25);
    EXPECT_THAT(sentBy(hunt, 135), testing::Not(Contains(HasSubstr("CangbaotuBuy"))));
    EXPECT_FALSE(dialogIsShown(hunt));
    EXPECT_TRUE(dialogIsShown("malldialog"));
}

TEST_F(Hunt, AShorterStageLeavesNoEarlierPrizeInThePreviews) {
    const auto previewsOnDay = [&](int day) {
        script("opendialog`treasuredialog`9`" + toText(day));
        std::vector<int> ids;
        for (DisplayObject* child : control<Q8Panel>(hunt, 22).children())
            if (const auto* cell = dynamic_cast<itembox*>(child); cell && cell->visible())
                ids.push_back(cell->getStitem().dwBaseID);
        return ids;
    };
    open(hunt);
    EXPECT_EQ(previewsOnDay(1).size(), 6u);
    EXPECT_THAT(previewsOnDay(36), ElementsAre(212, 621, 213, 1402));
}

TEST_F(Hunt, TheHintsChooseThePageUnlessALinkOpensIt) {
    const std::string due = R"("1": {"t2": "bz", "st": 1})", waiting = R"("2": {"t2": "ck", "st": 2, "co": 3})";
    const struct {
        std::string hints, wish;
        int page;
        bool acknowledges;
    } cases[] = {{due, "", 0, true},
                 {waiting, "", 1, false},
                 {due + ',' + waiting, "", 1, false},
                 {due + ',' + waiting, "outside", 0, false}};
    for (const auto& c : cases) {
        script(R"(opendialog`IconTip`1`{"baozang": {"baozang": {"content": {)" + c.hints + "}}}}");
        server.forget();
        open(hunt, {.page = c.wish});
        EXPECT_EQ(control<Q8Tab>(hunt, 111).selectindex(), c.page) << c.hints;
        EXPECT_EQ(std::ranges::count(requests(), "TiShi_Set(baozang,baozang,bz)"), c.acknowledges) << c.hints;
        closeDialog(hunt);
    }
}

TEST_F(Hunt, TheFirstOpeningAsksForTheRecordsAlsoBehindNews) {
    const auto players = [] {
        std::string names;
        for (const TreasureRecord& record : treasureData::getme().records()) names += record.player;
        return names;
    };
    const std::string request = "cangbaoge_getrecord(treasuredialog`7)";
    script("opendialog`control`8+乙+101+1");
    open(hunt);
    EXPECT_THAT(requests(), Contains(request));
    script("opendialog`treasuredialog`7+乙=101+甲=101");
    EXPECT_EQ(players(), "乙甲");

    closeDialog(hunt);
    server.forget();
    open(hunt);
    EXPECT_THAT(requests(), testing::Not(Contains(request)));
}

TEST_F(Hunt, LongListsAreCutAndNamesArePlainText) {
    std::string entries = "101=1", records = "+[3区]<u>甲=101";
    for (int i = 1; i < 150; ++i) entries += i == 149 ? "+999999=1" : "+102=1";
    for (int i = 1; i < 60; ++i) records += "+乙=101";
    openWarehouse(entries);
    script("opendialog`treasuredialog`7" + records);
    tap(hunt, 101);
    pass(2s);
    EXPECT_EQ(rowsOf(hunt, 80).size(), 140u);
    ASSERT_EQ(rowsOf(hunt, 88).size(), 20u);
    ASSERT_EQ(rowsOf(hunt, 93).size(), 51u);
    EXPECT_THAT(rowsOf(hunt, 88)[0]->get<Q8Label>(92).text(), HasSubstr("数据库没有找到该物品"));
    EXPECT_EQ(rowsOf(hunt, 93)[0]->get<Q8Label>(95).text(), escapeMarkup("<u>甲"));
    tap(rowsOf(hunt, 93)[0]->get<Q8Label>(97));
    EXPECT_EQ(itemshowpanel::getme().getItem().dwBaseID, potion);

    script("opendialog`control`7+0");
    EXPECT_EQ(rowsOf(hunt, 88).size(), 20u);
}

TEST_F(Hunt, TappedCellsAreTakenUntilTheListChanges) {
    openWarehouse("101=1+102=1+103=1");
    for (const std::size_t cell : {2, 0, 2, 3}) {
        tap(*rowsOf(hunt, 80)[cell]);
        itemshowpanel::getme().hide();
    }
    script("opendialog`control`7+0+101=1+102=1+103=1+104=1"); // a draw has added a prize
    EXPECT_THAT(sentBy(hunt, 77), ElementsAre("cangbaoge_lingqu(1,3+1,treasuredialog`5)"));
    EXPECT_THAT(sentBy(hunt, 77), IsEmpty()) << "the same positions may hold other prizes by now";
    script("opendialog`control`7+0+104=1");
    answer();
    EXPECT_THAT(sentBy(hunt, 77), ElementsAre("cangbaoge_lingqu(1,,treasuredialog`5)"));
    script("opendialog`control`7+0+104=1");
    answer();
    EXPECT_THAT(sentBy(hunt, 78), ElementsAre("cangbaoge_lingqu(0,0,treasuredialog`5)"));
    EXPECT_THAT(sentBy(hunt, 142), IsEmpty()) << "the use of experience moves the positions too";
}

TEST_F(Hunt, EachFillJudgesAnewWhatMayBeRecycled) {
    // 2009: for another job; 2001: a sword; 101: a potion; 2016: too good to be recycled; 26321: needs rebirths.
    constexpr auto entries = "2009=1+2009=1+2001=1+101=1+2016=1+26321=1";
    wear({improved(item(1, sword, 3), 50)});
    openWarehouse(entries);
    EXPECT_THAT(sentBy(hunt, 144), ElementsAre("caobaogehuishousys(26321)"));
    EXPECT_TRUE(items::ExperienceHold::getme().m_boExpbloodpause());
    answer();
    EXPECT_THAT(sentBy(hunt, 143), IsEmpty());

    script("opendialog`control`7+0+"s + entries);
    server.push(BagItemDeleteDecoder{items::TYPE_EQUIP, {1}});
    script("opendialog`control`7+0+"s + entries);
    EXPECT_THAT(sentBy(hunt, 143), ElementsAre("caobaogehuishousys(2009)"));
}

TEST_F(Hunt, TheExchangeSendsTheOfferThatWasAskedAbout) {
    script("opendialog`treasure2dialog`4+10");
    EXPECT_FALSE(treasure2dialog::live());
    open(exchange);
    EXPECT_THAT(requests(), ElementsAre("BZ_SendPlaneMsg(0,0,treasure2dialog`3,1)"));
    script("opendialog`treasure2dialog`3+20+101&2001=1&jf=20+102&2005=1&jf=21");
    pass(100ms);
    ASSERT_EQ(rowsOf(exchange, 63).size(), 2u);
    EXPECT_FALSE(rowsOf(exchange, 63)[1]->get<Q8Button>(29).visible());

    tap(rowsOf(exchange, 63)[0]->get<Q8Button>(29));
    script("opendialog`treasure2dialog`3+20+101&101=1&jf=1");
    pass(100ms);
    server.forget();
    alertdialogmanager::getme().ok();
    EXPECT_THAT(requests(), ElementsAre("BZ_DuiHuanSys(2001,1)"));

    EXPECT_THAT(sentBy(exchange, 32), ElementsAre("BZ_SendPlaneMsg(0,0,treasure2dialog`3,2)"));
    EXPECT_THAT(rowsOf(exchange, 63), IsEmpty());
}

TEST_F(Hunt, TheExchangeOpensOnItsFirstHintAndReadsItsCodes) {
    script(R"(opendialog`IconTip`1`{"dh": {"dh": {"content": {"1": {"t2": "qt", "st": 1}, "2": {"t2": "zh", "st": 1}}}}})");
    open(exchange);
    EXPECT_EQ(requests().back(), "BZ_SendPlaneMsg(0,0,treasure2dialog`3,3)");
    server.forget();
    script("opendialog`treasure2dialog`5,6");
    script("opendialog`treasure2dialog`5,4");
    EXPECT_THAT(requests(), ElementsAre("BZ_SendPlaneMsg(0,0,treasure2dialog`3,4)"));
    script("opendialog`treasure2dialog`1,甲+101+乙+102+丙,丁+103");
    pass(100ms);
    EXPECT_EQ(rowsOf(exchange, 43).size(), 2u);
}

}
}
