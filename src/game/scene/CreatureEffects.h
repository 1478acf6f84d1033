#pragma once

#include "engine/display/AtlasHandle.h"
#include "engine/display/Container.h"
#include "engine/display/Image.h"
#include "game/creatures/BaseCreature.h"
#include "game/creatures/MagicInfo.h"

#include <list>

AtlasHandle loadMagic(int id, const std::string& atlas);

// The effects on a creature: one for its latest attack or cast, and others that last until `StopLastEffect`.
class CreatureEffects {
public:
    CreatureEffects(const BaseCreature&, Container& around);

    void LoadMagicEffect(int id);                         // replaces the previous one
    void LoadLastEffect(int id, bool botobottom = false); // does nothing while this effect lasts
    void StopLastEffect(int id);

    void advance(); // call it once a frame

private:
    struct Effect {
        Effect(int id, const std::string& atlas, const MagicInfoRow&, Point centre);
        void choose(std::string_view stage, int direction);
        void show(i64 number);

        const int id;
        const AtlasHandle atlas;
        const Point centre;
        const Milliseconds began = Clock::getme().now();
        std::pair<std::string_view, int> chosen; // the stage and direction of `pictures`
        std::vector<TextureRef> pictures;
        Image image;
    };
    void advanceCast();
    void advanceLoop(Effect&) const;

    const BaseCreature& creature;
    Container lowerLayer, upperLayer;
    std::optional<Effect> cast;
    int castDirection = 0; // the creature's direction when `cast` began
    std::list<Effect> lasting;
};
