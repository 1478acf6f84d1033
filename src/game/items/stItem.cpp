#include "game/items/stItem.h"

#include "engine/config/BdfManager.h"
#include "engine/config/mydb_gamecfg.h"

#include <bitset>
#include <optional>

namespace items {

namespace {

int runeEssence(std::string_view section, int runeLevel, int count) {
    if (count <= 0) return 0;
    const Json byCount = textJson(section, runeLevel);
    return byCount.isObject() ? byCount.number(toText(count), 0) : 0;
}

}

stItem stItem::from(const stItemRecord& record) {
    stItem item{.i64ItemID = record.i64ItemID,
                .dwBaseID = record.dwBaseID,
                .location = record.Location,
                .dwLevel = int(record.dwLevel),
                .curExp = record.nValue,
                .maxExp = record.nMaxValue,
                .nDura = record.nDura,
                .nMaxDura = record.nMaxDura,
                .dwCount = record.dwCount,
                .btBinding = int(record.btBinding),
                .dwEffId = int(record.dwEffId),
                .btQuality = record.btQuality,
                .dwLuaData = record.dwLuaData};
    if (isEquip(item.row())) {
        const int count = std::clamp<int>(record.btNpPropertyCount, 0, int(record.UnionData.size()));
        item.Nonpareils.assign(record.UnionData.begin(), record.UnionData.begin() + count);
    }
    return item;
}

stItemRecord stItem::record() const {
    stItemRecord record{.i64ItemID = i64ItemID,
                        .dwBaseID = dwBaseID,
                        .Location = location,
                        .dwLevel = u32(dwLevel),
                        .nValue = curExp,
                        .nMaxValue = maxExp,
                        .nDura = nDura,
                        .nMaxDura = nMaxDura,
                        .dwCount = i32(dwCount),
                        .btBinding = u32(btBinding),
                        .dwEffId = u32(dwEffId),
                        .btQuality = i8(btQuality),
                        .dwLuaData = dwLuaData};
    record.btNpPropertyCount = i8(std::min(Nonpareils.size(), record.UnionData.size()));
    std::copy_n(Nonpareils.begin(), record.btNpPropertyCount, record.UnionData.begin());
    return record;
}

const stItemBase& stItem::row() const { return mydb_gamecfg::getme().item(dwBaseID); }

const stItemEffect* stItem::ItemEffectBase() const { return dwEffId != 0 ? getItemEffect(dwEffId) : effectFor(row()); }

u32 stItem::getShowColor() const { return ItemBase() ? row().namecolor : 0xFFFFFF; }

int stItem::geteffectidScore(const stItemEffect* effect, int job) const {
    Properties values = propertiesOf(effect);
    for (const stNpProperty& extra : Nonpareils)
        if (extra.btNpType >= 1 && extra.btNpType <= propertyCount) values[std::size_t(extra.btNpType)] += extra.dwNpNum;
    return scoreOf(values, job);
}

i64 stItem::getNonpareilsValue(int type, int from) const {
    i64 sum = 0;
    for (const stNpProperty& extra : Nonpareils)
        if (extra.btNpType == type && (from == 0 || extra.ntNpFrom == from)) sum += extra.dwNpNum;
    return sum;
}

const stNpProperty* stItem::getRuneNonpareils(int source) const {
    const auto at = std::ranges::find(Nonpareils, source, &stNpProperty::ntNpFrom);
    return source < RUNE_NP_INDEX || at == Nonpareils.end() ? nullptr : &*at;
}

int stItem::sourcesFrom(int least) const {
    std::bitset<std::numeric_limits<i8>::max() + 1> sources;
    for (const stNpProperty& extra : Nonpareils)
        if (extra.ntNpFrom >= least) sources.set(std::size_t(extra.ntNpFrom));
    return int(sources.count());
}

int stItem::getRuneNonpNum() const { return sourcesFrom(RUNE_NP_INDEX); }
int stItem::getRuneNonpNum_JP() const { return sourcesFrom(RUNE_MAX_VALUENP + 1); }

int stItem::GetRunehuihouJh_np() const { return runeEssence("runeCollect", row().level, getRuneNonpNum() - 1); }
int stItem::GetRunehuihouJh_jp() const { return runeEssence("runeCollectjp", row().level, getRuneNonpNum_JP()); }

std::string stItem::getCastingAttkPropStr(int job) const {
    return job == 0 ? std::string{noCasting} : castRange(attackRange(job));
}

std::string stItem::castRange(PropRange range) const {
    std::optional<int> least, most;
    for (const stNpProperty& extra : Nonpareils) {
        if (extra.ntNpFrom != fineCastSource) continue;
        if (extra.btNpType == range.floor) least = extra.dwNpNum;
        else if (extra.btNpType == range.ceil) most = extra.dwNpNum;
        if (least && most) return toText(*least) + '-' + toText(*most);
    }
    return std::string{noCasting};
}

}
