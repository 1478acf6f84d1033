#pragma once

#include "engine/runtime/Client.h"
#include "game/guild/positions.h"
#include "game/guild/records.h"
#include "game/script/Questions.h"

#include <deque>

namespace guild {

// An entry in the log of red packets, which are gifts of money to the members.
struct RedPacketNews {
    enum Type { handedOut = 1, grabbed = 2 };
    Type type;
    std::string Name; // show it with `shownName`
    std::string count;
};

// The last known data about the player's guild.
struct myguildTemData {
    std::string myguildName;
    u32 myguildid = 0, myguildlvl = 0;
    u32 myguildmoney = 0, myguildlvupmoney = 0; // the funds, and what the next level needs
    u32 myguildPlayerCount = 0, myguildMaxPlayerCount = 0;
    std::string myguildNotice;                   // mark-up
    std::deque<RedPacketNews> myguildHBGetinfos; // the oldest first
};

// The player's guild. The lists that its signals carry are valid only while the signal is emitted.
class OwnGuild : public One<OwnGuild, Lifetime::role> {
public:
    OwnGuild();

    static int id(); // 0: the player has no guild
    static int position();
    Signal<> guildChanged, positionChanged;

    const myguildTemData& summary() const { return known; }
    static void askForSummary(const Asker&);   // answered by `summaryTold`, then `positionTold`
    static void askForDetails(const Asker&);   // answered by `detailsTold`; adds the notice and the numbers of members
    static void askForOwnRecord(const Asker&); // answered by `positionTold`
    Signal<> summaryTold, detailsTold, positionTold;

    // The summary changes when the server accepts the notice. False: the notice is too long, and wasn't sent.
    bool changeNotice(std::string notice);
    Signal<> noticeAccepted;

    static void askForMembers(const Asker&, int page);
    static void appoint(const std::string& name, Position);
    static void expel(const std::string& name);
    static bool leave();
    Signal<const stGlobalGuildMemberListRet&> membersListed;
    Signal<const std::string& /*name*/, int /*position*/> memberAppointed;

    static void askForApplicants(const Asker&, int page);
    void decideOn(const std::string& applicant, bool admit) const;
    Signal<const stGlobalGuildAskJoinGuildUserRet&> applicantsListed;

    static void askForEvents(const Asker&, int category);
    Signal<std::span<const stGuildEvent>> eventsListed;

    void logRedPacket(RedPacketNews); // a packet that was handed out also shows the HUD's icon
    Signal<> redPacketLogged;

    Scope scope; // also owns alert boxes that stay open when the guild's window closes

private:
    void takeSummary(const stGSGuildInfo&);
    void takeDetails(const stSingleGuildinfo&);
    void takePosition(u32);
    void settleNotice(bool accepted);
    void followPlayer();

    myguildTemData known;
    std::deque<std::string> noticesSent; // not answered yet, the oldest first
    int lastId = id(), lastPosition = position();
};

}
