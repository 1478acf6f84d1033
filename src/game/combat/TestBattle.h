#pragma once

#include "game/combat/hits/hits.h"
#include "game/combat/spells/MagicManager.h"
#include "game/scene/TestScene.h"

namespace combat {

// A test scene that shows the numbers of hits and the effects of spells.
class TestBattle : public TestScene {
public:
    TestBattle() {
        MagicManager::listenToServer();
        listenToHits();
    }

    void hit(CreatureId victim, CreatureId attacker, int damage, int kind = 0, int extra = 0) {
        server.push(AvaterBeatenDecoder{victim, attacker, damage, kind, 40, 50, 0, extra});
    }
    void cast(CreatureId caster, int magic, CreatureId target, MapCell cell = {}, int loopsFor = 0) {
        server.push(AvatorSpellDecoder{caster, target, AvatorSpellDecoder::keepsDirection, cell.x, cell.y, magic, loopsFor});
    }
};

}
