#pragma once

#include "engine/network/frames.h"
#include "engine/runtime/Scope.h"
#include "game/login/records.h"
#include "game/login/worldRecords.h"
#include "server/Agenda.h"
#include "server/SampleWorld.h"
#include "server/ScriptAnswers.h"
#include "server/States.h"

#include <list>

struct SampleRole {
    stSelectPlayerInfo info;
    int given = 0;                  // 1, 2, …: the account has this role from the start; 0: a player made it
    MapPlace place{1001, {30, 30}}; // where it was last
    int dir = 4;
    std::optional<PlayerIntoViewDecoder> looks; // once it has been in the world
    ScriptAnswers::Variables variables;
    bool wasCutOff = false; // the server has cut its connection: the client logs in again by itself, and has kept its data

    bool isGameMaster() const { return given == 1; }

    // What a feature keeps for this role. A constructor `T(SampleRole&)` gives it its first values.
    template <class T> T& state() { return states.get<T>(*this); }
    States states;
};

// How the server behaves for a test. It may be changed at any time.
struct Scenario {
    bool gone = false;       // drops every connection and takes no new one
    i32 loginCode = 0;       // unless 0, refuses the account
    i32 choiceCode = 0;      // unless 0, refuses the choice of a role
    i32 gameLoginCode = 0;   // unless 0, refuses the login at the game server
    MsgId closesAt;          // ends the connection instead of answering this message
    Milliseconds delay{};    // of all that it sends
    bool byteByByte = false; // one byte a poll
    int refusedStep = 0;     // N: every Nth step of a player is refused; 0: none
    bool terse = false;      // sends a role's data before its first map, and after a cut connection only what the client lost
};

// What outlives a connection: the one account, the world, the scripts and the features' server code (README.md tells how to write it).
// Nothing is kept beyond the server's run.
struct Realm {
    Realm();

    // Installs every feature's server code, then reads all answer files: those of sample/, or those below the given folder.
    void installFeatures(const std::filesystem::path& answersBelow = {});

    SampleRole* find(std::string_view name);
    SampleRole& add(std::string_view name, stSimpleFeature look, int level);
    void markPlayed(SampleRole& role) { role.info.lastlogintime = ++logins; }
    std::vector<stSelectPlayerInfo> roleList() const;
    void tick(Milliseconds time);

    // What a feature keeps for the whole world. It may have a constructor `T(Realm&)`.
    template <class T> T& state() { return states.get<T>(*this); }

    // The handler is `void(Visitor&, const Record&)`. Several features may handle the same record.
    template <class F> void on(F handler) { hear(std::function{std::move(handler)}); }
    template <class... A, class F> void listen(Signal<A...>& signal, F handler) { scope.listen(signal, std::move(handler)); }
    void after(Milliseconds delay, std::function<void()> call) { agenda.add(now + delay, std::move(call)); }

    Signal<Visitor&> loggedIn; // send the role's data; not emitted if the client still has it (see `terse`)
    Signal<Visitor&> emptied;  // after each game login: send the data that a client deletes when its connection is lost
    Signal<Visitor&> arrived;  // on each map, once the client has loaded it and was sent its own player
    Signal<> ticked;           // at each poll of the server
    Signal<Visitor&, RawMessage> received;

    std::list<SampleRole> roles;    // a list: each Visitor keeps a reference into it
    std::vector<Visitor*> visitors; // all who are in the game
    SampleWorld world;
    ScriptAnswers answers;
    std::vector<std::string> unanswered; // the requests for which no feature has an answer, each once
    Scenario scenario;
    UserTokenDeocder token{};
    u16 port = 0;
    Milliseconds now{};

private:
    template <class Record> void hear(std::function<void(Visitor&, const Record&)> handler) {
        listen(received, [handler = std::move(handler)](Visitor& visitor, RawMessage message) {
            if (message.id == Record::value) handler(visitor, message.as<Record>());
        });
    }

    i32 logins = 0; // sent as the time of the last login: clients only compare it
    States states;
    Agenda agenda;
    Scope scope;
};

// Fills the span with random bytes that no client can guess.
void fillByChance(std::span<u8>);
