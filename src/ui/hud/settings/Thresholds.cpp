/*
 * Three sliders, each with an item cell, hold the percentages and items for life, magic and the
 * return scroll, and `load` and `save` copy them between the controls and a settings record. Only
 * the scroll's item can be chosen here, through a list that opens with a tap on its cell. A choice
 * stays in the control until the caller saves.
 */
#include "ui/hud/settings/Thresholds.h"

#include "engine/component/Ink.h"
#include "engine/config/BdfManager.h"
#include "engine/display/Q8Filter.h"
#include "game/creatures/MainPlayer.h"
#include "game/items/effects.h"
#include "game/script/notice.h"

namespace hud {

namespace {

constexpr int offeredScrolls[] = {413, 415};

void dressAsItemHolder(Q8Panel& holder) { holder.setBgImage("aux_itemnull", "1"); }

}

Drugspanel::Drugspanel(const Q8Component& pattern) : Row(pattern) {
    dressAsItemHolder(get<Q8Panel>(78));
    title.growRight().setNativeFilter(Q8Filter::nameNativeFilter);
    get<Q8Label>(80).hide(); // the item's description
}

void Drugspanel::setItemID(int baseId) {
    cell.setItemIdandCount(baseId);
    const stItemBase* row = items::getItemBase(baseId);
    title.setText(row ? Ink{row->namecolor}(row->showname) : "");
}

// The slider's callback keeps `this`, so a Threshold must stay at the address where it was built.
Thresholds::Threshold::Threshold(Page& page, Controls ids)
    : holder(page.get<Q8Panel>(ids.holder)), slider(page.get<Q8SliderBar>(ids.slider)) {
    dressAsItemHolder(holder);
    Q8Label& label = page.get<Q8Label>(ids.label).growRight();
    label.setDefaultText(text("settingMsg", ids.pattern));
    slider.setRatioCallBack([this, &label](double) { label.formatText(toText(int{percent()}) + '%'); });
}

// Rounds to the nearest whole percent: a ratio of 0.875 gives 87.5 and so 88. Ratios up to 1 give
// at most 100, which fits into an i8.
i8 Thresholds::Threshold::percent() const { return i8(std::lround(slider.ratio() * 100)); }

void Thresholds::Threshold::setPercent(int value) { slider.setRatio(value / 100.0); }

void Thresholds::Threshold::setItem(int chosen) {
    baseId = chosen;
    cell.setItemIdandCount(chosen);
}

Thresholds::Thresholds(Q8Dialog& frame) : Page(frame) {
    chooser.hide();
    scroll.holder.onTap([this] {
        if (chooser.visible()) closeChooser();
        else openChooser();
    });
}

void Thresholds::load(const UserSettings::Record& record) {
    life.setPercent(record.nHpValue);
    life.setItem(record.HPDrugid);
    magic.setPercent(record.nMpValue);
    magic.setItem(record.MPDrugid);
    scroll.setPercent(record.HpReturnValue);
    scroll.setItem(record.nHpReturnID);
}

void Thresholds::save(UserSettings::Record& record) const {
    record.boKeepHp = record.boKeepMp = record.boKeepReturnHp = true; // the dialog has no switch for them
    record.nHpValue = life.percent();
    record.HPDrugid = life.item();
    record.nMpValue = magic.percent();
    record.MPDrugid = magic.item();
    record.HpReturnValue = scroll.percent();
    record.nHpReturnID = scroll.item();
}

void Thresholds::openChooser() {
    // The rows are built anew on each opening. Without the `clear` in `closeChooser`, each opening
    // would add the same two again.
    for (const int baseId : offeredScrolls) {
        Drugspanel& row = choices.add();
        row.setItemID(baseId);
        row.onTap([this, baseId] { chooseScroll(baseId); });
    }
    chooser.setPosition(294, 73);
    chooser.show();
}

void Thresholds::closeChooser() {
    chooser.hide();
    choices.clear();
}

void Thresholds::chooseScroll(int baseId) {
    constexpr int levelTooLow = 192;
    const stItemBase* row = items::getItemBase(baseId);
    const MainPlayer* player = MainPlayer::live();
    // A required level of 20 refuses a player of level 19 and accepts one of level 20. A refusal
    // leaves the list open for another choice. If the item or the player is unknown, the level
    // isn't checked.
    if (row && player && row->wearlvl > player->level()) return notice(text("system", levelTooLow));
    scroll.setItem(baseId);
    closeChooser();
}

}
