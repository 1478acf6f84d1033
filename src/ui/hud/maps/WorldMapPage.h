#pragma once

#include "engine/component/Page.h"

#include <map>

namespace hud {

// What a region asks of its visitors: a level, or, where `rebirths` is above 0, so many rebirths.
struct RegionDemand {
    int level = 0, rebirths = 0;
    Colour colourFor(int playerLevel, int playerRebirths) const;
};

// The world's regions. A tap on one travels there; the location marker is on the one that contains the current map.
// A region's number is in its picture's name, "map_btnNUMBER". The string table has each region's travel command in "minimap" 0, and its maps in
// "curMapId" NUMBER.
class WorldMapPage final : public Page {
public:
    explicit WorldMapPage(Q8Dialog&);

private:
    struct Region {
        int number;
        Q8Panel& button;
    };

    void onShow() override;
    void addRegion(Q8Panel&);
    void colourLabels();
    void placeLocationMarker();
    void highlight(int number);
    void travelTo(int number);

    Q8Panel& locationMarker = get<Q8Panel>(58);
    std::vector<Region> regions;         // in the order of their buttons' ids
    std::map<int, std::string> commands; // by region number
};

}
