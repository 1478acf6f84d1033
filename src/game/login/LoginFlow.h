#pragma once

#include "engine/network/TcpSock.h"
#include "engine/runtime/Scope.h"
#include "game/login/Handshake.h"
#include "game/login/LoginAlert.h"
#include "game/login/worldRecords.h"

// Carries out the login, up to the entry into the game, and the re-login after a lost connection. Only LoginFlow connects to a
// server.
class LoginFlow : public One<LoginFlow, Lifetime::run> {
public:
    static constexpr Milliseconds answerLimit = 10s;   // for an answer in a re-login or a change of server, and for a new role
    static constexpr Milliseconds firstMapLimit = 30s; // for an answer in a login by hand, and for the name of the first map
    static constexpr Milliseconds reloginInterval = 5s;
    static constexpr int lastReloginCount = 10; // this makes nine attempts, unless the count begins anew

    LoginFlow();

    void login(LoginRequest); // ends in PROG_SELCHAR or in an alert
    void toSelectServer();    // at any time, also during a re-login

    // For the list of characters (PROG_SELCHAR).
    const std::vector<stSelectPlayerInfo>& roles() const { return listed; }
    std::size_t defaultRole() const { return offered; } // the slot of the character that was played or chosen last
    void chooseRole(std::size_t slot);
    void createRole(std::string_view name, i8 sex, i8 job); // the new character enters the game

    void networkStatus(std::string_view); // the device's report: "WIFI", "WWAN" or "NO"

    Signal<const LoginAlert&> alerted; // Session's progress is already up to date
    Signal<std::string_view> busy;     // the text of the busy box; empty hides it
    Signal<> rolesChanged;
    Signal<> accountRegistered; // the first login of an account without characters
    Signal<const LoginCreateCharacterDecoder&> roleCreated;

private:
    // What the flow waits for, in the order of a login.
    enum class Step {
        nothing,
        nextTry,
        loginServer,
        greeting,
        roleList,
        secondThoughts, // the login server has refused, but keeps the connection open and may still accept
        player,
        gameAddress,
        gameServer,
        admission,
        firstMap,
        playing
    };

    template <class Record> void hear(Step from, Step to, void (LoginFlow::*handler)(const Record&));
    void await(Step, Milliseconds limit = 0ms);
    MsgId awaited() const;
    void timeUp();
    void connectToLoginServer();
    void hangUp();

    void opened(TcpSock::Purpose);
    void greeted(const PreAuthDecoder&);
    void loginAnswered(const stUserLoginRet&);
    void loginRefused(int code);
    void list(const std::vector<stSelectPlayerInfo>&, int fallback);
    void creationAnswered(const LoginCreateCharacterDecoder&);
    void listRenewed(const stUpdateUserListDecoder&);
    void choiceAnswered(const SelectAvaterDecoder&);
    void gameLoginAnswered(const stUserReLoginRet&);
    void tryAgain();
    void mapNamed(const InitGameStageDecoder&);
    void letIn();
    void changeServer(const stChangeGameSvrCmd&);
    void refused(const LoginAlert&);

    void unanswered();
    void lost();
    void startRelogin();
    void reloginTick();
    void countRelogin();
    void chooseAgain();
    std::size_t slotOfChosen() const; // `listed.size()` if the chosen character isn't in the list
    void endRelogin();

    Session& session = Session::getme();
    TcpSock& connection = TcpSock::getme();
    Handshake handshake;
    Step step = Step::nothing;
    Timer stepTimer, reloginTimer;

    std::vector<stSelectPlayerInfo> listed;
    std::size_t offered = 0;
    stSelectPlayerInfo chosen{}; // kept here, because a move to another zone changes Session's values
    int reloginCount = 0, turnedAway = 0;
    bool seesGame = false; // during a re-login: no loading screen covers the game, so the player can leave by himself
    Timer creation;        // runs while the server creates a character
    std::string lastNetwork;
    bool networkChanged = false; // the device has changed networks since it connected, so the connection may be dead
    Scope scope;
};
