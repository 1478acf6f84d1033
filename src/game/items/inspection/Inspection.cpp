/*
 * Sends inquiries about other players and hands each accepted reply to the signal for its origin.
 * The request carries the origin as `clientFlag`, and the reply's own `clientFlag` picks the
 * signal, so nothing about a pending inquiry is stored here.
 */
#include "game/items/inspection/Inspection.h"

#include "engine/config/BdfManager.h"
#include "engine/network/MsgProc.h"
#include "engine/network/TcpSock.h"
#include "engine/runtime/Json.h"
#include "game/script/notice.h"
#include "game/script/orders.h"

namespace items {

namespace {

const std::string& cannotBeInspected() { return text("system", 33); }

Inspected inspectedIn(const GetOtherPlayerInfoDecoder& m) {
    const bool isHero = m.btType != GetOtherPlayerInfoEncoder::REQUEST_TYPE_ROLE;
    // In a reply about a hero, `btType` is the hero's job, while `btJob` is still the player's.
    // The job must therefore come from `btType`, and the rebirths from `heroRLvl` instead of
    // `mainRLvl`.
    Inspected other{.playerName = m.szName,
                    .clanName = m.szClanName,
                    .titleId = leadingInt(m.szTitle),
                    .wearer = isHero ? Wearer::hero(m.btType) : Wearer{.job = m.btJob}};
    other.wearer.sex = u8(m.btSex);
    other.wearer.level = int(m.dwLevel);
    other.wearer.rebirths = int(isHero ? m.heroRLvl : m.mainRLvl);
    for (const stItemRecord& record : m.items) other.items.push_back(stItem::from(record));
    return other;
}

}

Inspection::Inspection() {
    MsgProc::getme().on(scope, [this](const GetOtherPlayerInfoDecoder& m) {
        Answers::getme().told();
        onReply(m);
    });
}

void Inspection::requestOtherInfo(const std::string& playerName, int heroJob, Origin origin) {
    if (playerName.empty()) return;
    const GetOtherPlayerInfoEncoder inquiry{.btType = i8(heroJob), .szName = playerName, .clientFlag = origin};
    if (origin != Origin::REQUEST_ORIGIN_LOOK) return ask(inquiry); // `ask` sends it again if the connection is lost
    // Listeners hear of the request before it is sent, so they can prepare for the reply.
    lookRequested();
    order(inquiry);
}

void Inspection::onReply(const GetOtherPlayerInfoDecoder& m) {
    // An error ends here with a notice: none of the reply signals is emitted.
    if (m.btErrorCode != 0) return notice(cannotBeInspected());
    switch (m.clientFlag) {
    case Origin::REQUEST_ORIGIN_LOOK: lookReplied(inspectedIn(m)); break;
    case Origin::REQUEST_ORIGIN_FAME: fameReplied(inspectedIn(m)); break;
    case Origin::REQUEST_ORIGIN_WORSHIP: worshipReplied(inspectedIn(m)); break;
    }
}

}
