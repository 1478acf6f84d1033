#pragma once

#include "engine/component/Page.h"

#include <map>

namespace hud {

// The level that a region is meant for, or the number of rebirths if that is above 0.
struct RegionDemand {
    int level = 0, rebirths = 0;
    Colour colourFor(int playerLevel, int playerRebirths) const;
};

// The world's regions. A tap on a region travels there. A region's number is in its picture's name, "map_btnNUMBER".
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
    std::vector<Region> regions;
    std::map<int, std::string> commands; // by region number
};

}
