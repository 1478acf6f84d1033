#include "game/equipment/runes.h"

#include "game/items/TestItems.h"

#include <gtest/gtest.h>

namespace equipment {
namespace {

using items::stItem;

struct RuneRules : testing::Test, items::TestItems {
    static constexpr int wood = 29101, water = 29201, fire = 29301; // the first runes of the sample's suits

    // A letter for each slot: the suit of its rune, or "-".
    void wearSuits(std::string_view slots) {
        std::vector<stItem> runes;
        for (int slot = 0; slot < std::ssize(slots); ++slot) {
            const char suit = slots[std::size_t(slot)];
            if (suit != '-')
                runes.push_back(item(u64(100 + slot), wood + 100 * (suit - 'a') + slot, items::EQUIP_RUNE_UP + slot));
        }
        wear(runes);
    }
};

// Replaces the colours of rune positions by signs: "+" has a rune of the suit, "!" has one of another suit, "." has none.
std::string withSigns(std::string markup) {
    for (const auto& [tag, sign] : {std::pair{"<font color='#66ff00'>", "+"},
                                    {"<font color='#ff0000'>", "!"},
                                    {"<font color='#a8a8a8'>", "."},
                                    {"</font>", ""},
                                    {"   ", ""},
                                    {"<br>", "|"}})
        markup = replaceAll(markup, tag, sign);
    return markup;
}

TEST_F(RuneRules, TheSummaryDescribesTheLastSuitAndTheBonusesOfAll) {
    const std::pair<const char*, const char*> cases[] = {
        {"--------", ""},
        {"aabb-c--", "+赤炎1件：|!乾!坎!艮!震.巽+离.坤.兑"},
        {"aaabb---", "+青木3件：|+乾+坎+艮.震.巽.离.坤.兑|+3件：生命上限提高3%"},
        {"aaaabbbb", "+玄水4件：!青木4件：|!乾!坎!艮!震+巽+离+坤+兑|+3件：生命上限提高8%"},
        {"aaaaabbb", "+玄水3件：!青木5件：|!乾!坎!艮!震!巽+离+坤+兑|+3件：生命上限提高8%|+5件：攻击提高4%"},
        {"cccccccc",
         "+赤炎8件：|+乾+坎+艮+震+巽+离+坤+兑|+3件：生命上限提高7%|+5件：攻击提高8%|+8件：合击伤害提高20%，合击技能等级+3"},
    };
    for (const auto& [slots, summary] : cases) {
        wearSuits(slots);
        EXPECT_EQ(withSigns(runeSuitSummary(wornRunes())), summary) << slots;
    }
}

TEST_F(RuneRules, TotalsJoinTheEndsOfARange) {
    stItem one = item(1, wood, items::EQUIP_RUNE_UP), other = item(2, wood + 1, items::EQUIP_RUNE_UPRIHT);
    one.Nonpareils = {{10, 6, 4}, {10, 5, 8}, {31, 1, 100}};
    other.Nonpareils = {{90, 6, 6}, {90, 5, 12}, {11, 12, 3}, {12, 20, 150}};
    wear({one, other});
    EXPECT_NE(runeTotals(wornRunes()).find(">生命: 100<br>物理攻击: 10-20<br>物理防御: 3-<br>暴击率: 1.50%<br><"),
              std::string::npos);
}

TEST_F(RuneRules, TheBagIsOrderedByBaseIdThenById) {
    give({item(4, wood, 0), item(3, potion, 1), item(2, wood, 2), item(9, fire, 3)});
    std::vector<u64> ids;
    for (const stItem* carried : carriedRunes()) ids.push_back(carried->i64ItemID.bits);
    EXPECT_EQ(ids, (std::vector<u64>{9, 2, 4}));
}

TEST_F(RuneRules, OnlyWhatIsNoBetterThanTheWornRuneIsSpare) {
    const auto scoring = [](stItem piece, int life) { // a main and an extra property
        piece.Nonpareils = {{10, 1, life - 1}, {11, 1, 1}};
        return piece;
    };
    wear({scoring(item(1, wood, items::EQUIP_RUNE_UP), 50)});
    give({scoring(item(2, water, 0), 50), scoring(item(3, water, 1), 51), scoring(item(4, fire, 2), 9),
          scoring(item(5, water + 1, 3), 9)});
    const SpareRunes spare = spareRunes(carriedRunes(), wornRunes());
    EXPECT_EQ(spare.byGroup, (std::map<std::string, int>{{"lvl70", 1}, {"rlvl3", 1}}));
    EXPECT_EQ(spare.essence, 30 + 40);
}

}
}
