#include "features/hud/server/shares.h"

namespace hud::server {

namespace {

// xfxmove(CHECK,MAP~X~Y~"COMMAND",COST,EXACT). The command may hold commas. Teleports are free here, and any check number will do.
// A block `OnTeleport(MAP,X,Y)` among the answers takes over the teleports to that cell.
void teleportVisitor(Visitor& visitor, const Fields<','>& arguments) {
    constexpr std::string_view flags = ",1,1";
    std::string text = arguments.from(1);
    if (text.size() < flags.size()) return;
    text.resize(text.size() - flags.size());

    const Fields<'~'> destination{text};
    const MapPlace place{destination.number(0), {destination.number(1), destination.number(2)}};
    if (visitor.realm.answers.answer(visitor, formatText("OnTeleport(%d,%d,%d)", place.map, place.cell.x, place.cell.y))) return;
    if (!destination[0].empty() && !visitor.moveTo(place)) return visitor.script("opendialog`newdialog`0``此地尚未开放");
    const std::string quoted = destination.from(3);
    visitor.script("xfxreturn`" + (quoted.size() < 2 ? "" : quoted.substr(1, quoted.size() - 2)));
}

}

void installTeleports(Realm& realm) { realm.answers.onRequest("xfxmove", teleportVisitor); }

}
