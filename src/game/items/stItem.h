#pragma once

#include "game/items/effects.h"
#include "game/items/numbering.h"
#include "game/items/records.h"

namespace items {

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

// An item in any container. To show an item, a base id is enough:
//
//     const stItem gift{.dwBaseID = 617, .dwCount = 5};
struct stItem {
    static stItem from(const stItemRecord&);
    stItemRecord record() const;

    Id64 i64ItemID;
    int dwBaseID = 0;
    stItemLocation location{};
    int dwLevel = 0;            // the progress of a wing, medal or treasure
    int curExp = 0, maxExp = 0; // how full a jade or a wing is
    int nDura = 0, nMaxDura = 0;
    i64 dwCount = 0;   // a reward's may be larger than a record can tell
    int btBinding = 0; // 0: unbound
    int dwEffId = 0;   // the id of its effect; 0: the effect of its row
    int btQuality = 0;
    wire::Bytes<32> dwLuaData{};          // only the server's scripts read it
    std::vector<stNpProperty> Nonpareils; // the extra properties

    bool operator==(const stItem&) const = default;

    const stItemBase* ItemBase() const { return getItemBase(dwBaseID); } // null for an unknown base id
    const stItemBase& row() const;                                       // a blank one for an unknown base id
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
    int getRuneNonpNum() const;    // how many rune properties it has
    int getRuneNonpNum_JP() const; // how many of them are of the top grade, without the main one

    // The essence from recycling a rune: for its properties, for those of the top grade, and in total.
    int GetRunehuihouJh_np() const;
    int GetRunehuihouJh_jp() const;
    i64 GteRuneHuihouJinghua() const { return i64{GetRunehuihouJh_np()} + GetRunehuihouJh_jp(); }

    // What fine casting has added to its attack and defences, such as "3-7", or `noCasting`.
    static constexpr std::string_view noCasting = "0-0";
    std::string getCastingAttkPropStr(int job) const;
    std::string getCastingDenfPropStr() const { return castRange(rangeOf(PROP_INDEX_MAXAC)); }
    std::string getCastingMDenfPropStr() const { return castRange(rangeOf(PROP_INDEX_MAXMAC)); } // magic defence

private:
    std::string castRange(PropRange) const;
    int sourcesFrom(int least) const;
};

}
