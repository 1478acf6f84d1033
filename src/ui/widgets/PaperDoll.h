#pragma once

#include "engine/component/Q8Component.h"
#include "engine/display/AtlasHandle.h"

#include <array>

// What a paper doll wears. 0 means no weapon, wing or shield.
struct DollLooks {
    static constexpr int nobody = -1; // as `dress`: no body is drawn
    int dress = nobody, weapon = 0, wing = 0, shield = 0;

    // Dress 0 is the man's bare body; a woman's is 100.
    static int dressFor(int dress, bool female) { return dress == 0 && female ? 100 : dress; }
    bool operator==(const DollLooks&) const = default;
};

// Shows a character at full size with a breathing animation. The holder takes no touches.
//
//     PaperDoll doll{get<Q8Panel>(194)};
//     doll.setLooks({.dress = DollLooks::dressFor(dress, female), .weapon = 1});
class PaperDoll final : public Q8Component {
public:
    struct Style {
        float y = -440; // of the pictures in the holder
        Milliseconds step{300};
    };
    explicit PaperDoll(Q8Component& holder) : PaperDoll(holder, Style{}) {}
    PaperDoll(Q8Component& holder, Style);

    void setLooks(const DollLooks&);
    const DollLooks& looks() const { return worn; }

private:
    struct Layer {
        std::string_view packs, frames; // the beginnings of the packs' and pictures' names
        AtlasHandle pack{};
        Image image{};
    };
    void load(Layer&, std::optional<int> look);
    void showFrame();

    DollLooks worn;
    Layer wing{"mwingIns_", "mwing_insight_"}, dress{"humIns_", "hum_insight_"};
    Layer weapon{"mweaponIns_", "mweapon_insight_"}, shield{"DunIns_", "Dun_insight_"};
    const std::array<Layer*, 4> layers{&wing, &dress, &weapon, &shield}; // from back to front
    int frame = 1;
};

// Starts loading a pack of full-size looks, such as "mwingIns_10001".
AtlasHandle loadInsightPack(const std::string& name);
