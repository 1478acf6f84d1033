/*
 * Drives the wardrobe with script messages as the server would send them and with taps, then reads
 * the rows, the doll and the recorded requests. The fixture opens the dialog and answers its first
 * question with empty states, so the tests start on the wings tab with no answer outstanding. The
 * cases cover late replies, time labels, trying on, and looks that change on the player.
 */
#include "ui/character/wardrobe/AttireDialog.h"

#include "engine/component/Q8TouchSheet.h"
#include "engine/component/Q8UIManager.h"
#include "game/items/TestItems.h"

#include <gmock/gmock.h>

namespace character {
namespace {

struct Wardrobe : testing::Test, items::TestItems {
    // The values are the control ids of the lists, counting up from 39 in the order of the tabs,
    // so they serve directly in row().
    enum List { dresses = 39, weapons, wings, titles };
    Wardrobe() {
        openDialog("AttireDialog");
        frame();
        states("{}");
    }
    // The index counts the children of the list. It equals the index in the dialog's `rows` only
    // as long as no id before it lacks its configuration.
    static WardrobeRow& row(List list, std::size_t index) {
        return dynamic_cast<WardrobeRow&>(*AttireDialog::getme().get<Q8TouchSheet>(list).getContents().children()[index]);
    }
    // The 1 is the code under which the dialog registers takeStates.
    void states(const std::string& json) { script("opendialog`AttireDialog`1`" + json); }
    void showPlayer(int sex, int dress, int wing = 0) {
        PlayerIntoViewDecoder self = TestCreatures::player(me().id(), me().cell(), "我");
        self.feature.common.Feature.sex = i8(sex);
        self.feature.common.Feature.dress = u32(dress);
        self.feature.common.dwWingId = u16(wing);
        server.push(self);
    }
};

TEST_F(Wardrobe, TakesTheStatesOfTheTabThatShows) {
    dealWithAll();
    // The pause lets the second tap count, as it would otherwise come within the double-tap time
    // of the first.
    for (const int tab : {2, 4}) tap("AttireDialog", tab), pass(doubleTapTime);
    EXPECT_THAT(requests(), testing::IsSupersetOf({"dressPanel(1)", "dressPanel(2)"}));
    states(R"({"1": {"open": 0, "status": 0}, "2": {"open": 0, "status": 0}})"); // the late reply about the dresses
    EXPECT_TRUE(row(weapons, 1).isOpen());

    dealWithAll();
    states(R"({"1": {"open": 1, "status": 90061}, "2": {"open": 0, "status": 0}})");
    // 90061 seconds are 86400 + 3600 + 60 + 1, that is one day, one hour, one minute and a second
    // that the format leaves out.
    EXPECT_THAT(row(weapons, 0).get<Q8Label>(38).text(), testing::HasSubstr("1天01时01分"));
    EXPECT_FALSE(row(weapons, 1).isOpen());

    states(R"({"1": {"open": 1, "status": 0}, "2": {"open": 1, "status": -1}, "4": {"open": 0}})");
    // A countdown that was still running would write into the label again during these two
    // seconds.
    pass(2s);
    EXPECT_EQ(row(weapons, 0).get<Q8Label>(38).text(), "");
    EXPECT_FALSE(row(weapons, 0).get<Q8Button>(13).enabled());
    EXPECT_TRUE(row(weapons, 1).isOpen());
    // The wings never got these states, since the tab asked last was the weapons.
    EXPECT_FALSE(row(wings, 0).get<Q8Button>(13).enabled());
}

TEST_F(Wardrobe, ATitleThatBecomesPermanentShowsItsDescriptionAgain) {
    tap("AttireDialog", 8);
    const Q8Label& label = row(titles, 0).get<Q8Label>(36);
    const std::string description = label.text();
    states(R"({"1": {"status": 600}})");
    EXPECT_NE(label.text(), description);
    states(R"({"1": {"status": -1}})");
    pass(2s);
    EXPECT_EQ(label.text(), description);
}

TEST_F(Wardrobe, AnOpenRowIsTriedOnUntilTheWardrobeIsShownAgain) {
    AttireDialog& wardrobe = AttireDialog::getme();
    // The doll is made as a member and the title picture is added in the constructor's body, hence
    // the first and the last child.
    const auto& preview = wardrobe.get<Q8Panel>(37).children();
    const auto& doll = dynamic_cast<PaperDoll&>(*preview.front());
    const auto& title = dynamic_cast<Image&>(*preview.back());
    const DollLooks own = doll.looks();

    states(R"({"1": {"open": 1}, "2": {"open": 1}, "3": {"open": 0}})");
    // Row 2 is tapped last but is not open, so the wing of row 0 stays on the doll.
    for (const std::size_t index : {1u, 0u, 2u}) tap(row(wings, index));
    EXPECT_EQ(doll.looks().wing, 1) << "the covered row takes no tap";
    EXPECT_TRUE(row(wings, 0).get<Q8Panel>(43).visible());
    EXPECT_FALSE(row(wings, 1).get<Q8Panel>(43).visible());

    tap("AttireDialog", 8);
    pass(doubleTapTime);
    tap(row(titles, 1));
    EXPECT_TRUE(title.texture());
    EXPECT_EQ(doll.looks().wing, 1);

    wardrobe.hide();
    wardrobe.show();
    EXPECT_EQ(doll.looks(), own);
    EXPECT_FALSE(title.texture());
    // The titles were the tab asked last, and showing the dialog asks for that tab again. Their
    // kind is 3.
    EXPECT_EQ(requests().back(), "dressPanel(3)");
}

TEST_F(Wardrobe, TheFigureFollowsThePlayerInWhatChangesOnHim) {
    const auto& doll = dynamic_cast<PaperDoll&>(*AttireDialog::getme().get<Q8Panel>(37).children().front());
    showPlayer(1, 2, 1);
    states(R"({"1": {"open": 1, "status": -1}, "2": {"open": 1, "status": -1}})");
    tap(row(wings, 1));
    showPlayer(1, 1, 1);
    EXPECT_EQ(doll.looks(), (DollLooks{.dress = 1, .wing = 2})) << "a wing that is tried on stays";
    // Now the wing itself changes on the player, from 1 to 0, so the one tried on gives way.
    showPlayer(1, 1);
    EXPECT_EQ(doll.looks(), (DollLooks{.dress = 1}));
}

TEST_F(Wardrobe, TheButtonFollowsTheDressAndAsksForThePlayersSex) {
    const auto requestAs = [this](int sex, int dress) {
        showPlayer(sex, dress);
        answer();
        row(dresses, 0).get<Q8Button>(13).callclick();
        return row(dresses, 0).get<Q8Button>(13).text() + ' ' + requests().back();
    };
    tap("AttireDialog", 2);
    states(R"({"1": {"open": 1, "status": -1}})");
    EXPECT_EQ(requestAs(1, 1), "穿戴 dressWearAndTakeoff(1,2,0)");
    EXPECT_EQ(requestAs(1, 2), "卸下 dressWearAndTakeoff(1,2,1)");
    // The first row has look 2 for a man and 102 for a woman. Dress 101 is neither, so the button
    // offers to wear it and the last argument is 0.
    EXPECT_EQ(requestAs(2, 101), "穿戴 dressWearAndTakeoff(1,102,0)");
}

}
}
