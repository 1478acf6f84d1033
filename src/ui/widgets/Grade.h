#pragma once

class Q8Dialog;

// A level as players see it: in tiers of ten stars. Level 10 is tier 1 with ten stars, level 11 is tier 2 with one.
struct Grade {
    static constexpr int starsInTier = 10;

    // Level 0 has no star. It counts as tier 0 or 1, depending on the feature.
    static constexpr Grade of(int level, int tierOfLevel0 = 1) {
        if (level <= 0) return {tierOfLevel0, 0};
        return {(level - 1) / starsInTier + 1, (level - 1) % starsInTier + 1};
    }

    int tier = 0, stars = 0;
    bool operator==(const Grade&) const = default;
};

// Shows ten stars, the first `lit` of them lit. Their panels' ids count up from `firstPanel`.
void showStars(Q8Dialog&, int firstPanel, int lit);

// Shows a tier's numeral and the word for "tier" as pictures. Tier 0 hides both.
void showTier(Q8Dialog&, int numeralLabel, int wordPanel, int tier);
