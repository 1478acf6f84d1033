/*
 * Turns an entry of a ranking into a row of texts with a place. The type of ranking decides which
 * field counts and how it is worded, and in the hero ranking the name, job and value all speak of
 * the hero. The player's name is also kept as received, beside the one shown, so that the window
 * can compare it and send it.
 */
#include "ui/social/rank/RankPanel.h"

#include "game/creatures/shownNames.h"
#include "ui/widgets/Grade.h"
#include "ui/widgets/beneath.h"

namespace social {

namespace {

const std::string& heroOfSuffix() { return text("rankMsg", 3); }
const std::string& noGuildText() { return text("system", 182); }

std::string gradeText(Grade grade) { return formatText("%d阶%d星", grade.tier, grade.stars); }

// Title i is for the scores from thresholds[i] to thresholds[i + 1].
std::string fameTitle(int score) {
    if (score <= 0) return {};
    const std::vector<int> thresholds = textNumbers("fameData", 12);
    const std::vector<std::string> titles = textList("fameData", 13);
    // Both ends of a range count and the first match wins: with a threshold at 500, a score of 500
    // gets the lower title and 501 the next. The loop stops at the last range, which therefore
    // also takes scores above the last threshold.
    std::size_t title = 0;
    while (title + 2 < thresholds.size() && (score < thresholds[title] || score > thresholds[title + 1])) ++title;
    // The two lists come from separate texts, so there may be fewer titles than ranges.
    return title < titles.size() ? titles[title] : "";
}

}

std::string rankedValue(int type, const stTopInfo& player) {
    constexpr int perRebirth = 1000;
    switch (type) {
    case stTopMsg::RANK_TYPE_LEVEL:
        // One number holds both parts: 3045 is rebirth 3, level 45.
        return formatText("%d转%d级", player.dwLvAddZSlv / perRebirth, player.dwLvAddZSlv % perRebirth);
    case stTopMsg::RANK_TYPE_FIGHTPOWER: return std::to_string(player.nEquipScore);
    case stTopMsg::RANK_TYPE_HERO: return std::to_string(player.heroFightPower());
    case stTopMsg::RANK_MEDAL: // a medal's tiers begin at 0 stars
        // With ten stars in a tier, 25 is tier 2 with 5 stars, and a full ten moves on to the next
        // tier.
        return gradeText({int(player.dwMedalRank / Grade::starsInTier), int(player.dwMedalRank % Grade::starsInTier)});
    // Here a tier ends with its tenth star: 11 is tier 2 with 1 star, and 20 is still tier 2, with
    // 10.
    case stTopMsg::RANK_SEAL: return gradeText(Grade::of(player.dwGuanZhilv, 0));
    case stTopMsg::RANK_DRAGONSOUL: return gradeText(Grade::of(player.dwLongHunlv));
    case stTopMsg::RANK_STREN: return std::to_string(player.dwStrenTotalLvl);
    case stTopMsg::RANK_TYPE_FAME: return fameTitle(player.fameScore);
    default: return {};
    }
}

RankPanel::RankPanel(const Q8Component& pattern) : Row(pattern) {
    touchGroup = true;
    putBeneath(*this, highlight);
    highlight.hide();
    name.setShrink(true);
    guild.setShrink(true);
}

void RankPanel::setRankInfo(int type, int place, const stTopInfo& player) {
    const bool ranksHero = type == stTopMsg::RANK_TYPE_HERO;
    playerName = player.szName;
    // Stays 0 outside the hero ranking even if the player has a hero, as readers of the row tell
    // the two kinds apart by it.
    heroJob = ranksHero ? player.heroJob : 0;

    const std::string vip = player.dwVipLvl > 0 ? formatText("<font color='#fac341'>V%d</font>", player.dwVipLvl) : "";
    name.setText(vip + shownName(playerName) + (ranksHero ? heroOfSuffix() : ""));
    job.setText(jobText(ranksHero ? player.heroJob : player.btJob));
    value.setText(rankedValue(type, player));
    guild.setText(player.szGuildName.empty() ? noGuildText() : shownName(player.szGuildName));
    showPlace(place);
}

void RankPanel::showPlace(int place) {
    constexpr int placesWithBadge = 3;
    const bool hasBadge = place <= placesWithBadge;
    badge.setBgImage(hasBadge ? "rank_num3_" + std::to_string(place) : "", "1");
    digits.setNumber(place);
    // Longer numbers start further left, at 25, 20 or 0 for one, two or more digits.
    const float left = place < 10 ? 25 : place < 100 ? 20 : 0;
    const float top = hasBadge ? 23 : 20;
    digits.setAlign(DigitStyle::left, {left, top});
}

}
