/*
 * Composes the texts of an item's tip from the item, its base row and the text tables.
 * describeEquipment writes the header and leaves the rest to describePiece for base equipment and
 * runes, or to describeOrnament for the other kinds; the wearer it needs can be had from wearerOf.
 * Goods, and the gains from recycling or donating, take paths of their own. Many texts also look
 * at what the player wears at the moment, so a change of equipment can alter the tip of an
 * unchanged item.
 */
#include "game/items/tip/tipTexts.h"

#include "engine/config/BdfManager.h"
#include "game/items/ItemStore.h"
#include "game/items/propertyTexts.h"
#include "game/items/tip/ItemTips.h"
#include "game/script/formats.h"

namespace items {

namespace {

// Entries of the texts "itemTips".
enum TipEntry {
    unbound = 0,
    bound = 1,
    // The start of a run to which the job is added: job 3 reads entry 5. The sexes begin at 6, so
    // there is room for jobs 0 to 3. The rune positions and the partners are offsets of the same
    // kind.
    firstJobName = 2,
    firstSexName = 6,
    rebirthsUnit = 9,
    levelUnit = 10,
    bookJobHead = 17,
    requirementHead = 18,
    heroItemMark = 19,
    suitReachedColour = 35,
    suitLackingColour = 36,
    recycleValue = 42,
    secondRecycleValue = 43,
    donationValue = 45,
    essenceOfRune = 49,
    runePositionNames = 100,
    suitHead = 250,
    suitPieces = 251,
    heroItemNote = 300,
    firstTessalyLine = 2001,
    tessalyWeapon = 2003,
    tessalyClothes = 2004,
    tessalyPartners = 3000
};
const std::string& tipText(int entry) { return text("itemTips", entry); }

// Returns an empty text, and logs no error, if there is no such entry.
std::string textIfAny(std::string_view section, int index) {
    return BdfManager::getme().has(section, index) ? text(section, index) : "";
}

// Returns the ink and not a text; the callers apply the result to their words.
Ink metOrNot(bool met) { return met ? Ink{0xF6E1A0} : Ink{0xC10D0C}; }
const stItem* wornAt(int position) { return ItemStore::getme().getEquipByWearPos(position); }
bool isWorn(const stItem& item) { return item.location.btLocation == TYPE_EQUIP; }
// Stricter than isWorn: a ring of subtype 6 in slot 7 is worn, but not in the slot that bears its
// subtype's number.
bool isWornInItsPlace(const stItem& item) { return isWorn(item) && item.slot() == item.row().subtype; }

bool isTreasure(int subtype) {
    return subtype == EQUIP_DRAGON_SOUL || subtype == EQUIP_BLOOD_JADE || subtype == EQUIP_SHIELD || subtype == EQUIP_SEAL;
}

// Compares the ids of the two items, so another item of the same kind isn't mistaken for the worn
// one. The result is the store's own entry, whose effect effectIdOf reads.
const stItem* asThePlayerWearsIt(const stItem& item) {
    const stItem* worn = wornAt(item.row().subtype);
    return worn && worn->i64ItemID == item.i64ItemID ? worn : nullptr;
}

// A key of the string table: the digits of the subtype, a 0, and the digits of the other numbers.
int keyOf(int subtype, const auto&... more) { return leadingInt(toText(subtype) + '0' + (toText(more) + ...)); }

// An entry of "equipProp" holds two lists: the base properties before the '|' and the special ones
// after it.
struct PropLists {
    explicit PropLists(const Fields<'|'>& configured) : base(parsePropCfg(configured[0])), special(parsePropCfg(configured[1])) {}
    PropList base, special;
};

std::string specialLines(const stItemEffect* effect, const PropList& list) {
    return parseBasePropStr(effect, list, {.fileterLucky = true});
}

// The header

std::string levelText(const stItem& item) {
    const stItemBase& row = item.row();
    const int level = item.dwLevel;
    // These three return early, so neither their required level nor the ink for unmet requirements
    // matters.
    if (row.id == 1122022 || row.id == 1122037 || row.id == 1122052) return GREEN_COLOR("不限");

    std::string shown;
    if (isTreasure(row.subtype) && asThePlayerWearsIt(item)) {
        // Below 120 the last digit is shown, from 120 on a fixed 10: level 57 gives 7, and level
        // 120 gives 10 instead of 0.
        shown = toText(level < 120 ? level % 10 : 10) + tipText(levelUnit);
    } else if (isWing(row.subtype) && isWornInItsPlace(item)) {
        // Ten stars make a stage. Level 25 is stage 3 with 5 stars, level 30 is still stage 3 with
        // 10 stars, and level 31 begins stage 4. Level 0 gives 0 and 0. The sum is done in 64 bits
        // so that adding 9 can't overflow.
        shown = formatText("%d阶%d星", (i64{level} + 9) / 10, level > 0 ? (level - 1) % 10 + 1 : 0);
    } else if (row.subtype == EQUIP_MEDAL) {
        // The stage is the distance from the first medal's id: with the default of 160001, medal
        // 160003 is at stage 3. A medal that isn't worn in its place shows one star, whatever its
        // level.
        shown = formatText("%d阶%d星", row.id - ItemTips::getme().FIRST_MEDAL_ID + 1, isWornInItsPlace(item) ? level : 1);
    } else {
        if (row.rebirthlvl > 0) shown += toText(row.rebirthlvl) + tipText(rebirthsUnit);
        if (row.wearlvl > 0) shown += toText(row.wearlvl) + tipText(levelUnit);
    }
    return metOrNot(row.wearlvl <= Wearer::player().level)(shown);
}

// Runes

std::string runeLines(const stItem& rune) {
    std::string lines;
    const auto add = [&](int source) {
        if (rune.getRuneNonpareils(source)) lines += runeLine(rune, source) + "<br>";
    };
    // All main sources are listed before the first secondary one. The second pass then takes the
    // ten numbers after each main source: 11 to 20 for 10, 31 to 40 for 30. Sources that the rune
    // lacks add no line.
    constexpr int mainSources[] = {10, 30, 50, 70, 90};
    for (const int source : mainSources) add(source);
    for (const int main : mainSources)
        for (int source = main + 1; source <= main + 10; ++source) add(source);
    return lines;
}

std::string runeSuitLines(const stItem& rune) {
    const stItemBase& row = rune.row();
    const auto inked = [](bool reached, const std::string& words) {
        return "<font color='" + tipText(reached ? suitReachedColour : suitLackingColour) + "'>" + words + "</font>";
    };
    std::string lines = tipText(suitHead) + ' ';
    int count = 0;
    // Counts the runes that are worn, so a shown rune from the bag doesn't add itself. With four
    // of its suit worn, the line for 3 pieces is inked as reached and those for 5 and 8 as
    // lacking. The loop relies on the rune positions being consecutive numbers.
    for (int position = EQUIP_RUNE_UP; position <= EQUIP_RUNE_UPLEFT; ++position) {
        const bool counts = wornAt(position) && wornAt(position)->row().suitid == row.suitid;
        count += counts;
        lines += inked(counts, tipText(runePositionNames + position)) + "   ";
    }
    lines += "<br>";
    for (const int pieces : {3, 5, 8})
        lines += inked(count >= pieces, formatText(tipText(suitPieces), pieces) + runeSuitBonus(row, pieces)) + "<br>";
    return lines + formatText(tipText(essenceOfRune), rune.GteRuneHuihouJinghua());
}

// Armour, weapons and jewels

std::string castingLines(const stItem& item) {
    // If no property has been cast, this stays empty. describePiece stores it all the same, so
    // `casting` is then set but empty.
    std::string lines;
    const auto add = [&](const std::string& name, const std::string& range) {
        if (range != stItem::noCasting) lines += "精铸+（" + name + ": " + range + "）<br>";
    };
    add(getAttackPropName(), item.getCastingAttkPropStr(jobOrOwn(0)));
    add(getPropName(PROP_INDEX_MINAC), item.getCastingDenfPropStr());
    add(getPropName(PROP_INDEX_MINMAC), item.getCastingMDenfPropStr());
    return lines;
}

// The partner piece is looked for on the main player and his heroes, even if another player wears `item`.
std::string partnerLine(const stItem& item, const Wearer& wearer) {
    int slot = isWorn(item) ? item.slot() : item.row().subtype;
    // Hero positions run on from EQUIP_HERO_START in blocks of MAX_BASE_EQUIP_COUNT. The remainder
    // drops the hero's block and leaves the slot number by which the partner entries are found.
    if (wearer.isHero() && heroJobOf(slot) > 0) slot = (slot - EQUIP_HERO_START) % MAX_BASE_EQUIP_COUNT;
    const Json pair = textJson("itemTips", tessalyPartners + slot);
    if (!pair.isObject()) return "";
    // `pos` is relative to the wearer's first position, so one entry serves the player and his
    // heroes.
    const stItem* partner = wornAt(wearer.firstPosition + pair.number("pos", -1));
    return (partner && isTessalyEquip(partner->row()) ? YELLOW_COLOR : GRAY_COLOR)(pair.text("pstr", ""));
}

void describePiece(EquipmentTexts& texts, const stItem& item, const Wearer& wearer) {
    constexpr int usualLists = 1100;
    const stItemBase& row = item.row();
    // The piece's own job goes before the wearer's, so a piece for another job still shows the
    // properties meant for that job.
    const int job = row.job != 0 ? row.job : wearer.job, quality = row.quality;
    // Qualities 1 and 2 share group 2; 3, 4 and 7 keep their number; the others move up by one.
    // Quality 5, job 2 and subtype 6 thus read entry 6 * 1000 + 2 * 100 + 6 = 6206. If it is
    // missing, the usual lists are taken.
    const int group = quality == 1 || quality == 2 ? 2 : quality == 3 || quality == 4 || quality == 7 ? quality : quality + 1;
    const std::string own = textIfAny("equipProp", group * 1000 + job * 100 + row.subtype);
    const PropLists lists{Fields<'|'>{own.empty() ? text("equipProp", usualLists) : own}};
    // Id 0 means that the row has no effect for this job. A piece other than a rune then gets its
    // base text from the lists alone.
    const stItemEffect* effect = row.getEffectId(job) != 0 ? getItemEffect(row.getEffectId(job)) : nullptr;

    texts.base = isRune(row) ? runeLines(item)
                 : effect    ? parseBasePropStr(effect, lists.base)
                             : parseBaseUncertainProp(lists.base);
    // Fine casting is recognised by the source of the last nonpareil, so their order matters. The
    // test for emptiness must come before `back()`.
    if (isBasePosition(row.subtype) && !item.Nonpareils.empty() && item.Nonpareils.back().ntNpFrom == fineCastSource)
        texts.casting = castingLines(item);

    texts.special = specialLines(effect, lists.special);
    if (isKelmitEquip(row)) {
        texts.special += textIfAny("kelmitTips", keyOf(row.subtype, row.job, row.level));
    } else {
        // The luck is the item's own value, not that of the effect. It is left out if the piece
        // has no special properties configured.
        const i64 luck = item.getNonpareilsValue(PROP_INDEX_LUCKY);
        if (!lists.special.empty() && luck > 0) texts.special += getPropName(PROP_INDEX_LUCKY) + ": " + toText(luck);
        if (row.level == heroItemLevel) texts.special += tipText(heroItemNote);
    }

    if (isRune(row)) texts.runeSuit = runeSuitLines(item);
    if (!isTessalyEquip(row)) return;
    texts.tessaly = tipText(firstTessalyLine) + "<br>" + tipText(firstTessalyLine + 1) + "<br>";
    if (row.subtype == EQUIP_WEAPONS) texts.tessaly += tipText(tessalyWeapon);
    if (row.subtype == EQUIP_CLOTHES) texts.tessaly += tipText(tessalyClothes);
    texts.partner = partnerLine(item, wearer);
}

// Medals, treasures, wings, and the pieces for shoulder, knee, pendant and helm

int effectIdOf(const stItem& item, const Wearer& wearer) {
    const stItemBase& row = item.row();
    // The effects of a wing's levels have consecutive ids. At level 5, EQUIP_WING uses the row's
    // id + 4, the other wings the id + 5. The cap limits what a huge level can add.
    if (isWing(row.subtype) && isWornInItsPlace(item))
        return row.getEffectId(wearer.job) + std::min(item.dwLevel, 1'000'000) - (row.subtype == EQUIP_WING);
    if (row.subtype == EQUIP_MEDAL) return item.dwEffId;
    const int own = row.getEffectId(jobOrOwn(row.job));
    if (!isTreasure(row.subtype)) return own;
    if (const stItem* worn = asThePlayerWearsIt(item)) return worn->dwEffId;
    // Tries the eleventh id of the run first, then the tenth: from 500 on, that is 510 if it
    // exists, else 509. A treasure that the player wears has returned its actual effect before
    // this.
    return getItemEffect(own + 10) ? own + 10 : own + 9; // the effect of its highest star
}

void describeOrnament(EquipmentTexts& texts, const stItem& item, const Wearer& wearer, bool inShieldShop) {
    const stItemBase& row = item.row();
    const bool isExtra = isExtraPosition(row.subtype);
    // Extra positions are looked up by the job of the piece, the others by that of the wearer. A
    // missing entry leads to an empty text without an error in the log.
    const PropLists lists{Fields<'|'>{textIfAny("equipProp", keyOf(row.subtype, isExtra ? row.job : wearer.job))}};
    const stItemEffect* effect = getItemEffect(effectIdOf(item, wearer));
    texts.base = parseBasePropStr(effect, lists.base);
    if (isExtra && row.quality == QUALITY_KELMIT)
        texts.special = specialLines(effect, lists.special) + textIfAny("equipPropTips", keyOf(row.subtype, row.job, row.level));
    if (row.subtype != EQUIP_SHIELD) return;

    const stItem* worn = wornAt(EQUIP_SHIELD);
    if (inShieldShop) texts.base += "内功值：" + text("neigong" + toText(wearer.job), row.id);
    else if (worn && !worn->Nonpareils.empty()) texts.base += "内功值：" + toText(worn->Nonpareils.front().dwNpNum);
}

std::string recoveryPotionText(int baseId) {
    const Wearer player = Wearer::player();
    // The table depends on the rebirths: two of them lead to "huifuyaoshuiTipsR_2". Its entry
    // lists effect ids by job, with job 1 at index 0.
    const Fields<','> effectByJob{
        text(player.rebirths > 0 ? "huifuyaoshuiTipsR_" + toText(player.rebirths) : "huifuyaoshuiTips", baseId)};
    // The job is checked before 1 is subtracted, since job 0 would turn into a huge unsigned
    // index.
    const stItemEffect* effect = player.job > 0 ? getItemEffect(effectByJob.number(std::size_t(player.job - 1))) : nullptr;
    return effect ? formatText(text("huifuyaoshuiTips", 0), effect->hpresume, effect->mpresume) : "";
}

}

Wearer wearerOf(const stItem& item, ContainerType type) {
    // If no inspected wearer is set, the player himself stands in.
    if (type == TYPE_EQUIP_OTHER) return Wearers::getme().inspected.value_or(Wearer::player());
    const int position = isWorn(item) ? item.slot() : 0;
    // The position of the hero wing isn't resolved through heroJobOf; it counts as the current
    // hero's.
    const int heroJob = position == EQUIP_HERO_WING ? currentHeroJob() : heroJobOf(position);
    return heroJob > 0 ? Wearer::hero(heroJob) : Wearer::player();
}

EquipmentTexts describeEquipment(const stItem& item, const Wearer& wearer, bool inShieldShop) {
    const stItemBase& row = item.row();
    EquipmentTexts texts{.binding = tipText(item.btBinding > 0 ? bound : unbound),
                         .position = text("wearPosition", row.subtype),
                         .job = tipText(firstJobName + row.job),
                         .sex = metOrNot(row.sex == 0 || row.sex == Wearer::player().sex)(tipText(firstSexName + row.sex)),
                         .level = levelText(item)};
    // Just one of the two runs. The fields that it doesn't fill stay empty and thus aren't shown.
    if (isBaseEquip(row.subtype) || isRune(row)) describePiece(texts, item, wearer);
    else describeOrnament(texts, item, wearer, inShieldShop);
    return texts;
}

GoodsTexts describeGoods(const stItem& item) {
    const stItemBase& row = item.row();
    GoodsTexts texts{.requirement = tipText(requirementHead) + parseLevel(row.rebirthlvl, row.wearlvl), .description = row.desc};
    if (isHeroItem(row.id)) texts.requirement += tipText(heroItemMark);
    if (row.typeex == ITEM_EX_TYPE_SKILL_BOOK) texts.bookJob = tipText(bookJobHead) + tipText(firstJobName + row.job);

    // A stored amount goes before the potion's text. `desc2` is appended below in either case.
    if (item.maxExp > 0) texts.description = green(formatText("已存入:%d/%d", item.curExp, item.maxExp)) + "<br>" + row.desc;
    else if (row.id == 395 || row.id == 16) texts.description = recoveryPotionText(row.id);
    if (!row.desc2.empty()) texts.description += "<br>" + row.desc2;
    return texts;
}

std::string describeWorth(const stItemBase& row) {
    std::string line;
    // The order of the pairs is the order in the line. A row without gains gives an empty text.
    for (const auto& [entry, value] :
         {std::pair{recycleValue, row.recexp1}, {secondRecycleValue, row.recexp2}, {donationValue, row.donatevalue}})
        if (value > 0) line += formatText(tipText(entry), value);
    return line;
}

}
