/*
 * Turns property values into lines of mark-up for tips. `parsePropCfg` reads which properties to
 * show, and the line builders walk through that list, fetch the values from an effect and format
 * them. An entry whose `ceil` is 0 is a single property; any other is a range, shown as
 * "low-high". Runes take another path: their values come from the extra properties of the item,
 * selected by source.
 */
#include "game/items/propertyTexts.h"

#include "engine/config/BdfManager.h"
#include "game/creatures/enumCreature.h"

#include <cmath>

namespace items {

namespace {

enum TipText { rangeBonus = 21, singleBonus = 22, fightSoulShare = 46, unknownSingle = 50, unknownRange = 51 };

// A range is zero only if both ends are: 0-5 still gets its line.
bool isZero(const stItemEffect& effect, PropRange entry) {
    return getValue(effect, entry.floor) == 0 && getValue(effect, entry.ceil) == 0;
}

// A factor of 0 or less means no scaling. Halves round up: 5 at 0.5 gives 3.
i64 scaled(int value, double factor) { return factor > 0 ? i64(std::floor(value * factor + 0.5)) : value; }

std::string joinEnds(PropRange entry, const auto& textOf) {
    return entry.ceil == 0 ? textOf(entry.floor) : textOf(entry.floor) + '-' + textOf(entry.ceil);
}

// Life on a rune depends on the job, and fractions round up: 101 becomes 137 for a warrior, 61 for
// a wizard and stays 101 for a taoist. Any other job gets 1.
i64 runeLife(i64 value) {
    const auto share = [&](i64 percent) { return i64(std::ceil(double(value * percent) / 100)); };
    switch (jobOrOwn(0)) {
    case enumCreature::JOB_WARRIOR: return share(135);
    case enumCreature::JOB_WIZZARD: return share(60);
    case enumCreature::JOB_TAOIST: return value;
    default: return 1;
    }
}

}

PropList parsePropCfg(std::string_view configured) {
    PropList entries;
    // Empty entries are skipped, so a trailing comma adds nothing. "6-5,24" gives {6, 5} and {24,
    // 0}.
    for (const std::string& entry : Fields<','>{configured})
        if (const Fields<'-'> ends{entry}; !entry.empty()) entries.push_back({ends.number(0), ends.number(1)});
    return entries;
}

const std::string& getPropName(int index) { return text("propertyName", index); }

const std::string& getAttackPropName(int job) {
    const int index = attackRange(job).ceil;
    // A job whose attack range has no upper property falls back to `PROP_INDEX_MAXSC`.
    return getPropName(index != 0 ? index : PROP_INDEX_MAXSC);
}

bool isPercent(int index) { return textHoldsId("percentProp", 1, index); }

std::string parsePropValue(int index, i64 value) {
    if (!isPercent(index)) return toText(value);
    const i64 size = std::abs(value);
    // The sign is written separately because the division would lose it: -50 has 0 whole percent,
    // but must become "-0.50%".
    return formatText("%s%d.%.2d", value < 0 ? "-" : "", size / 100, size % 100) + '%';
}

std::string getEffectPropStr(int index, i64 value, Ink ink) {
    return getPropName(index) + ": " + ink(parsePropValue(index, value));
}

std::string parseBasePropStr(const stItemEffect* effect, const PropList& entries, const PlainLines& how) {
    std::string lines;
    for (const PropRange entry : entries) {
        // Without an effect every entry is skipped, which leaves an empty text. The luck filter
        // matches only the single property, not a range that contains it.
        if (!effect || (how.filterZero && isZero(*effect, entry)) || (how.fileterLucky && entry == PropRange{PROP_INDEX_LUCKY}))
            continue;
        const std::string value =
            joinEnds(entry, [&](int index) { return parsePropValue(index, scaled(getValue(*effect, index), how.fsFactor)); });
        lines += (how.propName.empty() ? getPropName(entry.floor) + ": " + value : formatText(how.propName, value)) + "<br>";
    }
    return lines;
}

std::string parseBaseUncertainProp(const PropList& entries) {
    std::string lines;
    for (const PropRange entry : entries)
        lines += getPropName(entry.floor) + ": " + text("itemTips", entry.ceil != 0 ? unknownRange : unknownSingle) + "<br>";
    return lines;
}

std::string parsePropStr(const stItemEffect& effect, const PropList& entries, const ColouredLines& how) {
    std::string lines;
    for (const PropRange entry : entries) {
        // Only the item's own values decide this; a bonus doesn't keep a zero line.
        if (how.filterZero && isZero(effect, entry)) continue;
        const bool isRange = entry.ceil != 0;
        const auto plain = [&](double factor) {
            return joinEnds(entry, [&](int index) { return toText(scaled(getValue(effect, index), factor)); });
        };
        std::string value = isRange ? plain(1) : parsePropValue(entry.floor, getValue(effect, entry.floor));
        if (const stItemEffect* bonus = how.strenEffec) {
            const std::string_view pattern =
                how.strenStr.empty() ? text("itemTips", isRange ? rangeBonus : singleBonus) : how.strenStr;
            const int low = getValue(*bonus, entry.floor);
            value += isRange ? formatText(pattern, low, getValue(*bonus, entry.ceil)) : formatText(pattern, low);
        }
        // Each end is scaled and rounded by itself: 3-7 at 0.5 is shown as 2-4.
        if (how.fsFactor > 0) value += formatText(text("itemTips", fightSoulShare), plain(how.fsFactor));
        lines += how.propColor(getPropName(entry.floor) + ": ") + how.valueColor(value) + "<br>";
    }
    return lines;
}

std::optional<TipsProp> getBaseTipsProp(int quality, int position, int job) {
    // The quality picks the table, the position its row, and the job the key within that row. A
    // missing row or job gives no result, while a missing "add" gives an empty list.
    const Json byJob = textJson("itemshowPanelProp" + toText(quality), position);
    const std::string key = toText(jobOrOwn(job));
    if (!byJob.isObject() || !byJob.has(key)) return {};
    return TipsProp{parsePropCfg(byJob.text(key)), parsePropCfg(byJob.text("add", ""))};
}

// `index` may be either end of a range, since `rangeOf` finds both. The ends are collected
// separately, so their order in the rune doesn't matter.
std::string getRuneNonpProp(const stItem& rune, int index, int source) {
    const PropRange range = rangeOf(index);
    std::string low, high;
    for (const stNpProperty& extra : rune.Nonpareils) {
        if (extra.ntNpFrom != source) continue;
        if (extra.btNpType == range.floor)
            low = range.floor == PROP_INDEX_HP ? toText(runeLife(extra.dwNpNum)) : parsePropValue(range.floor, extra.dwNpNum);
        else if (range.ceil != 0 && extra.btNpType == range.ceil) high = '-' + parsePropValue(range.ceil, extra.dwNpNum);
    }
    return low + high + (source >= RUNE_MAX_VALUENP ? "(极品)" : "");
}

std::string runeLine(const stItem& rune, int source) {
    const stNpProperty* extra = rune.getRuneNonpareils(source);
    if (!extra) return "";
    // Sources of one grade share a colour: 30 to 36 all divide to 3. The name is that of the
    // property found, while the value may show its whole range.
    return GetNpTxtColor(source / 10)(getPropName(extra->btNpType) + ": " + getRuneNonpProp(rune, extra->btNpType, source));
}

const std::string& runeSuitBonus(const stItemBase& rune, int pieces) {
    constexpr int wholeSuit = 8;
    const int rebirths = rune.rebirthlvl;
    const int variant = rebirths <= 2 || rebirths > 8 ? 1 : rebirths <= 5 ? 2 : rebirths <= 7 ? 3 : 4;
    const int entry = rune.suitid + pieces;
    // Only the whole suit's text varies with the rebirth level. For a `suitid` of 100, three
    // pieces read entry 103, and eight pieces at level 6 read (100 + 8) * 10 + 3 = 1083.
    return text("itemTips", pieces == wholeSuit ? entry * 10 + variant : entry);
}

// Only the listed grades have their own colour; the others share the default.
Ink GetNpTxtColor(int grade) {
    switch (grade) {
    case 1: return Ink{0xF3F2E4};
    case 3: return Ink{0x00FF00};
    case 5: return Ink{0x1387EA};
    case 7: return Ink{0xC751F8};
    case 9: return Ink{0xFE7D2F};
    default: return Ink{0xFF9C00};
    }
}

}
