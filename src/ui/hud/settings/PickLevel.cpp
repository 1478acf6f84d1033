/*
 * The configuration supplies two parallel lists, the levels on offer and the ids of the labels for
 * them, which the constructor joins pairwise into options. A tap on an option stores its level and
 * closes the list, and `level` hands the choice to the code that saves.
 */
#include "ui/hud/settings/PickLevel.h"

#include "engine/config/BdfManager.h"
#include "engine/display/Q8Filter.h"

namespace hud {

namespace {

// Indices in the section "settingMsg".
enum PickLevelText { offeredLevels = 7, optionLabels, levelUnit };

std::string pickLevelCaption(int level) { return toText(level) + text("settingMsg", levelUnit); }

}

PickLevel::PickLevel(Q8Dialog& frame) : Page(frame) {
    const std::vector<int> levels = textNumbers("settingMsg", offeredLevels);
    const std::vector<int> labels = textNumbers("settingMsg", optionLabels);
    // The shorter list decides: with five levels and four labels, the fifth level gets no option.
    for (std::size_t i = 0; i < std::min(levels.size(), labels.size()); ++i) addOption(get<Q8Label>(labels[i]), levels[i]);

    get<Q8Panel>(164).onTap([this] { setOpen(!options.visible()); });
    setOpen(false);
}

// Accepts a level that no option offers too, because the caption is built from the number itself.
void PickLevel::setLevel(int level) {
    chosen = level;
    shownLevel.setText(pickLevelCaption(level));
}

void PickLevel::addOption(Q8Label& label, int level) {
    label.setText(pickLevelCaption(level));
    label.setNativeFilter(Q8Filter::nameNativeFilter);
    Q8Component* row = label.host();
    if (!row) return; // the layout lacks this label
    row->onTap([this, level](Triggered& tap) {
        tap.stopped = true; // the tap must not reach the panel that toggles the list
        setLevel(level);
        setOpen(false);
    });
}

void PickLevel::setOpen(bool open) {
    options.setVisible(open);
    arrow.setBgImage(open ? "aux_up" : "aux_down", "1");
}

}
