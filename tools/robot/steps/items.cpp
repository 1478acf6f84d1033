#include "engine/component/Q8UIManager.h"
#include "game/items/ItemStore.h"
#include "game/items/ground/GroundItems.h"
#include "ui/widgets/itembox.h"
#include "vocabulary.h"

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

template <items::ContainerType type> Point placeOfCell(Words& words) {
    const int baseId = baseIdIn(words);
    const std::string dialog = type == items::TYPE_GUILDBAG || type == items::TYPE_GUILDSTORE ? "guildDialog" : "bag";
    const itembox* cell = dialogIsShown(dialog) ? findCell(*Q8UIManager::getme().findDialog(dialog), type, baseId) : nullptr;
    if (!cell) throw std::runtime_error(dialog + " shows no such item");
    return cell->centreOnStage();
}

const Value itemValues[]{
    {"bag", [](Words&) { return toText(ItemStore::getme().bag().size()); }},
    {"item", [](Words& words) { return toText(ItemStore::getme().getItemCount(baseIdIn(words))); }},
    {"stored", [](Words& words) { return toText(ItemStore::getme().warehouse().count(baseIdIn(words))); }},
    {"worn", [](Words& words) { return toText(ItemStore::getme().worn().count(baseIdIn(words))); }},
    {"ground",
     [](Words& words) {
         return toText(std::ranges::count(items::GroundItems::getme().all(), baseIdIn(words), &items::stMapItem::nID));
     }},
};

const Place itemPlaces[]{{"item", placeOfCell<items::TYPE_BAG>},
                         {"stored", placeOfCell<items::TYPE_STORE>},
                         {"donatable", placeOfCell<items::TYPE_GUILDBAG>},
                         {"guildstored", placeOfCell<items::TYPE_GUILDSTORE>}};

}
