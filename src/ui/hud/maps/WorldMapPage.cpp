/*
 * Makes a world map that can be tapped from the buttons of the layout. The constructor collects
 * the buttons whose picture names hold a region number, and reads the travel commands from a text
 * list. The number ties the rest together: it selects the command, the highlighted button and the
 * region that holds the current map. Each time the page is shown, the label colours, the location
 * marker and the highlight are brought up to date.
 */
#include "ui/hud/maps/WorldMapPage.h"

#include "engine/config/BdfManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/map/gamemap.h"
#include "game/travel/Travel.h"

namespace hud {

namespace {

constexpr std::string_view regionPicture = "map_btn";
constexpr float locationMarkerTop = -50;

// The layout of a world with fewer regions lacks some of these buttons and labels.
constexpr struct { int first, last; } regionButtons[] = {{7, 25}, {49, 53}};

// Each row sets one of the two demands. The level counts only where `rebirths` is 0.
constexpr struct {
    int label;
    RegionDemand demand;
} regionLabels[] = {{32, {.rebirths = 6}}, {33, {.level = 35}},   {34, {.level = 0}},    {35, {.level = 65}},
                    {36, {.rebirths = 3}}, {37, {.level = 0}},    {38, {.level = 0}},    {39, {.level = 0}},
                    {40, {.level = 45}},   {41, {.level = 30}},   {42, {.level = 20}},   {43, {.level = 0}},
                    {44, {.rebirths = 1}}, {45, {.rebirths = 2}}, {46, {.level = 50}},   {47, {.level = 60}},
                    {48, {.rebirths = 4}}, {54, {.level = 70}},   {55, {.rebirths = 5}}, {56, {.rebirths = 7}},
                    {57, {.rebirths = 8}}};

// `lead` is the player's level, or number of rebirths, minus the one that the region demands.
Colour colourOfLead(int lead, int lastFitting, int lastEasy) {
    constexpr Colour tooHard{0xC62A06}, fitting{0xECAD52}, easy{0x00FF00}, outgrown{0xFFFFFF};
    // Both limits are inclusive. With 5 and 10, a lead of 5 is still fitting, 6 to 10 is easy and
    // 11 is outgrown.
    if (lead < 0) return tooHard;
    if (lead <= lastFitting) return fitting;
    return lead <= lastEasy ? easy : outgrown;
}

}

Colour RegionDemand::colourFor(int playerLevel, int playerRebirths) const {
    // Here the level plays no part: if a region demands 2 rebirths, a player of level 99 without
    // any has a lead of -2.
    if (rebirths > 0) return colourOfLead(playerRebirths - rebirths, 1, 2);
    const int lead = playerRebirths > 0 ? std::numeric_limits<int>::max() : playerLevel - level; // a rebirth exceeds every level
    return colourOfLead(lead, 5, 10);
}

WorldMapPage::WorldMapPage(Q8Dialog& frame) : Page(frame, {.name = "world"}) {
    for (const auto& [first, last] : regionButtons)
        for (int id = first; id <= last; ++id)
            if (Q8Panel* button = find<Q8Panel>(id)) addRegion(*button);
    for (const std::string& entry : textList("minimap", 0)) {
        // An entry has the form NUMBER#COMMAND. A later entry with the same number replaces the
        // earlier one.
        const Fields<'#'> fields{entry};
        commands[fields.number(0)] = fields[1];
    }
}

void WorldMapPage::addRegion(Q8Panel& button) {
    const std::string picture = button.getImageURL();
    const std::size_t at = picture.find(regionPicture);
    // A button with another picture is reported and left out of `regions`, so it is neither
    // highlighted nor a way to travel.
    if (at == picture.npos) return button.noteFault("a picture \"map_btnNUMBER\"", picture);
    const int number = leadingInt(picture.substr(at + regionPicture.size()));
    regions.push_back({number, button});
    // The handler keeps the number and not a reference to the `Region`, because `regions` may move
    // its elements when it grows.
    button.onTap([this, number] { travelTo(number); });
}

void WorldMapPage::onShow() {
    colourLabels();
    placeLocationMarker();
    highlight(gamemap::getme().m_nMapID); // highlights the region with the same number as the map, if there is one
}

void WorldMapPage::colourLabels() {
    const MainPlayer& player = MainPlayer::getme();
    for (const auto& [id, demand] : regionLabels)
        if (Q8Label* label = find<Q8Label>(id)) label->setTextColor(demand.colourFor(player.level(), player.m_nRLevel));
}

void WorldMapPage::placeLocationMarker() {
    // The marker is taken off first, so that it doesn't stay on an earlier region when no region
    // holds the current map.
    locationMarker.removeFromParent();
    const auto here = std::ranges::find_if(
        regions, [](const Region& region) { return textHoldsId("curMapId", region.number, gamemap::getme().m_nMapID); });
    if (here == regions.end()) return;
    here->button.addChild(locationMarker);
    locationMarker.setPosition((here->button.width() - locationMarker.width()) / 2, locationMarkerTop);
}

void WorldMapPage::highlight(int number) {
    // All buttons are rewritten, so that the region highlighted before loses its "h".
    for (const Region& region : regions) {
        const std::string picture = formatText("%s%d%s", regionPicture, region.number, region.number == number ? "h" : "");
        region.button.setBgImage(picture, region.button.skin().star);
    }
}

void WorldMapPage::travelTo(int number) {
    highlight(number);
    // `commands[number]` adds an empty string for a region without a command. A tap on such a
    // region only moves the highlight.
    if (const std::string& command = commands[number]; !command.empty())
        travel::Travel::getme().excuteScript(command, travel::Travel::Fare::free);
}

}
