/*
 * Shows the player's points, the tasks that give them and the chests to claim. The constructor
 * reads the tasks from the string table and lists them at once, without progress. Each server
 * message with code 7 then goes through fill, which replaces the bar, the tasks and the chests
 * together. Names and descriptions still come from the string table; the message decides which
 * tasks appear and how far they are.
 */
#include "ui/events/centre/ActivenessPage.h"

#include "engine/component/Ink.h"
#include "engine/config/BdfManager.h"
#include "game/events/rewards.h"

namespace events {

namespace {

ClaimList::Rules chestRules() {
    constexpr float cellPitch = 85;
    return {.sheet = 187,
            .row = 175,
            .button = 179,
            .cells = 178,
            .look = {.notYet = {.hidden = true}, .claimable = {}, .claimed = {.hidden = true}},
            .request = "HuoYueGetWard",
            .order = ClaimOrder::asSent,
            .cellPlaces = {.pitch = {cellPitch, 0}, .limit = 3}};
}

}

ActivenessPage::ActivenessPage(Q8Dialog& centre) : Page(centre, {.name = "activeness"}), chests(centre, chestRules()) {
    for (int idx = 1, count = textNumber("activenessNum", 1); idx <= count; ++idx)
        allTasks.push_back({idx, textJson("ActiveHuoyue", idx)});
    bar.setValue(0);
    showTasks(allTasks);
    onCode(7, &ActivenessPage::fill);
}

void ActivenessPage::fill(const Json& data) {
    constexpr int valueLabel = 169, valueOfMaximum = 188;
    const int value = data.number("value"), maximum = data.number("maxvalue");
    get<Q8Label>(valueLabel).setText(toText(value));
    get<Q8Label>(valueOfMaximum).setText(toText(value) + '/' + toText(maximum));
    bar.setValue(value, maximum);
    showTasks(toldTasks(data["tab"]));
    showChests(data["wardtab"]);
}

// Returns the unfinished tasks first.
std::vector<ActivenessPage::Task> ActivenessPage::toldTasks(const Json& list) const {
    std::vector<Task> told;
    for (const Json& entry : list.sequence()) {
        // An id that the string table does not list is skipped, since there would be no name or
        // description to show.
        const auto task = std::ranges::find(allTasks, entry.number("id"), &Task::idx);
        if (task == allTasks.end()) continue;
        const int cur = entry.number("cur"), max = entry.number("max");
        told.push_back({task->idx, task->listed, formatText("(%d/%d)", cur, max), cur >= max});
    }
    // With std::greater, true stands before false, so !isDone puts unfinished tasks first; a
    // higher count comes next, then a higher idx. The idx settles ties, which this sort would
    // otherwise leave in no fixed order.
    std::ranges::sort(told, std::greater{}, [](const Task& task) {
        return std::tuple{!task.isDone, task.listed.number("count", 0), task.idx};
    });
    return told;
}

void ActivenessPage::showTasks(std::span<const Task> shown) {
    constexpr Ink done{0x33DD00}, open{0xF0EDD0};
    tasks.clear();
    for (const Task& task : shown) {
        Row& row = tasks.add();
        row.get<Q8Label>(172).setText(task.listed.text("name", "") + task.progress, task.isDone ? done : open);
        row.get<Q8Label>(173).setText(task.listed.text("des", ""));
    }
}

void ActivenessPage::showChests(const Json& list) {
    std::vector<ClaimEntry> entries;
    for (const Json& chest : list.sequence())
        entries.push_back({.state = readings::usual(chest.number("bj")),
                           .rewards = readRewards(chest.list("item")),
                           .data = chest,
                           .argument = chest.text("id")});
    // The watermark is the counterpart of the button in chestRules: a claimable chest has the
    // button and no watermark, any other has the watermark and no button.
    chests.show(std::move(entries), [](ClaimRow& row, const ClaimEntry& chest) {
        constexpr int threshold = 177, watermark = 184;
        row.get<Q8Label>(threshold).setText(chest.data.text("value"));
        Q8Panel& mark = row.get<Q8Panel>(watermark);
        mark.setVisible(chest.state != ClaimState::claimable);
        mark.setBgImage(chest.state == ClaimState::notYet ? "shuiyin2" : "shuiyin1", "1");
    });
}

}
