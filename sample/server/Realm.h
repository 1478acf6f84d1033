#pragma once

#include "engine/runtime/Clock.h"
#include "game/login/records.h"
#include "game/login/worldRecords.h"
#include "server/SampleWorld.h"
#include "server/ScriptAnswers.h"

#include <list>

struct SampleRole {
    stSelectPlayerInfo info;
    MapPlace place{1001, {30, 30}}; // where it was last
    int dir = 4;
};

// How the server misbehaves for a test. It may be changed at any time.
struct Scenario {
    bool gone = false;       // drops every connection and takes no new one
    i32 loginCode = 0;       // the refusals, if not 0: of the account,
    i32 choiceCode = 0;      // of the role,
    i32 gameLoginCode = 0;   // and at the game server
    MsgId closesAt;          // hangs up instead of answering this message
    Milliseconds delay{};    // of all that it sends
    bool byteByByte = false; // one byte a poll
};

// What outlives a connection: the one account, the world and the scripts. Nothing is kept beyond the server's run.
struct Realm {
    Realm();

    SampleRole* find(std::string_view name);
    SampleRole& add(std::string_view name, stSimpleFeature look, int level);
    void markPlayed(SampleRole& role) { role.info.lastlogintime = ++logins; }
    std::vector<stSelectPlayerInfo> roleList() const;

    std::list<SampleRole> roles; // visitors refer to theirs
    SampleWorld world;
    ScriptAnswers answers;
    Scenario scenario;
    UserTokenDeocder token{};
    u16 port = 0;

private:
    i32 logins = 0; // stands in for the time: clients only compare it
};

// Bytes that no client can guess.
void fillByChance(std::span<u8>);
