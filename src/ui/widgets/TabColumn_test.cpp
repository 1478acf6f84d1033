/*
 * Checks `TabGate::parse` together with `lack`, using entries and characters on both sides of the
 * thresholds.
 */
#include "ui/widgets/TabColumn.h"

#include <gtest/gtest.h>

TEST(TabGate, ReadsThresholdKindAndFlag) {
    using enum TabGate::Lack;
    // "3r|1" appears twice, because rebirths and level can each be what is missing. "soon|" has no
    // leading number, so it locks nothing, but its empty flag still counts as hiding.
    const struct {
        const char* entry;
        int level, rebirths;
        TabGate::Lack lack;
        bool hides;
    } cases[] = {
        {"", 1, 0, nothing, false},        {"45", 44, 9, level, false},    {"45|0", 45, 0, nothing, true},
        {"3r|1", 80, 2, rebirths, false},  {"3r|1", 2, 3, level, false},   {"3r|1&5", 80, 3, nothing, false},
        {"3r|0&1", 80, 2, rebirths, true}, {"soon|", 1, 0, nothing, true}, {"10r", 80, 9, rebirths, false},
    };
    for (const auto& one : cases) {
        const TabGate gate = TabGate::parse(one.entry);
        EXPECT_EQ(gate.lack(one.level, one.rebirths), one.lack) << one.entry;
        EXPECT_EQ(gate.hidesWhileLocked, one.hides) << one.entry;
    }
    EXPECT_EQ(TabGate::parse("3r|1&5").days, 5);
}
