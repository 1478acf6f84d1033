#pragma once

#include "engine/display/AssetManager.h"
#include "engine/display/Image.h"
#include "engine/display/TextField.h"
#include "game/items/ground/GroundItems.h"

namespace items {

// Shows the icons and names of the items on the ground.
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
