/*
 * Shows a hero's talent tree for one grade and lets the player try, save and reset talents.
 * takeGrade rebuilds the tree from an answer, and taps on nodes then change only the local tree
 * until the save button sends them. showTalents draws all nodes from the tree, so it has to follow
 * each change to it. After a change of hero, taps on nodes are ignored until the next tree has
 * arrived. Grades count from 1 here but from 0 in the data exchanged.
 */
#include "ui/hero/talents/HeroTalentDialog.h"

#include "engine/component/Ink.h"
#include "engine/component/Q8Label.h"
#include "game/creatures/MainPlayer.h"
#include "game/items/Wearer.h"
#include "game/script/notice.h"
#include "game/script/orders.h"
#include "ui/hero/talents/talentTexts.h"
#include "ui/widgets/travelLink.h"

#include <numeric>

namespace hero {

namespace {

struct LineControls {
    int firstButton;
    std::array<int, TalentTree::branchLength> connectors; // the id of the picture that leads to each node; 0: none
    const char *lit, *unlit;
};
// Indexed by a node's line, so the rows must keep the order of the lines in TalentTree. The first
// row lists four connectors, and the rest of its array is filled with 0.
constexpr LineControls lineControls[] = {{429, {0, 410, 411, 412}, "talent1", "talentgray1"},
                                         {439, {451, 418, 420, 421, 422, 423}, "talent2", "talentgray2"},
                                         {433, {400, 413, 414, 415, 416, 417}, "talent1", "talentgray1"},
                                         {445, {452, 424, 425, 426, 427, 428}, "talent3", "talentgray3"}};

// The buttons of a line have consecutive ids: index 2 in the line that starts at 439 is button
// 441.
int buttonOf(TalentTree::Node node) { return lineControls[node.line].firstButton + node.index; }

void eachNode(const std::function<void(TalentTree::Node)>& visit) {
    for (const TalentTree::Line line : TalentTree::lines)
        for (int index = 0; index < TalentTree::lengthOf(line); ++index) visit({line, index});
}

struct RingShape {
    const char* picture;
    Point size, offset;
};
// Chooses the ring that marks the selected node. The offset is counted from the button's top left
// corner, and the last node of the trunk and of each branch has a picture of its own.
RingShape ringOf(TalentTree::Node node) {
    constexpr RingShape small{"gtalent_circle1", {86, 86}, {-10, -10}}, large{"gtalent_circle2", {110, 110}, {-10, -10}},
        wide{"gtalent_circle3", {98, 90}, {-10, -10}}, tip{"gtalent_circle4", {126, 114}, {-4, -6}},
        fork{"gtalent_circle5", {110, 110}, {-7, -6}};
    constexpr RingShape ofTrunk[] = {small, large, small, fork}, ofBranch[] = {wide, small, wide, small, small, tip};
    return node.line == TalentTree::trunk ? ofTrunk[node.index] : ofBranch[node.index];
}

// The entries of a table with the keys 0, 1, 2 and so on, up to the first missing key.
std::vector<Json> countedFromZero(const Json& table) {
    // A table may also arrive as a plain list, which is taken as it is. From an object with the
    // keys 0, 1 and 3, the loop below takes two entries and stops at the missing 2.
    if (!table.isObject()) return table.list();
    std::vector<Json> entries;
    while (table.has(toText(entries.size()))) entries.push_back(table[toText(entries.size())]);
    return entries;
}

// Accepts an object keyed by line number or a list. Lines missing from either count as 0.
TalentTree::Counts countsOf(const Json& table) {
    TalentTree::Counts counts{};
    const std::vector<Json> listed = table.list();
    for (std::size_t line = 0; line < counts.size(); ++line)
        if (table.isObject()) counts[line] = table.number(toText(line), 0);
        else if (line < listed.size()) counts[line] = listed[line].number();
    return counts;
}

// Turns an index from 0 into a grade from 1; negative input gives grade 1. The upper bound keeps
// the result one below the largest int, so that switchGrade can still add 1 without overflow.
int gradeOfIndex(int index) { return std::clamp(index, 0, std::numeric_limits<int>::max() - 2) + 1; }

}

HeroTalentDialog::HeroTalentDialog(Q8Dialog& frame)
    : Page(frame, {.name = "talents", .layout = "yx_tianfu", .into = 648, .deafUntilShown = true}) {
    eachNode([this](Node node) { get<Q8Button>(buttonOf(node)).onTap([this, node] { clickTalentButton(node); }); });
    get<Q8Button>(405).onTap([this] { switchGrade(-1); });
    get<Q8Button>(406).onTap([this] { switchGrade(1); });
    saveButton.onTap([this] { changes.order("saveGenius", tree.saveArguments()); });
    get<Q8Button>(455).onTap([this] { cancelTalentTry(); });
    get<Q8Button>(569).onTap([this] { confirmReset(); });
    for (const int link : {559, 560}) get<Q8Component>(link).onTap([link] { followTravelLink(LinkBase::hero, link); });

    summaryButton.onTap([this] {
        // The box isn't shown here but in takeAllGrades, once the answer is there.
        if (summaryBox.visible()) summaryBox.hide();
        else ask(summaryBox, "heroAllGeniusLvl");
    });
    root.onTap([this](Triggered& tap) {
        // The summary button is left out because its own handler already opens or closes the box;
        // otherwise both would act on one tap.
        if (&tap.target != &summaryButton) summaryBox.hide();
    });
    for (const int list : {530, 532}) get<Q8Label>(list).wrap().setLeading(4);

    ring.touchable = false;
    for (Q8Animation* glow : savedGlows) glow->stop();
    get<Q8Label>(457).formatText(0);
    showTalents();
    modifySwitchBtn();
    listen(MainPlayer::getme().currentHeroJob.changed, [this](int) { forgetTree(); });

    onCode(12, &HeroTalentDialog::takeGrade);
    onCode(13, &HeroTalentDialog::takeAllGrades);
    onCode(14, &HeroTalentDialog::celebrateSaving);
}

// The old tree stays on screen, but clickTalentButton ignores taps until takeGrade marks a tree as
// answered. The question is hidden because it concerned the previous hero.
void HeroTalentDialog::forgetTree() {
    ownTree.await();
    selected.reset();
    resetQuestion.hide();
}

void HeroTalentDialog::takeGrade(const Json& data) {
    // Comes before anything is stored, so data that `turned` doesn't accept leaves the page
    // untouched.
    if (!turned.answered()) return;
    const TalentTree::Counts saved = countsOf(data["lvltab"]);
    const i64 magic = data.number64("gssecore");
    const int grade = gradeOfIndex(data.number("curduplicate"));
    const std::vector<Json> costsByLine = countedFromZero(data["consumetab"]);
    highestGrade = gradeOfIndex(data.number("maxduplicate"));

    for (std::size_t line = 0; line < std::min(costsByLine.size(), costs.size()); ++line) {
        const std::vector<Json> listed = costsByLine[line].sequence();
        // Nodes missing from a listed line get a cost of 0. Lines missing altogether keep the
        // costs they had, as the outer loop doesn't reach them.
        for (std::size_t i = 0; i < costs[line].size(); ++i) costs[line][i] = i < listed.size() ? listed[i].number64() : 0;
    }
    tree = {grade, saved, costs, magic};
    resetQuestion.hide(); // it was about the previous tree
    // Must precede the clickTalentButton call at the end, which returns at once while the tree is
    // awaited.
    ownTree.answered();
    // Brings the wanted grade back in line with the grade that arrived, before modifySwitchBtn
    // sets the arrows from it.
    wantedGrade = grade;

    get<Q8Label>(457).formatText(std::accumulate(saved.begin(), saved.end(), i64{0}));
    get<Q8Label>(533).setText("拥有天赋魔力： " + green(toText(magic)));
    get<Q8Panel>(404).setBgImage("talent_num" + toText(grade), "1");
    modifySwitchBtn();
    // Selects the root of the trunk, so the texts and the ring belong to the new tree.
    clickTalentButton({TalentTree::trunk, 0});
}

void HeroTalentDialog::takeAllGrades(const Json& data) {
    std::vector<TalentTree::Counts> byGrade;
    for (const Json& counts : countedFromZero(data["lvltab"])) byGrade.push_back(countsOf(counts));
    const TalentSummary summary{byGrade, items::currentHeroJob()};

    Q8Label& all = get<Q8Label>(530);
    Q8Label& heading = get<Q8Label>(531);
    Q8Label& special = get<Q8Label>(532);
    const auto bottomOf = [](const Q8Label& label) { return label.y() + label.height(); };
    // The texts are set before anything is placed, since each position below depends on the height
    // of the label above it.
    all.setText(summary.all.empty() ? talentText(TalentText::nothingActive) : summary.all);
    special.setText(summary.special);
    heading.setPosition(heading.x(), bottomOf(all));
    special.setPosition(special.x(), bottomOf(heading));
    heading.setVisible(!summary.special.empty());
    special.setVisible(!summary.special.empty());

    constexpr float margin = 20, highestTop = -452;
    // Hidden labels don't add to the height: without special lines the box ends 20 below the
    // general list.
    summaryBox.setHeight(bottomOf(special.visible() ? special : all) + margin);
    // Rests the bottom of the box on the top of the button but keeps its top from rising above
    // -452. With the button at 100, a box 600 high would start at -500 and is held at -452.
    summaryBox.setPosition(summaryBox.x(), std::max(summaryButton.y() - summaryBox.height(), highestTop));
    summaryBox.show();
}

void HeroTalentDialog::celebrateSaving() {
    for (Q8Animation* glow : savedGlows) glow->start(2);
    notice(talentText(TalentText::saved), saveButton);
}

void HeroTalentDialog::clickTalentButton(Node node) {
    if (ownTree.isAwaited()) return;
    selected = node;
    // `tree` and `costs` may still belong to another hero at this point.
    tree.tryUpTo(node);
    showTalents();
    showSelected(node);
}

void HeroTalentDialog::showTalents() {
    eachNode([this](Node node) {
        const LineControls& line = lineControls[node.line];
        get<Q8Button>(buttonOf(node)).setFgImage(tree.isLit(node) ? line.lit : line.unlit);
        if (const int connector = line.connectors[std::size_t(node.index)]) get<Q8Panel>(connector).setVisible(tree.isLit(node));
    });
}

void HeroTalentDialog::showSelected(Node node) {
    const Q8Button& button = get<Q8Button>(buttonOf(node));
    const RingShape shape = ringOf(node);
    ring.setBgImage(shape.picture, "1");
    ring.setSize(shape.size.x, shape.size.y);
    ring.setPosition(button.x() + shape.offset.x, button.y() + shape.offset.y);
    ring.show();

    // The effect depends on the current hero's job as well as on the node, so the same node can
    // read differently for another hero.
    const auto [first, second] = effectLines(items::getItemEffect(tree.effectOf(node, items::currentHeroJob())));
    get<Q8Label>(460).setText(first);
    get<Q8Label>(461).setText(second);
    get<Q8Label>(458).setText(descriptionOf(node));
    get<Q8Label>(462).setText("激活消耗: " + green(toText(tree.costOf(node))));
    get<Q8Label>(463).setText("洗点返还 " + green("50%") + "天赋魔力");
}

// Works in two stages. With unsaved tries, a tap only takes them back. Without any, it offers to
// reset the selected node, provided that the tree allows it.
void HeroTalentDialog::cancelTalentTry() {
    if (tree.isTried()) {
        tree.cancelTries();
        return showTalents();
    }
    if (!selected) return;
    if (!tree.canReset(*selected)) return notice(talentText(TalentText::cannotReset));
    // Kept from now until the answer, so confirmReset sends what the question was about.
    resetArguments = tree.resetArguments(*selected);
    resetQuestion.show();
}

void HeroTalentDialog::confirmReset() {
    // If the order isn't sent, the question stays open and the arguments are kept for another tap.
    // Empty arguments skip the order and merely close the question.
    if (!resetArguments.empty() && !changes.order("cancelGenius", resetArguments)) return;
    resetQuestion.hide();
    // Empties the arguments so that a further tap can't send the same reset again, and drops the
    // selection after a reset that was sent.
    if (!std::exchange(resetArguments, {}).empty()) selected.reset();
}

void HeroTalentDialog::switchGrade(int step) {
    wantedGrade += step;
    // Limits the wanted grade before it is sent. The grade moves on without waiting for the
    // answer, so quick taps add up: from 2, two steps forth ask for 3 and then 4, sent as 2 and 3.
    modifySwitchBtn();
    turned.ask(*this, "heroGeniusPanel", wantedGrade - 1);
}

// Also run by takeGrade, where highestGrade may have changed. The clamp needs highestGrade to be
// at least 1, which gradeOfIndex ensures.
void HeroTalentDialog::modifySwitchBtn() {
    wantedGrade = std::clamp(wantedGrade, 1, highestGrade);
    const auto showArrow = [this](int id, const std::string& picture, bool isUsable) {
        Q8Button& arrow = get<Q8Button>(id);
        arrow.touchable = isUsable;
        // An arrow that can't be used takes the picture of the same name with a 2 at the end.
        arrow.setBgImage(isUsable ? picture : picture + '2', "1");
    };
    showArrow(405, "talent_left", wantedGrade > 1);
    showArrow(406, "talent_right", wantedGrade < highestGrade);
}

}
