#pragma once

#include "engine/network/wire.h"

// A role's options. The server only stores them: it sends them after each login, and gets them back whole after a change.
// Configuration names the fields "auto…" and "boStrong…", so they can't be renamed.
struct stUserSettingsEndecoder {
    static constexpr MsgId value{2, 170};
    static constexpr i32 fullSize = 78;

    bool boNewHuman = false; // the server has nothing stored for this role, and waits for the defaults
    i32 nSize = fullSize;    // how many of the following bytes are valid; a record stored by an older client has fewer

    bool boBGMusic = false, boEfMusic = false;

    // When health or magic falls below a percentage of its maximum, an item is used.
    bool boKeepReturnHp = false;
    i8 HpReturnValue = 0;
    i32 nHpReturnID = 0; // the scroll that is used first; the next id is used second, and is the one bought
    bool boKeepHp = false;
    i8 nHpValue = 0;
    i32 HPDrugid = 0; // the potion that is bought; the id before it is used too
    bool boKeepMp = false;
    i8 nMpValue = 0;
    i32 MPDrugid = 0;

    // The skills that can be cast automatically.
    bool auto1001 = false, auto1003 = false, auto1004 = false, auto1007 = false;
    bool auto2004 = false, auto2008 = false, auto2005 = false, auto2006 = false;
    bool auto3001 = false, auto3005 = false, auto3010 = false;
    bool autoCoAttack = false;

    // What is picked up automatically.
    bool boPickItemLv = false; // equipment,
    i32 nPickItemLvl = 0;      // for players of this level or higher
    bool boPickItemDrug = false, boPickItemOther = false, boPickItemGold = false;

    // What is hidden on the map.
    bool boBlockOtherplayer = false, boBlockguildplayer = false, boBlockplayerTitle = false;
    bool boBlockHero = false;    // and pets
    bool boBlockMonster = false; // but not bosses

    bool boBlockTeaminvited = false, boBlockFriendinvitation = false; // for the server to act on
    bool boFps = false;                                               // the low frame rate
    bool boCloseWing = false;
    bool boCloseDress = false; // everybody wears the default dress

    bool boAutoWroldspeak = false, boAutoGuildspeak = false, boAutoTeamspeak = false, boAutoNearspeak = false; // autoplays voice
    bool autoBuyHMpDrug = false, autoBuyScroll = false;
    bool blockEarthQuake = false; // a joint attack doesn't shake the screen

    // Markers of the guide to growing stronger.
    bool boStrongMainTask = false, boStrongDVG = false, boStrongGX = false, boStrongWW = false, boStrongGJ = false;
    bool boStrongBoss = false, boStrongMYSD = false, boStrongBossHome = false, boStrongLZBZ = false, boStrongBW = false;
    bool boStrongDZ = false, boStrongXZ = false, boStrongZS = false, boStrongQF = false, boStrongJZ = false;
    bool boStrongJBFB = false;

    bool blockOtherHarm = false; // damage numbers only for hits on or by the player and its creatures
    i8 exploitLeadTime = 0;      // steps of the star quest's guide that were shown, 0 to 2
    bool boStrongMBCZ = false;
    bool isHideIncomeMsg = false;
    bool hasSend2Svr = false; // set with the defaults

    bool operator==(const stUserSettingsEndecoder&) const = default;
};
static_assert(wire::length<stUserSettingsEndecoder> == 91);
