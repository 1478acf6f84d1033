#include "game/script/teleport.h"

#include "engine/runtime/text.h"
#include "game/script/LuaScript.h"

namespace {

struct Teleports : One<Teleports, Lifetime::run> {
    Teleports() {
        LuaScript::getme().onVerb("xfxreturn", [this](const ScriptCommand& reply) {
            const std::string followUp = std::exchange(xfxmoveCbs, {});
            LuaScript::getme().script(reply.from(1));
            LuaScript::getme().script(followUp);
        });
    }
    std::string xfxmoveCbs;
};

}

void teleport(std::string_view destination, std::string followUp) {
    Teleports::getme().xfxmoveCbs = std::move(followUp);
    request("xfxmove", destination);
}

void teleportToPoint(int map, int x, int y) { teleport(formatText("%d~%d~%d~\"findpoint`%d`%d`%d\"", map, x, y, map, x, y)); }
