#pragma once

#include "engine/network/wire.h"

struct stSkillLvl {
    i32 skillid;
    i32 level; // 0: listed for the player, but not learnt yet
    i32 dwexp; // towards the next level; for a joint attack, its gauge
    bool boLocked, boLockChange;
    bool boContinuousCasting, boContinuousCastChange;
    bool isopen; // the skill can be switched, and is on
};
static_assert(wire::size<stSkillLvl> == 17);

struct AvatarAllSkillsDecoder {
    static constexpr MsgId value{2, 163};
    List<stSkillLvl> skills;
};
static_assert(wire::length<AvatarAllSkillsDecoder> == 12);

// A new skill, or a known one with other values.
struct AvatarSkillAddDecoder {
    static constexpr MsgId value{2, 153};
    stSkillLvl skilllvl;
};
static_assert(wire::length<AvatarSkillAddDecoder> == 25);

// Follows a cast. Both times are milliseconds; a negative time starts no cooldown.
struct AvatarMagicCold {
    static constexpr MsgId value{2, 166};
    i32 dwMagicId;
    i32 dwPublicTick; // for every other skill
    i32 dwSelfTick;
};
static_assert(wire::length<AvatarMagicCold> == 20);

// Sent both ways.
struct stSkillSetCmd {
    static constexpr MsgId value{2, 169};
    i32 dwMagicId;
    bool boLocked, boContinuousCasting;
};
static_assert(wire::length<stSkillSetCmd> == 14);

// One slot of the skill ring.
struct stShortCuts {
    enum Kind : i32 { SHORTCUTS_ITEM, SHORTCUTS_MAGIC };
    enum Result : i8 { SETSHORTCUTS_SUCCESS, SETSHORTCUTS_NOSET, SETSHORTCUTS_NODEL };
    Id64 i64Id; // the skill's id, or the item's base id
    Kind emShortCuts;
    i8 btShortCuts;
    i8 btRow; // the slot, from 0
    i8 btCol, btPlan;
};
static_assert(wire::size<stShortCuts> == 16);

// Sent both ways: the request, and its reply. After a login the server also sends one for each filled slot, without a request.
struct AvatarSetSkillShortCutsEnDeCoder {
    static constexpr MsgId value{2, 154};
    stShortCuts::Result ErrorCode;
    stShortCuts shortcuts;
    i8 oldrow, oldcol;
};
static_assert(wire::length<AvatarSetSkillShortCutsEnDeCoder> == 27);

// Sent both ways.
struct AvatarDelSkillShortCutsEnDeCoder {
    static constexpr MsgId value{2, 155};
    stShortCuts::Result ErrorCode;
    stShortCuts shortcuts;
};
static_assert(wire::length<AvatarDelSkillShortCutsEnDeCoder> == 25);
