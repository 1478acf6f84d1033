#pragma once

#include "game/items/effects.h"
#include "game/items/numbering.h"
#include "game/items/records.h"

namespace items {

// The kinds of equipment.
inline bool isEquip(const stItemBase& row) { return row.type == ITEM_TYPE_EQUIP; }
inline bool isRune(const stItemBase& row) { return isRune(row.subtype); }
inline bool isChens(const stItemBase& row) { return isGodPosition(row.subtype); }
inline bool isBaseEquip(const stItemBase& row, bool ishero = false) {
    return isBasePosition(row.subtype) || (!ishero && isExtraPosition(row.subtype));
}
inline bool isTessalyEquip(const stItemBase& row) { return isEquip(row) && row.quality == QUALITY_TESSALY; }
inline bool isKelmitEquip(const stItemBase& row) {
    return isEquip(row) && row.quality == QUALITY_KELMIT && (row.subtype == EQUIP_CLOTHES || row.subtype == EQUIP_WEAPONS);
}

// An item, wherever it lies: a plain value, known by its id. One that is only shown needs no more than a base id:
//
//     const stItem gift{.dwBaseID = 617, .dwCount = 5};
//
// Its rows are looked up when they are asked for, since items may arrive before the player's job is known.
struct stItem {
    static stItem from(const stItemRecord&);
    stItemRecord record() const;

    Id64 i64ItemID;
    int dwBaseID = 0;
    stItemLocation location{};
    int dwLevel = 0;            // a wing's stage and star, a medal's stars
    int curExp = 0, maxExp = 0; // how full a jade or a wing is
    int nDura = 0, nMaxDura = 0;
    int dwCount = 0;
    int btBinding = 0; // 0: unbound
    int dwEffId = 0;   // replaces its row's effect, unless it is 0
    int btQuality = 0;
    wire::Bytes<32> dwLuaData{};          // only the server's scripts read it
    std::vector<stNpProperty> Nonpareils; // the extra properties that the server has rolled

    bool operator==(const stItem&) const = default;

    const stItemBase* ItemBase() const { return getItemBase(dwBaseID); } // null for an unknown base id
    const stItemBase& row() const;                                       // the same, or a blank one
    const stItemEffect* ItemEffectBase() const;                          // for the player's job, whoever wears it

    std::string getItemId() const { return i64ItemID.text(); } // as the server's scripts write it
    const std::string& showname() const { return row().showname; }
    u32 getShowColor() const;
    int slot() const { return location.btIndex; }
    bool isFull() const { return curExp > 0 && curExp >= maxExp; }

    int getEquipScore(int job = 0) const { return geteffectidScore(ItemEffectBase(), job); }
    int geteffectidScore(const stItemEffect*, int job = 0) const; // as if the item had that effect

    i64 getNonpareilsValue(int type, int from = 0) const; // 0: from all sources
    const stNpProperty* getRuneNonpareils(int source) const;
    int getRuneNonpNum() const;    // how many sources its rune properties have
    int getRuneNonpNum_JP() const; // the same for those of the top grade

    // The essence that recycling a rune brings: for its properties, for those of the top grade, and in total.
    int GetRunehuihouJh_np() const;
    int GetRunehuihouJh_jp() const;
    i64 GteRuneHuihouJinghua() const { return i64{GetRunehuihouJh_np()} + GetRunehuihouJh_jp(); }

    // What fine casting has added to its attack and defences, as a range "3-7", or `noCasting`.
    static constexpr std::string_view noCasting = "0-0";
    std::string getCastingAttkPropStr(int job) const;
    std::string getCastingDenfPropStr() const { return castRange(rangeOf(PROP_INDEX_MAXAC)); }
    std::string getCastingMDenfPropStr() const { return castRange(rangeOf(PROP_INDEX_MAXMAC)); } // magic defence

private:
    std::string castRange(PropRange) const;
    int sourcesFrom(int least) const;
};

}
