/*
 * Writes a character's combat values into a dialog's labels, and formats fractions and percentages
 * as text.
 */
#include "ui/widgets/attributeSheet.h"

#include "game/creatures/enumCreature.h"

#include <fmt/format.h>

void showCombatRows(Q8Dialog& dialog, CombatRows ids, const stARpgAbility& ability, int job) {
    const auto showRange = [&](int label, int least, int most) {
        dialog.get<Q8Label>(label).setText(toText(least) + " - " + toText(most));
    };
    const auto showAttack = [&](const char* icon, int least, int most) {
        dialog.get<Q8Panel>(ids.attackIcon).setBgImage(icon, "1");
        showRange(ids.attack, least, most);
    };
    // The job decides which of three attack ranges shows, and its icon. With another job, the icon
    // and the attack label stay as they were.
    if (job == enumCreature::JOB_WARRIOR) showAttack("wuligongji", ability.nMinDC, ability.nMaxDC);
    else if (job == enumCreature::JOB_WIZZARD) showAttack("mofagongji", ability.nMinMC, ability.nMaxMC);
    else if (job == enumCreature::JOB_TAOIST) showAttack("daoshugongji", ability.nMinSC, ability.nMaxSC);
    showRange(ids.defence, ability.nMinAC, ability.nMaxAC);
    showRange(ids.magicDefence, ability.nMinMAC, ability.nMaxMAC);
}

std::string fractionText(i64 now, i64 most) { return toText(now) + '/' + toText(most); }

// With 100 points to a percent, 1234 points give "12.34%". The divisor is a double, so the
// division keeps the fraction.
std::string percentText(int points, double pointsAPercent) { return fmt::format("{:.2f}%", points / pointsAPercent); }
