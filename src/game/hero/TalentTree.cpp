/*
 * Works out which talent nodes are lit when the player tries some beyond the saved ones. `saved`
 * stays as it was given, while `shown` starts from it and grows by what `magic` can pay for. A
 * line lights from its start without gaps, so one count per line describes it.
 */
#include "game/hero/TalentTree.h"

#include "engine/runtime/Json.h"
#include "engine/runtime/text.h"

#include <algorithm>

namespace hero {

TalentTree::TalentTree(int grade, Counts counts, const Costs& costs, i64 magic) : grade(grade), costs(costs), magic(magic) {
    for (const Line line : lines) saved[line] = std::max(counts[line], 0);
    cancelTries();
}

// In effect ids, the trunk and the upper branch are one line with nodes 1 to 10. The other branches have nodes 5 to 10.
int TalentTree::getEffectId(Node node, int grade, int job) {
    const int number = (node.line == trunk ? 0 : trunkLength) + node.index + 1;
    // Node 0 of the trunk in grade 1 for job 1 gives 2110101; node 5 of the lower branch in grade
    // 2 for job 3 gives 2330210.
    return leadingInt(formatText("2%d%d%.2d%.2d", job, int{std::max(node.line, upper)}, grade, number));
}

void TalentTree::tryUpTo(Node node) {
    if (node.line == trunk) {
        // Branches need a full trunk, so while the saved one isn't full, a new try on it drops the
        // tries on the branches too.
        if (saved[trunk] < trunkLength) cancelTries();
        light(trunk, node.index + 1, 0);
        return;
    }
    if (node.index < saved[node.line] - 1) return showSaved(node.line);

    // The trunk's missing nodes are lit and paid for first. They stay tried even if the magic
    // doesn't reach the branch.
    i64 spent = light(trunk, trunkLength, 0);
    if (shown[trunk] < trunkLength) return;
    // With 2 upper and 1 middle node lit, 6 - 3 = 3 remain for the lower branch.
    int room = mostLit - trunkLength;
    for (const Line other : {upper, middle, lower}) {
        if (other == node.line) continue;
        spent += costOfTries(other);
        room -= shown[other];
    }
    light(node.line, std::min(node.index + 1, room), spent);
}

i64 TalentTree::light(Line line, int most, i64 spent) {
    // Starting again from the saved nodes lets a smaller `most` take tries back.
    showSaved(line);
    int& count = shown[line];
    while (count < std::min(most, lengthOf(line)) && spent + costOf({line, count}) <= magic) spent += costOf({line, count++});
    return spent;
}

i64 TalentTree::costOfTries(Line line) const {
    i64 sum = 0;
    for (int index = saved[line]; index < shown[line]; ++index) sum += costOf({line, index});
    return sum;
}

void TalentTree::showSaved(Line line) { shown[line] = std::min(saved[line], lengthOf(line)); }

bool TalentTree::isTried() const {
    return std::ranges::any_of(lines, [this](Line line) { return shown[line] > saved[line]; });
}

void TalentTree::cancelTries() {
    for (const Line line : lines) showSaved(line);
}

// Only the last saved node of a line can go, and one of the trunk only while no branch has saved
// nodes.
bool TalentTree::canReset(Node node) const {
    const bool bearsBranches = node.line == trunk && (saved[upper] > 0 || saved[middle] > 0 || saved[lower] > 0);
    return node.index == saved[node.line] - 1 && !bearsBranches;
}

std::string TalentTree::saveArguments() const {
    return formatText("%d,%d,%d,%d,%d", grade - 1, shown[trunk], shown[upper], shown[middle], shown[lower]);
}

std::string TalentTree::resetArguments(Node node) const {
    return formatText("%d,%d,%d", grade - 1, int{node.line}, node.index + 1);
}

}
