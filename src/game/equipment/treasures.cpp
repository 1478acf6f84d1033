#include "game/equipment/treasures.h"

#include "engine/config/BdfManager.h"
#include "game/items/propertyTexts.h"

namespace equipment {

namespace {

using namespace items;

// clang-format off
constexpr Treasure treasureTable[Treasure::kindCount] = {
    {Treasure::bloodJade,  "bloodjade",  "xy", EQUIP_BLOOD_JADE,  "BloodJadePanel",    "activeBloodJade",    "upgradeBloodJade"},
    {Treasure::shield,     "shield",     "sd", EQUIP_SHIELD,      "ShieldPanel",       "activeShield",       "upgradeShield"},
    {Treasure::seal,       "seal",       "gy", EQUIP_SEAL,        "OfficialSealPanel", "activeOfficialSeal", "upgradeOfficialSeal",
     "OfficialSealSendBuyItem"},
    {Treasure::dragonSoul, "dragonsoul", "lh", EQUIP_DRAGON_SOUL, "DragonSoulPanel",   "activeDragonSoul",   "upgradeDragonSoul",
     "DragonSoulSendBuyItem"},
};
// clang-format on

// Each of these entries of "treasureSystem" is the first of four, one for each kind.
enum TreasureEntries { stageItemEntries = 0, resourceNameEntries = 4, openingLevelEntries = 10 };

// Without trailing zeros: 150 reads "1.5%", and 1000 "10%".
std::string shortPercent(int hundredths) {
    const i64 size = std::abs(i64{hundredths});
    std::string number = formatText("%s%d.%.2d", hundredths < 0 ? "-" : "", size / 100, size % 100);
    number.erase(number.find_last_not_of('0') + 1);
    if (number.ends_with('.')) number.pop_back();
    return number + '%';
}

std::string treasureLines(Treasure::Kind kind, const stItemEffect& effect, i64 innerForce, int job) {
    constexpr Ink valueInk{0x6DDF4C};
    std::string lines;
    const auto add = [&](const std::string& name, const std::string& value) {
        lines += (lines.empty() ? "" : "<br>") + name + ": " + valueInk(value);
    };
    const auto plain = [&](int index) { add(getPropName(index), toText(getValue(effect, index))); };
    const auto percent = [&](int index) { add(getPropName(index), shortPercent(getValue(effect, index))); };

    if (kind == Treasure::bloodJade) {
        plain(PROP_INDEX_HP);
        plain(PROP_INDEX_MP);
    } else if (kind == Treasure::shield) {
        add(getPropName(PROP_INDEX_MINAC), formatText("%d-%d", effect.minac, effect.maxac));
        add(getPropName(PROP_INDEX_MINMAC), formatText("%d-%d", effect.minmac, effect.maxmac));
        add(getPropName(PROP_INDEX_CRIT_RES), toText(effect.critresi));
        add(getPropName(PROP_INDEX_INTERNAL), toText(innerForce));
    } else if (kind == Treasure::seal) {
        plain(PROP_INDEX_HP);
        add(getAttackPropName(job), getAttackValue(effect, job));
        percent(PROP_INDEX_HARM2HERO);
        percent(PROP_INDEX_HARM2BOSS);
    } else {
        percent(PROP_INDEX_CRIT_RATIO);
        add(getPropName(PROP_INDEX_ATKCRIT), toText(effect.atkcrit));
        percent(PROP_INDEX_CRIT2BOSS);
        plain(PROP_INDEX_ATKCRIT2BOSS);
    }
    return lines;
}

}

const Treasure& Treasure::of(Kind kind) { return treasureTable[kind]; }

bool Treasure::isWornAt(int position) { return std::ranges::count(treasureTable, position, &Treasure::position) > 0; }

int Treasure::openingLevel() const { return textNumber("treasureSystem", openingLevelEntries + int{kind}); }

const std::string& Treasure::resourceName() const { return text("treasureSystem", resourceNameEntries + int{kind}); }

int Treasure::firstStageItem(int job) const {
    const Fields<','> firstItems{text("treasureSystem", stageItemEntries + int{kind})};
    return firstItems.number(kind == seal ? std::size_t(std::max(job, 1) - 1) : 0);
}

TreasureStatus TreasureStatus::read(const Json& data) {
    return {.isActive = data.number("isactive", 0) != 0,
            .isFull = data.number("isfull", 0) > 0,
            .needed = data.number64("score", 0),
            .gathered = data.number64("curscore", 0),
            .material = data.number("id", 0),
            .innerValue = data.number("value", 0),
            .exchanges = data.number("num", 0)};
}

TreasureStanding::TreasureStanding(Treasure::Kind kind, const stItem& worn, int innerValue, int job)
    : power(worn.getEquipScore(job)) {
    const stItemEffect* now = getItemEffect(worn.dwEffId);
    if (!now) return;
    const bool hasInnerForce = !worn.Nonpareils.empty();
    const i64 innerForce = hasInnerForce ? worn.Nonpareils.front().dwNpNum : 0;
    lines = treasureLines(kind, *now, innerForce, job);

    const stItemEffect* next = now->effectid1 != 0 ? getItemEffect(now->effectid1) : nullptr;
    if (!next) return;
    nextLines = treasureLines(kind, *next, hasInnerForce ? innerForce + innerValue : 0, job);
    constexpr double powerOfInnerForce = 0.6;
    const double ofInnerForce = kind == Treasure::shield ? innerValue * powerOfInnerForce : 0;
    addedPower = i64(double(worn.geteffectidScore(next, job)) - power + ofInnerForce);
}

}
