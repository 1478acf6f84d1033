#pragma once

#include "engine/network/wire.h"

struct stCretLocation {
    i32 mapid;
    u16 ncurx, ncury, ncurz;
};
static_assert(wire::size<stCretLocation> == 10);

// The main player enters a map.
struct InitGameStageDecoder {
    static constexpr MsgId value{2, 1};
    stCretLocation location;
    u32 dwTmpId;
    u32 dwMapFileID;
    Text<48> szName, szMapFileName;
    i8 dir, light, country, factionid;
    i32 minimapidx;
    Text<48> szMapName;
    i8 mapsublineid;
    i8 lifestate; // 1: dead on arrival
    u32 dwPlayerCreateTime;
};
static_assert(wire::length<InitGameStageDecoder> == 184);

// The client's map is loaded. The server confirms this with the same message.
struct AvaterStageReadyEncoder {
    static constexpr MsgId value{2, 9};
};
static_assert(wire::length<AvaterStageReadyEncoder> == 8);

// A script's command: fields between backticks, the first one its verb.
struct stQuestScriptDataDecoder {
    static constexpr MsgId value{9, 25};
    u32 dwDataType;
    CountedText<i32> str;
};
static_assert(wire::length<stQuestScriptDataDecoder> == 16);

// A request to a script: "name(arguments)".
struct stQuestClientDataEncoder {
    static constexpr MsgId value{9, 26};
    u32 dwClientType; // usually 1; 0 for a text that a script has asked the client to send back
    i32 posx, posy;   // where on the stage the answer's notice appears; or 0
    CountedText<i32> str;
};
static_assert(wire::length<stQuestClientDataEncoder> == 24);
