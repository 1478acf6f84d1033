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
    int given = 0; // 1, 2, …: the account has this character from the start; 0: a player made it
    MapPlace place{1001, {30, 30}};
    int dir = 4;
    std::optional<PlayerIntoViewDecoder> looks; // empty until the character has entered the world
    ScriptAnswers::Variables variables;
    bool wasCutOff = false; // the server has cut the connection, so the client still has the character's data

    bool isGameMaster() const { return given == 1; }

    // A feature's data for this character, made on first use. `T` may have a constructor `T(SampleRole&)`.
    template <class T> T& state() { return states.get<T>(*this); }
    States states;
};

// How the server behaves. A test may change it at any time.
struct Scenario {
    void delayBy(std::string_view range); // "500", or "60-250" for an uneven line; throws `std::invalid_argument`

    bool gone = false;       // drops every connection and takes no new one
    i32 loginCode = 0;       // unless 0, refuses the account
    i32 choiceCode = 0;      // unless 0, refuses the choice of a character
    i32 gameLoginCode = 0;   // unless 0, refuses the login at the game server
    MsgId closesAt;          // ends the connection instead of answering this message
    Milliseconds delay{};    // the least delay of each message to a client; no message overtakes another
    Milliseconds jitter{};   // the longest random extra delay, but at least a fifth of `delay`
    bool byteByByte = false; // sends one byte at each poll
    int refusedStep = 0;     // N: every Nth step of a player is refused; 0: none
    bool terse = false;      // sends a character's data earlier and less often; see "A terse server" in README.md

    enum Place { first, middle, last };
    Place mapNamed = first; // where a login's messages name the map; a terse server names it last
    struct {
        int login = 0, percent = 0; // breaks the connection in the Nth login from now, after this share of its messages
    } breaks;
};

// What stays when a connection ends: the characters, the world, the scripts and the features' data (see README.md).
struct Realm {
    Realm();

    // Installs all features, then reads all answer files below the given folder, by default below sample/.
    void installFeatures(const std::filesystem::path& answersBelow = {});

    SampleRole* find(std::string_view name);
    SampleRole& add(std::string_view name, stSimpleFeature look, int level);
    void markPlayed(SampleRole& role) { role.info.lastlogintime = ++logins; }
    std::vector<stSelectPlayerInfo> roleList() const;
    void tick(Milliseconds time);

    // A feature's data for the whole world. `T` may have a constructor `T(Realm&)`.
    template <class T> T& state() { return states.get<T>(*this); }

    // The handler is `void(Visitor&, const Record&)`.
    template <class F> void on(F handler) { hear(std::function{std::move(handler)}); }
    template <class... A, class F> void listen(Signal<A...>& signal, F handler) { scope.listen(signal, std::move(handler)); }
    void after(Milliseconds delay, std::function<void()> call) { agenda.add(now + delay, std::move(call)); }

    Signal<Visitor&> loggedIn; // on a game login: listeners send the character's data; with `terse`, not after a cut connection
    Signal<Visitor&> emptied;  // on each game login: listeners send the data that a client deletes when its connection is lost
    Signal<Visitor&> arrived;  // the client has loaded a map and received its player's character
    Signal<> ticked;           // at each poll of the server
    Signal<Visitor&, RawMessage> received;

    std::list<SampleRole> roles; // a list: each Visitor keeps a reference into it
    std::vector<Visitor*> visitors;
    SampleWorld world;
    ScriptAnswers answers;
    std::vector<std::string> unanswered; // requests without an answer, each once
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

    i32 logins = 0; // sent as `lastlogintime`, where any growing number will do
    States states;
    Agenda agenda;
    Scope scope;
};

// Fills the span with random bytes that no client can guess.
void fillByChance(std::span<u8>);
