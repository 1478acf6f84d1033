#include "ui/widgets/Pager.h"

#include <gtest/gtest.h>

TEST(Paging, FitsAListThatGrewOrShrank) {
    const struct {
        std::size_t entries;
        Paging fitted;
        std::size_t first;
    } cases[] = {{0, {1, 1}, 0}, {5, {1, 1}, 0}, {6, {2, 2}, 5}, {12, {3, 3}, 10}, {16, {3, 4}, 10}};
    for (const auto& one : cases) {
        Paging paging{.page = 3, .pages = 3};
        paging.fit(one.entries, 5);
        EXPECT_EQ(paging, one.fitted) << one.entries;
        EXPECT_EQ(paging.firstEntry(5), one.first) << one.entries;
    }
}
