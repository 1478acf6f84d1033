/*
 * Checks the activity centre's decisions with tables of cases: which tabs it lands on, which
 * period of an activity counts, and which button or text a row shows. The first two tests build
 * their input by hand and need no client. The last one needs the string table, since one of the
 * expected texts comes from there.
 */
#include "app/TestClient.h"
#include "game/events/centre/ActivityStatus.h"
#include "game/events/centre/CentreLanding.h"
#include "game/events/centre/LimitedActivity.h"

#include <gtest/gtest.h>

namespace events {

TEST(CentreLanding, FollowsTheHints) {
    const struct {
        std::vector<std::string> hints;
        // The landing is written as {passed, page}. An unknown hint such as "other" still makes
        // the list non-empty, so it ends at the fallback "clfb" and not at "xshd".
        CentreLanding landing;
    } cases[] = {{{}, {"xshd", "xshd"}},
                 {{"xshd"}, {"xshd", "xshd"}},
                 {{"hyd", "rchd", "xshd"}, {"xshd", "rchd"}},
                 {{"hyd", "xshd"}, {"xshd", "hyd"}},
                 {{"hyd", "clfb"}, {"hyd", "clfb"}},
                 {{"hyd", "rchd"}, {"rchd", "rchd"}},
                 {{"hyd"}, {"hyd", "hyd"}},
                 {{"other"}, {"clfb", "clfb"}}};
    for (const auto& one : cases) {
        hints::Hints hints;
        // The entries differ only in their code, and their order in the list must not matter.
        for (const std::string& code : one.hints) hints.entries.push_back({.key = "1", .t2 = code});
        EXPECT_EQ(CentreLanding::of(hints), one.landing) << &one - cases;
    }
}

TEST(LimitedActivity, BothEndsBelongToAWindow) {
    using Now = LimitedActivity::Now;
    // Built directly, so the test doesn't depend on the periods in the string table.
    const LimitedActivity activity{.time = "10:00-10:30,20:00-20:30"};
    // The minutes on both sides of an end are tested: 10:30 still runs, and 10:31 already waits
    // for the evening. After the last period, its window is still reported.
    const struct {
        int hour, minute;
        Now::State state;
        std::string window;
    } cases[] = {{9, 0, Now::waiting, "10:00-10:30"},   {10, 0, Now::running, "10:00-10:30"},
                 {10, 30, Now::running, "10:00-10:30"}, {10, 31, Now::waiting, "20:00-20:30"},
                 {20, 30, Now::running, "20:00-20:30"}, {20, 31, Now::over, "20:00-20:30"}};
    for (const auto& one : cases) {
        const Now now = activity.at(one.hour * 60 + one.minute);
        EXPECT_EQ(std::pair(now.state, now.window), std::pair(one.state, one.window)) << one.hour << ':' << one.minute;
    }
    EXPECT_EQ(LimitedActivity{.time = "23:00-0:30"}.at(8 * 60).state, Now::waiting) << "one that ends after midnight";
}

TEST(ActivityStatus, OffersAButtonOrSaysWhyNot) {
    // Both values lie on a limit: level 50 satisfies "lv" 50 but not 51, and 2 days satisfy
    // "createdays" 2 but not 3.
    constexpr int level = 50, createdDays = 2;
    // Must match the string table's text word for word.
    const std::string usedUp = "今日次数已用完";
    // The last three daily rows have tries left, yet show a text. Without "txt" the gate stands
    // alone; with it, "x" gives way to the longer sentence; at a sufficient level the server's
    // words appear unchanged. Among the materials, the listed "curcnt" of 2 turns the button into
    // a purchase.
    const struct {
        std::string told, listed, button, words;
    } daily[] = {{R"("curcnt": 1, "maxcnt": 2, "lv": "50", "txt": "")", "", "立即接取", ""},
                 {R"("curcnt": 2, "maxcnt": 2, "lv": "any", "buycnt": 2)", "", "立即购买", ""},
                 {R"("curcnt": 2, "maxcnt": 2, "buycnt": 0)", "", "", usedUp},
                 {R"("curcnt": 0, "maxcnt": 2, "lv": 51, "levelDes": "51级")", R"("txt": "后开启")", "", "51级"},
                 {R"("curcnt": 0, "maxcnt": 2, "lv": 51, "levelDes": "51级", "txt": "x")", R"("txt": "后开启")", "",
                  "达到51级后开启"},
                 {R"("curcnt": 0, "maxcnt": 2, "lv": 50, "txt": "明日再来")", R"("txt": "后开启")", "", "明日再来"}},
      materials[] = {{R"("curcnt": 0, "maxcnt": 1)", R"("curcnt": 1)", "立即前往", ""},
                     {R"("curcnt": 0, "maxcnt": 1)", R"("curcnt": 2, "lv": 50, "createdays": 2)", "立即购买", ""},
                     {R"("curcnt": 1, "maxcnt": 1)", "", "", usedUp},
                     {R"("curcnt": 0, "maxcnt": 1)", R"("lv": 51, "levelDes": "51级")", "", "51级"},
                     {R"("curcnt": 0, "maxcnt": 1)", R"("lv": 50, "levelDes": "50级", "createdays": 3)", "", "明日开启"},
                     {R"("curcnt": 0, "maxcnt": 1)", R"("lv": 51, "levelDes": "51级", "createdays": 3)", "", "51级 明日开启"}};

    TestClient game; // for the texts
    // Adds the braces that the rows omit, so an empty row becomes an empty object.
    const auto read = [](const std::string& members) { return Json::parse('{' + members + '}'); };
    for (const auto& one : daily) {
        const ActivityStatus status = ActivityStatus::ofDailyTask(read(one.told), read(one.listed), level);
        EXPECT_EQ(std::pair(status.button, status.words), std::pair(one.button, one.words)) << one.told;
    }
    for (const auto& one : materials) {
        const ActivityStatus status = ActivityStatus::ofMaterialDungeon(read(one.told), read(one.listed), level, createdDays);
        // Names the row by its listed part, because the told part is nearly the same throughout.
        EXPECT_EQ(std::pair(status.button, status.words), std::pair(one.button, one.words)) << one.listed;
    }
}

}
