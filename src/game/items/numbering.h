#pragma once

// The numbers that the client, its tables and its servers use for items.
namespace items {

// Where an item is. Also the kind of a cell that shows an item.
enum ContainerType : int {
    TYPE_SHOW = -999,  // a cell that only shows its item; a tap opens the tip
    TYPE_NO_TIP = -99, // the same, without the tip
    TYPE_STRENGBAG = 0,
    TYPE_EQUIP = 1, // worn by the player or a hero
    TYPE_STORE = 2, // the warehouse
    TYPE_BAG = 3,
    ITEMCELLTYPE_SOLDITEM = 5,
    TYPE_STALL_BAG = 10,
    TYPE_EQUIP_OTHER = 11, // worn by another player
    TYPE_RUNE = 12,
    TYPE_GUILDBAG = 13,
    TYPE_GUILDSTORE = 14,
    TYPE_TREASURE_BAG = 15,
    TYPE_RUNE_EXT = 16,
    TYPE_RUNE_BAGEQUIP = 17,
    TYPE_RUNE_RUNEBAG = 18
};

// The positions where the player and his heroes wear equipment. An item's `subtype` is its position on the player.
enum WearPosition : int {
    EQUIP_HEADDRESS,
    EQUIP_NECKLACE,
    EQUIP_CLOTHES,
    EQUIP_WEAPONS,
    EQUIP_BRACELET_LEFT,
    EQUIP_BRACELET_RIGHT,
    EQUIP_RING_LEFT,
    EQUIP_RING_RIGHT,
    EQUIP_SHOES,
    EQUIP_SPARE,

    EQUIP_GOD_HEAD,
    EQUIP_GOD_NECKLACE,
    EQUIP_GOD_CLOTH,
    EQUIP_GOD_WEAPON,
    EQUIP_GOD_BRACELET_LEFT,
    EQUIP_GOD_BRACELET_RIGHT,
    EQUIP_GOD_RING_LEFT,
    EQUIP_GOD_RING_RIGHT,
    EQUIP_GOD_SHOES,
    EQUIP_GOD_BELT,

    EQUIP_RUNE_UP,
    EQUIP_RUNE_UPRIHT,
    EQUIP_RUNE_RIGHT,
    EQUIP_RUNE_DOWNRIGHT,
    EQUIP_RUNE_DOWN,
    EQUIP_RUNE_DOWNLEFT,
    EQUIP_RUNE_LEFT,
    EQUIP_RUNE_UPLEFT,

    EQUIP_HERO_START, // ten base positions for each of the three jobs
    EQUIP_HERO_END = 57,

    EQUIP_MEDAL,
    EQUIP_DRAGON_SOUL,
    EQUIP_BLOOD_JADE,
    EQUIP_WING,
    EQUIP_SHIELD,
    EQUIP_SEAL,
    EQUIP_HERO_DRAGONHEART,
    EQUIP_HERO_WING,

    EQUIP_SHOULDER,
    EQUIP_KNEE,
    EQUIP_PENDANT,
    EQUIP_HELM
};
static_assert(EQUIP_RUNE_UP == 20 && EQUIP_HERO_START == 28 && EQUIP_HELM == 69);

constexpr int MAX_BASE_EQUIP_COUNT = 10;

constexpr bool isBasePosition(int position) { return position >= 0 && position < MAX_BASE_EQUIP_COUNT; }
constexpr bool isExtraPosition(int position) { return position >= EQUIP_SHOULDER && position <= EQUIP_HELM; }
constexpr bool isGodPosition(int position) { return position >= EQUIP_GOD_HEAD && position <= EQUIP_GOD_BELT; }
constexpr bool isBaseEquip(int position) { return isBasePosition(position) || isGodPosition(position); }
constexpr bool isRune(int position) { return position >= EQUIP_RUNE_UP && position <= EQUIP_RUNE_UPLEFT; }
constexpr bool isWing(int position) { return position == EQUIP_WING || position == EQUIP_HERO_WING; }

// The job of the hero whose base position this is; 0 for any other position.
constexpr int heroJobOf(int position) {
    return position >= EQUIP_HERO_START && position <= EQUIP_HERO_END ? (position - EQUIP_HERO_START) / MAX_BASE_EQUIP_COUNT + 1
                                                                      : 0;
}
constexpr bool isHeroEquipPos(int position) {
    return heroJobOf(position) > 0 || position == EQUIP_HERO_DRAGONHEART || position == EQUIP_HERO_WING;
}
constexpr bool canTakeOff(int position) {
    return (position < EQUIP_MEDAL || position > EQUIP_SEAL) && position != EQUIP_HERO_WING;
}
// Bracelets and rings have the left position as their subtype, but also fit the next one.
constexpr bool isLeftOfPair(int subtype) {
    return subtype == EQUIP_BRACELET_LEFT || subtype == EQUIP_RING_LEFT || subtype == EQUIP_GOD_BRACELET_LEFT ||
           subtype == EQUIP_GOD_RING_LEFT;
}

// The values of `type`, `typeex` and `quality` in a row of the item table.
enum ItemType : int { ITEM_TYPE_EQUIP = 2, ITEM_TYPE_BOOK = 6, ITEM_TYPE_MINE = 7 };
enum ExtendedType : int {
    ITEM_EX_TYPE_ITEM = 0,
    ITEM_EX_TYPE_EQUIP = 1,
    ITEM_EX_TYPE_POTION = 2,
    ITEM_EX_TYPE_SKILL_BOOK = 6,
    ITEM_EX_TYPE_DRUG = 20,
    ITEM_EX_TYPE_SCROLL = 22,
    ITEM_EX_TYPE_GOLD = 30
};
// CHENS is legendary equipment, worn at the `EQUIP_GOD_` positions.
enum Quality : int { QUALITY_BASE, QUALITY_GOD, QUALITY_SAINT, QUALITY_CHENS, QUALITY_TESSALY, QUALITY_KELMIT = 7 };

constexpr int heroItemLevel = 100; // the `level` of an item that is made for heroes

enum ItemId : int {
    BLESS_ITEM_ID = 25,
    BLESS_GJ_ITEM_ID = 611,
    IRON_MINE_ITEM_ID = 200,
    IRON_MINE2_ITEM_ID = 201,
    CHENS_DRILL_ITEM_ID = 213,
    CHENS_SPIRIT_ITEM_ID = 214,
    VARROW_ITEM_ID = 600,
    PELLAMI_ITEM_ID = 601,
    RANDOM_TRANS_ITEM = 415,
    TRANS_ITEM = 617,
    BINGGOLD_ID = 20000,
    EXP_ID = 20001,
    LIJIN_ID = 20003,
    GOLD_ID = 20015,
    WING_ITEM_ID = 20057,
    GUILD_ITEM_ID = 20061
};

constexpr int MAX_PROP_COUNT = 54; // properties up to this index count in scores
constexpr int MAX_STREN_COUNT = 30, MAX_SOUL_STONE_POS = 6, MAX_SOUL_LEVEL = 12, MAX_CHENS_LEVEL = 5, MAX_LUCKY_VALUE = 7;

// Sources of extra properties. For a rune: 10 * grade for the main property, and the next six numbers for the others.
constexpr int fineCastSource = 5;
constexpr int RUNE_NP_INDEX = 10, RUNE_MAX_NP = 7, RUNE_MAX_VALUENP = 90;

}
