#pragma once

class Q8Dialog;

// A level as players see it: in tiers of ten stars. Level 10 is tier 1 with all its stars, and level 11 is tier 2 with one.
struct Grade {
    static constexpr int starsInTier = 10;

    // Level 0 has no star. It counts as tier 1 for a player, and as tier 0 for a hero.
    static constexpr Grade of(int level, int tierOfLevel0 = 1) {
        if (level <= 0) return {tierOfLevel0, 0};
        return {(level - 1) / starsInTier + 1, (level - 1) % starsInTier + 1};
    }

    int tier = 0, stars = 0;
    bool operator==(const Grade&) const = default;
};

// Gives each of ten panels, whose ids count up from `firstPanel`, the picture of a lit or a dark star.
void showStars(Q8Dialog&, int firstPanel, int lit);

// Writes a tier in pictures: its numeral, and beside it the word for "tier". Tier 0 hides both.
void showTier(Q8Dialog&, int numeralLabel, int wordPanel, int tier);
