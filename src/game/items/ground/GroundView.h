#pragma once

#include "engine/display/AssetManager.h"
#include "engine/display/Image.h"
#include "engine/display/TextField.h"
#include "game/items/ground/GroundItems.h"

namespace items {

// The icons and names of the ground items, in the map's two layers for them. Between messages it does no work.
class GroundView : public One<GroundView, Lifetime::map> {
public:
    GroundView();

private:
    struct Pictures {
        Image icon;
        TextField label;
    };
    void show(const stMapItem&);

    std::map<const stMapItem*, Pictures> shown; // an item keeps its address as long as it lies on the ground
    Scope scope;
};

}
