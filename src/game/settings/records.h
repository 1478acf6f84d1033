#pragma once

#include "engine/network/wire.h"

// A character's options. The server sends them after each login, and gets the whole record back after a change. Configuration
// files name the "boStrong…" fields, so they can't be renamed.
struct stUserSettingsEndecoder {
    static constexpr MsgId value{2, 170};
    static constexpr i32 fullSize = 78;

    bool boNewHuman = false; // the server has no options of this character, and waits for the defaults
    i32 nSize = fullSize;    // how many of the following bytes are valid; older clients have stored fewer

    bool boBGMusic = false, boEfMusic = false;

    // An item is used when health or magic falls below a percentage of its maximum.
    bool boKeepReturnHp = false;
    i8 HpReturnValue = 0;
    i32 nHpReturnID = 0; // the item id of the scroll
    bool boKeepHp = false;
    i8 nHpValue = 0;
    i32 HPDrugid = 0; // the item id of the potion
    bool boKeepMp = false;
    i8 nMpValue = 0;
    i32 MPDrugid = 0;

    // The skills that are cast automatically.
    bool auto1001 = false, auto1003 = false, auto1004 = false, auto1007 = false;
    bool auto2004 = false, auto2008 = false, auto2005 = false, auto2006 = false;
    bool auto3001 = false, auto3005 = false, auto3010 = false;
    bool autoCoAttack = false;

    bool boPickItemLv = false; // picks up equipment
    i32 nPickItemLvl = 0;      // only equipment that requires at least this level, or a rebirth
    bool boPickItemDrug = false, boPickItemOther = false, boPickItemGold = false;

    // What is hidden on the map.
    bool boBlockOtherplayer = false, boBlockguildplayer = false, boBlockplayerTitle = false;
    bool boBlockHero = false;    // heroes and pets
    bool boBlockMonster = false; // monsters except bosses

    bool boBlockTeaminvited = false, boBlockFriendinvitation = false; // the server refuses these invitations
    bool boFps = false;                                               // the low frame rate
    bool boCloseWing = false;
    bool boCloseDress = false; // shows everybody in the default dress

    bool boAutoWroldspeak = false, boAutoGuildspeak = false, boAutoTeamspeak = false, boAutoNearspeak = false; // autoplays voice
    bool autoBuyHMpDrug = false, autoBuyScroll = false;
    bool blockEarthQuake = false; // joint attacks don't shake the screen

    // Markers of the guide in strongerGuide.h.
    bool boStrongMainTask = false, boStrongDVG = false, boStrongGX = false, boStrongWW = false, boStrongGJ = false;
    bool boStrongBoss = false, boStrongMYSD = false, boStrongBossHome = false, boStrongLZBZ = false, boStrongBW = false;
    bool boStrongDZ = false, boStrongXZ = false, boStrongZS = false, boStrongQF = false, boStrongJZ = false;
    bool boStrongJBFB = false;

    bool blockOtherHarm = false; // shows damage numbers only for hits on or by the player and his creatures
    i8 exploitLeadTime = 0;      // how often the star quest's guide was shown, 0 to 2
    bool boStrongMBCZ = false;
    bool isHideIncomeMsg = false;
    bool hasSend2Svr = false; // true after `withDefaults`

    bool operator==(const stUserSettingsEndecoder&) const = default;
};
static_assert(wire::length<stUserSettingsEndecoder> == 91);
