/*
 * Checks how an NPC's talk is read from its text and what a visit to that NPC then does. The first
 * two tests pass small snippets through `Talk::read` and look at the chosen option, the words and
 * the button. The other two call `whereVisitLeads` with a talk, a caller and a table row or null,
 * and compare the whole `Visit`, so an effect that a case doesn't name must stay at its default.
 */
#include "engine/config/creatureRows.h"
#include "game/quests/kinds.h"
#include "game/quests/talk/Visit.h"

#include <gtest/gtest.h>

namespace quests {
namespace {

// The node's own text is "root", so a test can tell the talk's words from those of an option.
Talk talkWith(std::string_view options) { return Talk::read(formatText("<n id='1' text='root'>%s</n>", options)).value(); }

TEST(Talk, OffersTheFirstMainOrBranchQuest) {
    // The first three options are passed over: quest id 0, an id that isn't a number, and type 5.
    // The fourth has type 1 and wins over the later one of type 0, so the order decides and not
    // the type.
    const Talk talk = talkWith(R"(<quest><q qid="0" f="a"/><q qid="7x" f="b"/><q qid="5" ty="5" f="c" isn="1"/>
        <q qid="6" ty="1" f="d" text="branch"><j><i id="101" co="2"/></j></q><q qid="7" ty="0" f="questfinish"/></quest>)");
    // This must be an ASSERT, because the next lines dereference the option.
    ASSERT_TRUE(talk.option);
    EXPECT_EQ(talk.option->function, "d");
    EXPECT_EQ(talk.words(), "branch");
    EXPECT_FALSE(talk.option->isMainQuest);
    EXPECT_EQ(talk.option->rewards, (std::vector<items::TaskItem>{{101, "2"}}));
    EXPECT_TRUE(talk.isScriptTalk);
    EXPECT_TRUE(talk.startsOrFinishesQuest) << "the word counts wherever it stands";

    // On an option of type 5 the same word doesn't count, and an empty `isn` doesn't make a script
    // talk, while the "1" above did so on an option that wasn't offered.
    const Talk plain = talkWith(R"(<quest><q qid="5" ty="5" f="questfinish" isn=""/></quest>)");
    EXPECT_EQ(plain.words(), "root");
    EXPECT_FALSE(plain.isScriptTalk || plain.startsOrFinishesQuest);
    EXPECT_EQ(plain.button(), Talk::Button::close);
}

TEST(Talk, ChoosesItsButtonByTheWordsOfTheFunction) {
    using enum Talk::Button;
    // The word alone isn't enough: "queststart_exit" closes. If both words occur, the start wins,
    // even when the finish comes first.
    const std::pair<const char*, Talk::Button> cases[] = {{"", close},
                                                          {"queststart(1)", accept},
                                                          {"queststart_exit", close},
                                                          {"questfinish(1)", complete},
                                                          {"everydayfinish", complete},
                                                          {"questfinish,queststart", accept}};
    for (const auto& [function, button] : cases)
        EXPECT_EQ(talkWith(formatText("<quest><q qid='1' f='%s'/></quest>", function)).button(), button) << function;
}

using Shown = Visit::TalkDialog;
const Visit plainTalk{.talk = Shown::shown};

// Several cases sit on both sides of a limit: NPC 165 shows its talk at level 74 and hides it at
// 75, and NPC 164 needs 4 rebirths. For NPC 166 the quest and its status both matter: 786
// completed opens the dialog, but 787 completed or 786 in progress doesn't.
TEST(Visit, ToASpecialNpcDependsOnTheCaller) {
    const struct {
        int npc;
        Caller caller;
        Visit visit;
    } cases[] = {
        {300, {}, {.dialog = "CLFB"}},
        {300, {.mainQuest = 719}, plainTalk},
        {309, {.mainQuest = 736, .mainStatus = QUESTDOING}, {.request = "DVG_clientopen"}},
        {309, {.mainQuest = 736, .mainStatus = QUESTCOMPLETED}, plainTalk},
        {166, {.mainQuest = 786, .mainStatus = QUESTCOMPLETED}, {.dialog = "EquipDialog"}},
        {166, {.mainQuest = 787, .mainStatus = QUESTCOMPLETED}, plainTalk},
        {166, {.mainQuest = 786, .mainStatus = QUESTDOING}, plainTalk},
        {305, {.mainQuest = 813}, {}},
        {305, {}, plainTalk},
        {165, {.level = 74}, plainTalk},
        {165, {.level = 75}, {.talk = Shown::hidden}},
        {322, {}, {.talk = Shown::shown, .dialog = "MoBaiChengZhu"}},
        {164, {.rebirths = 3}, {.talk = Shown::refilled, .notice = "等级不足4转，请提升等级"}},
        {164, {.rebirths = 4}, {.talk = Shown::refilled, .request = "prestigeQuestPanel"}},
    };
    // The loop variable must stay a reference, since `&each - cases` computes the case's index
    // from its address.
    for (const auto& each : cases)
        EXPECT_EQ(whereVisitLeads({.npcId = each.npc}, each.caller, nullptr), each.visit) << "case " << &each - cases;
}

TEST(Visit, OpensAFunctionWithinItsLimitsUnlessAQuestStartsOrEnds) {
    stTaskNpcTalk row;
    row.limitelvl = 10;
    row.limiteZSlvl = 1;
    row.limitetaskid = 50;
    row.Uiname = "transform_town_2";
    const Visit teleporter{.talk = Shown::refilled, .function = Visit::Function::teleporter};
    // The row asks for level 10, 1 rebirth and quest 50. A caller exactly at the limits passes, as
    // does one with main quest 0, which means none; then each limit is missed by one. The empty
    // callers at the end are below the limits, yet a script talk still refills the dialog, unless
    // a quest starts or ends.
    const struct {
        Talk talk;
        Caller caller;
        Visit visit;
    } cases[] = {
        {{}, {10, 1, 50}, teleporter},
        {{}, {10, 1, 0}, teleporter},
        {{}, {9, 1, 50}, plainTalk},
        {{}, {10, 0, 50}, plainTalk},
        {{}, {10, 1, 49}, plainTalk},
        {{.startsOrFinishesQuest = true}, {10, 1, 50}, plainTalk},
        {{.isScriptTalk = true}, {}, {.talk = Shown::refilled}},
        {{.isScriptTalk = true, .startsOrFinishesQuest = true}, {}, plainTalk},
    };
    for (const auto& each : cases)
        EXPECT_EQ(whereVisitLeads(each.talk, each.caller, &row), each.visit) << "case " << &each - cases;
}

}
}
