/*
 * Fills the lists of daily tasks and material dungeons, which share one kind of row. The
 * constructors list the string table's entries with a count from 0 and the button hidden; the
 * server's answer then sets count, status and button through ActivityStatus. Daily tasks are
 * matched by position and dungeons by id, so only the dungeon list changes its length.
 */
#include "ui/events/centre/activityPages.h"

#include "engine/config/BdfManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/script/orders.h"

namespace events {

namespace {

Rows<ActivityElement> activityRows(Q8Dialog& centre, int sheet) {
    constexpr float gap = 4;
    // The pitch follows the pattern's height: a height of 100 would put the rows 104 apart.
    Q8Panel& pattern = centre.get<Q8Panel>(152);
    return {centre.get<Q8TouchSheet>(sheet), pattern, {.pitch = {0, pattern.height() + gap}}};
}

int dungeonCount() { return textNumber("maxMaterialActs", 1); }

}

ActivityElement::ActivityElement(const Q8Component& pattern) : Row(pattern) {
    for (Q8Label* label : {&name, &count, &status}) {
        label->setAutoSize(TextField::horizontal);
        label->setHVAlign("left");
    }
    status.setText("");
    button.hide();
}

void ActivityElement::introduce(const Json& listedEntry, std::function<void()> join) {
    // Kept because the status is later worked out from this entry together with the server's.
    entry = listedEntry;
    name.setText(entry.text("name", ""));
    count.setText("0/" + entry.text("time", "0"));
    button.onTap(std::move(join));
}

void ActivityElement::setStatus(const Json& told, const ActivityStatus& now) {
    count.setText(told.text("curcnt", "0") + '/' + told.text("maxcnt", "0"));
    status.setText(now.words, now.ink);
    // A status without a button text hides the button.
    button.setVisible(!now.button.empty());
    button.setText(now.button);
}

DailyTaskPage::DailyTaskPage(Q8Dialog& centre) : Page(centre), rows(activityRows(centre, 191)) {
    for (int id = 1, count = textNumber("maxDailyActs", 1); id <= count; ++id)
        rows.add().introduce(textJson("ActiveQuest", id), [id] { order("DailyTaskGet", id); });
    onCode(5, &DailyTaskPage::fill);
}

void DailyTaskPage::fill(const Json& data) {
    const int level = MainPlayer::getme().level();
    const std::vector<Json> told = data.sequence();
    // Entry i of the answer belongs to row i. What either list has beyond the length of the
    // shorter one is left alone.
    for (std::size_t i = 0; i < std::min(told.size(), rows.size()); ++i)
        rows[i].setStatus(told[i], ActivityStatus::ofDailyTask(told[i], rows[i].listed(), level));
}

MaterialDungeonPage::MaterialDungeonPage(Q8Dialog& centre)
    : Page(centre, {.name = "materials"}), rows(activityRows(centre, 192)) {
    for (int id = 1; id <= dungeonCount(); ++id) addRow(id);
    onCode(6, &MaterialDungeonPage::fill);
}

ActivityElement& MaterialDungeonPage::addRow(int id) {
    ActivityElement& row = rows.add();
    row.introduce(textJson("ActiveFuben", id), [id] { order("CaiLiaoFuBenGet", id); });
    return row;
}

void MaterialDungeonPage::fill(const Json& data) {
    // Answers accumulate: a dungeon named once stays, and a newer entry replaces its old one. Ids
    // outside the string table's range are dropped, since no text could be read for them.
    for (const Json& entry : data.sequence())
        if (const int id = entry.number("id", 0); id >= 1 && id <= dungeonCount()) told.insert_or_assign(id, entry);
    const MainPlayer& player = MainPlayer::getme();
    // Rebuilt whole, because a dungeon told of later may belong between two others: after 1 and 3,
    // an entry for 2 goes in the middle.
    rows.clear();
    for (const auto& [id, entry] : told) {
        ActivityElement& row = addRow(id);
        row.setStatus(entry, ActivityStatus::ofMaterialDungeon(entry, row.listed(), player.level(), player.m_nCreateday));
    }
}

}
