#include "Robot.h"
#include "engine/component/Q8TouchSheet.h"
#include "engine/component/Q8UIManager.h"
#include "game/items/ItemStore.h"
#include "game/items/ground/GroundItems.h"
#include "ui/widgets/itembox.h"

namespace {

using items::ItemStore;

int baseIdIn(Words& words) { return words.number("an item's id"); }

const itembox* findCell(const Q8Component& within, items::ContainerType type, int baseId) {
    const itembox* found = dynamic_cast<const itembox*>(&within);
    if (found) return found->Type() == type && found->getStitem().dwBaseID == baseId ? found : nullptr;
    within.eachControl([&](const Q8Component& control) {
        if (!found && control.visible()) found = findCell(control, type, baseId);
    });
    return found;
}

std::string dialogWith(items::ContainerType type) {
    if (type == items::TYPE_STALL_BAG) return "AuctionDialog";
    return type == items::TYPE_GUILDBAG || type == items::TYPE_GUILDSTORE ? "guildDialog" : "bag";
}

const itembox* shownCell(items::ContainerType type, int baseId) {
    const std::string dialog = dialogWith(type);
    return dialogIsShown(dialog) ? findCell(*Q8UIManager::getme().findDialog(dialog), type, baseId) : nullptr;
}

template <items::ContainerType type> Point placeOfCell(Words& words) {
    const itembox* cell = shownCell(type, baseIdIn(words));
    if (!cell) throw std::runtime_error(dialogWith(type) + " shows no such item");
    return cell->centreOnStage();
}

void turnToItem(Robot& robot, Words words) {
    const int baseId = baseIdIn(words);
    if (!robot.within(Robot::patience, [&] { return dialogIsShown("bag") && ItemStore::getme().getItemCount(baseId) > 0; }))
        return;
    robot.frame(); // the bag shows a change of `ItemStore` one frame later
    for (const char* pageButton : {"bag 94", "bag 95", "bag 96", "bag 97"}) {
        if (shownCell(items::TYPE_BAG, baseId)) return;
        Words place{pageButton};
        robot.press(robot.readPlace(place));
    }
}

void scrollToStored(Robot& robot, Words words) {
    constexpr int mostDrags = 20;
    const int baseId = baseIdIn(words);
    robot.within(Robot::patience, [&] { return shownCell(items::TYPE_STORE, baseId) != nullptr; });
    for (int drags = 0; drags < mostDrags; ++drags) {
        const itembox* cell = shownCell(items::TYPE_STORE, baseId);
        const auto* sheet = cell ? cell->within<Q8TouchSheet>() : nullptr;
        if (!sheet) return;
        const float y = sheet->toLocal(cell->centreOnStage()).y;
        if (y > 0 && y < sheet->height()) return;
        const Point middle = sheet->centreOnStage();
        const Point quarter{0, (y > 0 ? sheet->height() : -sheet->height()) / 4};
        robot.drag(middle + quarter, middle - quarter);
    }
    throw std::runtime_error("the warehouse doesn't scroll to that item");
}

const Value itemValues[]{
    {"bag", [](Words&) { return toText(ItemStore::getme().bag().size()); }},
    {"item", [](Words& words) { return toText(ItemStore::getme().getItemCount(baseIdIn(words))); }},
    {"stacks",
     [](Words& words) {
         return toText(std::ranges::count(ItemStore::getme().bag(), baseIdIn(words), &items::stItem::dwBaseID));
     }},
    {"stored", [](Words& words) { return toText(ItemStore::getme().warehouse().count(baseIdIn(words))); }},
    {"worn", [](Words& words) { return toText(ItemStore::getme().worn().count(baseIdIn(words))); }},
    {"ground",
     [](Words& words) {
         return toText(std::ranges::count(items::GroundItems::getme().all(), baseIdIn(words), &items::stMapItem::nID));
     }},
};

const Place itemPlaces[]{{"item", placeOfCell<items::TYPE_BAG>},
                         {"stored", placeOfCell<items::TYPE_STORE>},
                         {"saleable", placeOfCell<items::TYPE_STALL_BAG>},
                         {"donatable", placeOfCell<items::TYPE_GUILDBAG>},
                         {"guildstored", placeOfCell<items::TYPE_GUILDSTORE>}};
const Approach itemApproaches[]{{"item", turnToItem}, {"stored", scrollToStored}};

}
