#pragma once

#include "engine/display/AtlasHandle.h"
#include "engine/display/Container.h"
#include "engine/display/Image.h"
#include "game/creatures/BaseCreature.h"
#include "game/creatures/MagicInfo.h"

#include <list>

AtlasHandle loadMagic(int id, const std::string& atlas); // from that magic's pack, in the background

// The light on a creature: one effect of the attack or cast that it began last, and any number that loop while a buff lasts. They
// run by their own clocks, whatever the body does. A magic without a row has none.
class CreatureEffects {
public:
    CreatureEffects(const BaseCreature&, Container& around);

    void LoadMagicEffect(int id);                         // in place of the one that runs
    void LoadLastEffect(int id, bool botobottom = false); // not again before it is stopped, even if it played once and is over
    void StopLastEffect(int id);

    void advance(); // once a frame

private:
    struct Effect {
        Effect(int id, const std::string& atlas, const MagicInfoRow&, Point centre);
        void choose(std::string_view stage, int direction);
        void show(i64 number);

        const int id;
        const AtlasHandle atlas;
        const Point centre;
        const Milliseconds began = Clock::getme().now();
        std::pair<std::string_view, int> chosen; // of which `pictures` are
        std::vector<TextureRef> pictures;
        Image image;
    };
    void advanceCast();
    void advanceLoop(Effect&) const;

    const BaseCreature& creature;
    Container lowerLayer, upperLayer;
    std::optional<Effect> cast;
    int castDirection = 0; // the creature's, when the cast began
    std::list<Effect> lasting;
};
