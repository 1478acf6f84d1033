#pragma once

#include "engine/network/wire.h"

struct stQuestInfo {
    static constexpr std::size_t DESCLEN = 512;

    i32 id = 0;
    i32 questsection = 0;
    i32 questtype = 0; // quests::Type
    i32 questsubtype = 0, questlv = 0, timelimit = 0;
    i32 beginnpcid = 0;
    Text<MAX_NAME_LEN> beginnpcname;
    i32 endnpcid = 0; // the NPC to whom it is handed in
    i32 endnpcfaceid = 0;
    Text<MAX_NAME_LEN> endnpcname;
    Text<MAX_NAME_LEN> questname;
    Text<DESCLEN> dis;
    Text<DESCLEN> targetdis;   // the goal: mark-up with links
    Text<2 * DESCLEN> jiangli; // the rewards, as XML
    i8 star = 0;               // of a loop quest
    bool itemchoose = false;
    i8 queststatus = 0; // quests::Status
};
static_assert(wire::size<stQuestInfo> == 2231);

// Hands in a quest. `funcname` comes from the option in the NPC's talk.
struct SelectTalkOptionEncoder {
    static constexpr MsgId value{9, 1};
    i8 questType = 0;
    Text<116> funcname;
    bool showone = false;
    Text<MAX_NAME_LEN> szinput;
    i32 chooseidx = 0, dilogngc = 0;
    i8 btCostType = 0;
};
static_assert(wire::length<SelectTalkOptionEncoder> == 183);

struct stQuestCreate {
    static constexpr MsgId value{9, 2};
    stQuestInfo info;
};
static_assert(wire::length<stQuestCreate> == 2239);

struct stQuestDoing {
    static constexpr MsgId value{9, 3};
    i32 id = 0;
    i8 queststatus = 0;
    Text<300> szKillID;
    CountedText<i32> str; // the new goal; empty: unchanged
};
static_assert(wire::length<stQuestDoing> == 317);

struct stQuestFinish {
    static constexpr MsgId value{9, 4};
    i32 id = 0;
    i8 queststatus = 0;
};
static_assert(wire::length<stQuestFinish> == 13);

// The server's answer when the player visits an NPC.
struct TalkWithNPCDecoder {
    static constexpr MsgId value{9, 5};
    u32 dwtmpid = 0; // the NPC's creature id
    u32 dwscript = 0;
    CountedText<i32> str; // the talk, as XML
};
static_assert(wire::length<TalkWithNPCDecoder> == 20);

// The player's quests, sent after each login. If `infos` has fewer than `infocount`, the list was cut short.
struct stQuestLogin {
    static constexpr MsgId value{9, 7};
    u32 infocount = 0;
    Rest<stQuestInfo> infos;
};
static_assert(wire::length<stQuestLogin> == 12);

// A quest that is offered to the player.
struct stQuestSendQuestInfo {
    static constexpr MsgId value{9, 27};
    u8 location = 0;
    stQuestInfo info;
};
static_assert(wire::length<stQuestSendQuestInfo> == 2240);
