/*
 * Sends requests to pick up items and keeps track of them by item id until the server answers.
 * Results from `PICK_SUCCESS` to `PICK_NOBAG` close a request; without one the tries add up, and
 * the item is passed over for a while. The flags for a refusal and for full gold come from the
 * server's messages.
 */
#include "game/combat/state/Picker.h"

#include "engine/config/BdfManager.h"
#include "engine/network/MsgProc.h"
#include "engine/network/TcpSock.h"
#include "game/combat/state/Gains.h"
#include "game/creatures/roleModels.h"
#include "game/items/ItemStore.h"
#include "game/script/notice.h"

namespace combat {

namespace {
constexpr Milliseconds passedOverFor = 20s;
constexpr int fullBagText = 3;
}

Picker::Picker() {
    MsgProc::getme().on(scope, [this](const AvatarPickItemEndecoder& m) { hear(m); });
    MsgProc::getme().on(scope, [this](const GoldChangeDecoder& m) { hasMostGold = m.boMax; });
    MsgProc::getme().on(scope, [this](const stCretBindGoldChangeCmd& m) { hasMostBoundGold = m.boMax; });
    // Any change of the items may have made room, so the refusal no longer holds.
    scope.listen(items::ItemStore::getme().changed, [this] { forgetRefusal(); });
    onRelogin(scope, [this] {
        // No answer will come for requests sent over the old connection.
        asked.clear();
        hasMostGold = hasMostBoundGold = false;
    });
}

bool Picker::m_boAutoPickError() const { return refused || items::ItemStore::getme().isBagFull(); }

bool Picker::hasPlaceFor(const items::stMapItem& item) const {
    const bool isGold = item.nID == items::GOLD_ID || item.nID == items::BINGGOLD_ID;
    // Gold depends only on the server's refusal, and a bag that is full by the client's count
    // doesn't matter.
    return isGold ? !refused : !m_boAutoPickError();
}

bool Picker::isAskedInVain(const items::stMapItem& item) const {
    if ((item.nID == items::GOLD_ID && hasMostGold) || (item.nID == items::BINGGOLD_ID && hasMostBoundGold)) return true;
    const auto request = asked.find(item.i64Id);
    return request != asked.end() && Clock::getme().now() < request->second.passedOverUntil;
}

void Picker::pickUp(const items::stMapItem& item) {
    constexpr int mostTries = 4;
    Request& request = asked[item.i64Id];
    request.baseId = item.nID;
    // The tries 4, 8, 12 and so on each start a pause of 20 s, after which the item is asked for
    // again.
    if (++request.tries % mostTries == 0) request.passedOverUntil = Clock::getme().now() + passedOverFor;
    TcpSock::getme().send(AvatarPickItemEndecoder{.i64Id = item.i64Id, .wX = u16(item.cell.x), .wY = u16(item.cell.y)});
}

void Picker::hear(const AvatarPickItemEndecoder& m) {
    // Other results leave the request open: perhaps the server hasn't received the character's last step yet.
    if (m.btErrorCode < m.PICK_SUCCESS || m.btErrorCode > m.PICK_NOBAG) return;
    // Takes the request out, so the tries start again at 1 if the item is asked for later. It is
    // empty if there was no request for this id.
    const auto request = asked.extract(m.i64Id);
    items::GroundItems& ground = items::GroundItems::getme();
    switch (m.btErrorCode) {
    case AvatarPickItemEndecoder::PICK_SUCCESS:
        refused = false;
        // `stCretBindGoldChangeCmd` reports bound gold, with the amount.
        if (request && request.mapped().baseId != items::BINGGOLD_ID)
            Gains::getme().gained({Gain::item, request.mapped().baseId});
        return;
    case AvatarPickItemEndecoder::PICK_NOOWNER:
        notice("物品不是你的!");
        // Looks the item up by its id to get the cell that `postponePick` needs.
        for (const items::stMapItem& item : ground.all()) // this answer may lack the cell
            if (item.i64Id == m.i64Id) return ground.postponePick(item.cell, item.i64Id, passedOverFor);
        return;
    case AvatarPickItemEndecoder::PICK_NOITEM: return ground.remove({m.wX, m.wY}, m.i64Id);
    case AvatarPickItemEndecoder::PICK_NOBAG: refused = true; return notice(text("bossTreasure", fullBagText));
    default: return;
    }
}

}
