#include "features/hud/server/shares.h"
#include "features/items/server/Belongings.h"

namespace hud::server {

namespace {

// A player who can't pay travels too, because quests need these journeys.
void payForJourney(Visitor& visitor) {
    constexpr std::string_view activeTeleportRing = "2";
    if (visitor.variable("ringState1") != activeTeleportRing) items::server::take(visitor, items::TRANS_ITEM);
}

// The request xfxmove(CHECK,MAP~X~Y~"COMMAND",COST,EXACT). COMMAND may contain commas. CHECK and EXACT are ignored.
// If an answer file has a block `OnTeleport(MAP,X,Y)`, that block runs instead of the teleport to this cell.
void teleportVisitor(Visitor& visitor, const Fields<','>& arguments) {
    constexpr std::size_t lengthOfFlags = 4;
    std::string text = arguments.from(1);
    if (text.size() < lengthOfFlags) return;
    const bool isPaid = text[text.size() - lengthOfFlags + 1] == '1';
    text.resize(text.size() - lengthOfFlags);

    const Fields<'~'> destination{text};
    const MapPlace place{destination.number(0), {destination.number(1), destination.number(2)}};
    const bool isTakenOver =
        visitor.realm.answers.answer(visitor, formatText("OnTeleport(%d,%d,%d)", place.map, place.cell.x, place.cell.y));
    if (!isTakenOver && !destination[0].empty() && !visitor.moveTo(place)) return visitor.notice("此地尚未开放");
    if (isPaid) payForJourney(visitor);
    if (isTakenOver) return;
    const std::string quoted = destination.from(3);
    visitor.script("xfxreturn`" + (quoted.size() < 2 ? "" : quoted.substr(1, quoted.size() - 2)));
}

}

void installTeleports(Realm& realm) { realm.answers.onRequest("xfxmove", teleportVisitor); }

}
