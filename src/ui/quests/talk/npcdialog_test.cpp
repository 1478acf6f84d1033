#include "engine/component/Q8TouchSheet.h"
#include "ui/quests/talk/npcdialog.h"

#include "game/items/TestItems.h"
#include "game/map/TestMap.h"

#include <gmock/gmock.h>

namespace quests {
namespace {

struct NpcTalk : testing::Test {
    static constexpr int completeButton = 10, closeButton = 37, rewardBox = 34;
    static constexpr std::string_view handInOption = R"(<q qid="1" ty="0" f="questfinish1"/>)";
    items::TestItems game;

    void hear(std::string_view options, int npc = 1) {
        game.server.push(TalkWithNPCDecoder{.dwtmpid = 77, .str = formatText("<n id='%d'><quest>%s</quest></n>", npc, options)});
        game.pass(500ms);
    }
    static void completeMainQuest() { Quests::getme().addQuest({.id = 1, .queststatus = QUESTCOMPLETED}); }
    std::vector<std::string> handedIn() const {
        std::vector<std::string> functions;
        for (const auto& option : game.server.sent<SelectTalkOptionEncoder>()) functions.push_back(option.funcname);
        return functions;
    }
    static std::vector<Point> rewardPlaces() {
        std::vector<Point> places;
        npcdialog::getme().get<Q8Panel>(rewardBox).eachControl([&](const Q8Component& cell) {
            if (cell.visible()) places.push_back(cell.position());
        });
        return places;
    }
};

TEST_F(NpcTalk, HandsInTheOptionThatItShowsOnce) {
    completeMainQuest();
    hear(R"(<q qid="1" ty="0" f="questfinish1"/><q qid="2" ty="1" f="questfinish2"/>)");
    const Point button = placeToTap("npcdialog", completeButton);
    game.tap(button);
    game.tap(button);
    game.pass(30s);
    EXPECT_EQ(handedIn(), std::vector{"questfinish1"s});
    EXPECT_FALSE(dialogIsShown("npcdialog"));
}

TEST_F(NpcTalk, HandsACompletedMainQuestInTenSecondsAfterItOpened) {
    completeMainQuest();
    game.pass(5s);
    hear(handInOption);
    game.pass(9s);
    EXPECT_THAT(handedIn(), testing::IsEmpty());
    game.pass(1s);
    EXPECT_EQ(handedIn().size(), 1u);
}

TEST_F(NpcTalk, HandsNothingInOnceItHasGoneOrBeenReplaced) {
    const std::function<void()> endings[] = {
        [&] { game.tap("npcdialog", closeButton); },
        [&] { npcdialog::getme().Close(); },
        [&] { hear(R"(<q qid="2" ty="1" f="everydayfinish" isn="1"/>)"); },
    };
    completeMainQuest();
    for (const auto& end : endings) {
        hear(handInOption);
        end();
        game.pass(11s);
        EXPECT_THAT(handedIn(), testing::IsEmpty()) << &end - endings;
    }
}

TEST_F(NpcTalk, ANewSpeechIsReadFromItsBeginning) {
    const std::string words = replaceAll(std::string(500, 'x'), "x", "字");
    const auto say = [&] { hear(formatText(R"(<q qid="1" ty="0" text="%s" f="exit"/>)", words)); };
    say();
    auto& sheet = npcdialog::getme().get<Q8TouchSheet>(4);
    sheet.ScrollToEnd();
    EXPECT_LT(sheet.offset().y, 0);
    say();
    EXPECT_EQ(sheet.offset().y, 0);
}

TEST_F(NpcTalk, GoesWhenThePlayerWalksAway) {
    hear("");
    const MapCell start = MainPlayer::getme().cell();
    for (const int cells : {5, 6}) {
        PlayerController::getme().goTo({TestMap::town, start + MapCell{0, cells}});
        game.pass(5s);
        EXPECT_EQ(dialogIsShown("npcdialog"), cells == 5);
    }
}

TEST_F(NpcTalk, ShowsTheRewardsThatSuitThePlayerAndNoneOfAnEarlierTalk) {
    constexpr int unknown = 999'999, magesStaff = 2008, womansRobe = 2003, mansRobe = 2002, anyonesSword = 2001, potion = 101;
    std::string list;
    for (const int id : {unknown, magesStaff, womansRobe, mansRobe, anyonesSword}) list += formatText("<i id='%d' co='1'/>", id);
    for (int i = 0; i < 7; ++i) list += formatText("<i id='%d' co='2'/>", potion);
    hear("<q qid='1'><j>" + list + "</j></q>");
    const std::vector<Point> places = rewardPlaces();
    ASSERT_EQ(places.size(), 9u);
    EXPECT_EQ(places[3], (Point{300, 0}));
    EXPECT_EQ(places[8], (Point{400, 100}));

    hear("<q qid='2'/>");
    EXPECT_TRUE(rewardPlaces().empty());
}

TEST_F(NpcTalk, StaysAsItIsForATextThatIsNoXmlAndForASpecialNpc) {
    hear(handInOption);
    game.expectError("NpcSay xmlstring error,NpcId is:77");
    hear("<q");
    hear("", 312);
    EXPECT_THAT(game.requests(), testing::Contains("Openplane_jy()"));
    game.tap("npcdialog", completeButton);
    EXPECT_EQ(handedIn(), std::vector{"questfinish1"s});
}

TEST_F(NpcTalk, LeadsToOneOfTheLoopQuestsDialogsByItsStatusAndCounts) {
    constexpr int loopQuestNpc = 5;
    const struct {
        int status;
        std::string counts; // done, allowed, bought, on sale
        std::string_view shown;
    } cases[] = {{QUESTDOING, "10+10+0+2", "randomStarDialog"},
                 {QUESTCOMPLETED, "10+10+0+2", "randomStarOver"},
                 {QUESTFINISH, "3+10+0+2", "randomStarDialog"},
                 {QUESTFINISH, "10+10+2+2", "npcdialog"},
                 {QUESTFINISH, "10+10+1+2", ""}};
    for (const auto& each : cases) {
        game.script("opendialog`control`4+" + each.counts + "+0+0");
        Quests::getme().addQuest({.id = 50, .questtype = RANDOMSTARQUEST_ID, .queststatus = i8(each.status)});
        hear(""); // another NPC's talk
        game.server.forget();
        hear("", loopQuestNpc);
        for (const std::string_view dialog : {"randomStarDialog", "randomStarOver", "npcdialog"})
            EXPECT_EQ(dialogIsShown(dialog), dialog == each.shown) << dialog << " in case " << &each - cases;
        for (const char* request : {"huanrenwu_dakaimianban()", "huanrenwu_huoquhuanshu(control`4)"})
            EXPECT_EQ(std::ranges::count(game.requests(), request), each.status == QUESTCOMPLETED ? 0 : 1) << request;
        if (each.status == QUESTFINISH) closeDialog("randomStarDialog");
    }
}

TEST_F(NpcTalk, StandsBesideTheWorshipThatItsNpcOpens) {
    constexpr int worshipNpc = 322;
    hear("", worshipNpc);
    EXPECT_TRUE(dialogIsShown("npcdialog") && dialogIsShown("MoBaiChengZhu"));
}

TEST_F(NpcTalk, Code3LeadsToTheTutorialsSkill) {
    constexpr int skillName = 484;
    game.script("opendialog`npcdialog`3");
    game.pass(200ms);
    ASSERT_TRUE(dialogIsShown("characterDialog", "skills"));
    EXPECT_EQ(game.textOf("characterDialog", skillName), "赤焰斩");
}

TEST_F(NpcTalk, GivesWayToTheRecyclingPageAndToAnotherMap) {
    hear("");
    game.script("opendialog`npcdialog`1");
    game.pass(1s);
    EXPECT_FALSE(dialogIsShown("npcdialog"));
    EXPECT_TRUE(dialogIsShown("bag", "recycle"));

    hear("");
    game.server.push(TestMap::record(TestMap::field, {9, 50}, MainPlayer::getme().id()));
    TestMap::finishLoading(game);
    EXPECT_FALSE(dialogIsShown("npcdialog"));
}

}
}
