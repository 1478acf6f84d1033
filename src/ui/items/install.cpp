/*
 * Registers the item dialogs by name with the dialog manager and installs what belongs to them.
 * install() sets up the models and the prompts, then the bag's hint category, the item tip, the
 * bag and the recycling popup. The tip also gets sample states, built from items with just the
 * fields that matter for the parts they show.
 */
#include "ui/items/install.h"

#include "engine/component/Q8UIManager.h"
#include "game/hints/HintCategories.h"
#include "game/items/models.h"
#include "ui/items/bag/RecyleTip.h"
#include "ui/items/bag/bag.h"
#include "ui/items/prompts/install.h"
#include "ui/widgets/itemshowpanel.h"

namespace items {

namespace {

SampleState tipOf(std::string state, stItem item) {
    // The lambda keeps its own copy of the item, because it runs after tipOf() has returned and
    // the parameter is gone.
    return {.name = std::move(state), .prepare = [item] { itemshowpanel::getme().showitempanel(item, TYPE_BAG, {360, 30}); }};
}

// Items whose tips show different parts.
std::vector<SampleState> sampleTips() {
    return {tipOf("", {.dwBaseID = 102, .dwCount = 60}),
            tipOf("cast", {.dwBaseID = 2016,
                           .btBinding = 1,
                           .Nonpareils = {{0, PROP_INDEX_LUCKY, 3},
                                          {fineCastSource, PROP_INDEX_MINDC, 3},
                                          {fineCastSource, PROP_INDEX_MAXDC, 7}}}),
            tipOf("rune", {.dwBaseID = 2020,
                           .Nonpareils = {{10, PROP_INDEX_HP, 120},
                                          {31, PROP_INDEX_HIT, 4},
                                          {51, PROP_INDEX_CRIT_RATIO, 150},
                                          {71, PROP_INDEX_JUCK, 6},
                                          {90, PROP_INDEX_MINDC, 5},
                                          {90, PROP_INDEX_MAXDC, 12}}})};
}

}

void install() {
    installModels();
    installPrompts();

    hints::HintCategories::getme().add("bag");
    Q8UIManager& dialogs = Q8UIManager::getme();
    dialogs.add<itemshowpanel>("itemshowpanel", {.samples = sampleTips()});
    dialogs.add<bag>("bag", {.earlyGate = noCode});
    dialogs.add<RecyleTip>("RecyleTip");
}

}
