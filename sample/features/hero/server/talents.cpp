/*
 * Lets the player buy talents for his heroes with magic, which kills bring in, and sell them back
 * for half. Talents are held as a count for each line of each grade, so a line is filled from its
 * first node without gaps. `saveTalents` and `resetTalent` change the counts, announce it through
 * the hook for changed equipment and send the panel again; `addTalents` turns the counts into
 * properties.
 */
#include "features/combat/server/Arena.h"
#include "features/hero/server/Companions.h"
#include "features/items/server/Belongings.h"
#include "game/hero/TalentTree.h"

namespace hero::server {

namespace {

constexpr int talentGrades = 2;

struct Talents {
    explicit Talents(const SampleRole& role) {
        // The counts stand in the order of the lines: trunk, upper, middle, lower.
        if (role.given == 1) saved[0] = {4, 2, 0, 1};
    }

    std::array<TalentTree::Counts, talentGrades> saved{};
    int magic = 860;
};

// `grade`, `line` and `node` count from 0.
int talentCost(int grade, std::size_t line, int node) { return (grade + 1) * (line == TalentTree::trunk ? 40 : 100) + 20 * node; }

int talentLineLength(std::size_t line) { return TalentTree::lengthOf(TalentTree::lines[line]); }

// A JSON object whose keys are `count` numbers from `first` on: {"3": …, "4": …}
std::string keyedFrom(int first, int count, const std::function<std::string(int)>& valueAt) {
    std::string entries;
    for (int i = 0; i < count; ++i) entries += formatText(R"(%s"%d": %s)", i > 0 ? ", " : "", first + i, valueAt(i));
    return '{' + entries + '}';
}

std::string talentCounts(const TalentTree::Counts& counts) {
    return keyedFrom(0, int(counts.size()), [&](int line) { return toText(counts[std::size_t(line)]); });
}

// Numbers outside the range become the nearest grade, so the result can index `saved`.
int askedGrade(const Fields<','>& arguments) { return std::clamp(arguments.number(0), 0, talentGrades - 1); }

void tellTalents(Visitor& visitor, const Fields<','>& arguments) {
    const Talents& own = visitor.role.state<Talents>();
    const int grade = askedGrade(arguments);
    // Nodes are keyed from 1 for the client but priced from 0. The upper line of the first grade
    // begins {"1": 100, "2": 120}.
    const std::string costs = keyedFrom(0, int(TalentTree::lines.size()), [&](int at) {
        const auto line = std::size_t(at);
        return keyedFrom(1, talentLineLength(line), [&](int node) { return toText(talentCost(grade, line, node)); });
    });
    visitor.script(formatText(
        R"(opendialog`HeroDialog`12`{"lvltab": %s, "gssecore": %d, "curduplicate": %d, "maxduplicate": %d, "consumetab": %s})",
        talentCounts(own.saved[std::size_t(grade)]), own.magic, grade, talentGrades - 1, costs));
}

void tellAllTalents(Visitor& visitor, const Fields<','>&) {
    const Talents& own = visitor.role.state<Talents>();
    const std::string grades = keyedFrom(0, talentGrades, [&](int grade) { return talentCounts(own.saved[std::size_t(grade)]); });
    visitor.script(formatText(R"(opendialog`HeroDialog`13`{"lvltab": %s})", grades));
}

// The request saveGenius(GRADE, TRUNK, UPPER, MIDDLE, LOWER)
void saveTalents(Visitor& visitor, const Fields<','>& arguments) {
    Talents& own = visitor.role.state<Talents>();
    const int grade = askedGrade(arguments);
    // Works on a copy, so a choice that turns out too dear leaves the saved counts untouched.
    TalentTree::Counts counts = own.saved[std::size_t(grade)];
    int price = 0;
    // Pays only for nodes that are added; asking for fewer than the player has removes none. With
    // 4, 2, 0, 1 saved, saveGenius(0,4,3,0,1) buys the third upper node for 100 + 20 * 2 = 140.
    for (std::size_t line = 0; line < counts.size(); ++line)
        while (counts[line] < std::min(arguments.number(line + 1), talentLineLength(line)))
            price += talentCost(grade, line, counts[line]++);
    if (price <= own.magic) {
        own.magic -= price;
        own.saved[std::size_t(grade)] = counts;
        visitor.realm.state<items::server::Hooks>().wornChanged(visitor);
        visitor.script("opendialog`HeroDialog`14");
    }
    // Sent after a refusal too, so the client shows what is really saved.
    tellTalents(visitor, arguments);
}

// The request cancelGenius(GRADE, LINE, NODE), where NODE counts from 1
void resetTalent(Visitor& visitor, const Fields<','>& arguments) {
    Talents& own = visitor.role.state<Talents>();
    const int grade = askedGrade(arguments);
    const auto line = std::size_t(std::clamp<int>(arguments.number(1), TalentTree::trunk, TalentTree::lower));
    int& count = own.saved[std::size_t(grade)][line];
    // Only the last node of a line can be given back, which keeps the line free of gaps.
    if (count > 0 && count == arguments.number(2)) {
        // The count drops first, as the price wants the node counted from 0: giving back the third
        // upper node of the first grade returns 140 / 2 = 70.
        own.magic += talentCost(grade, line, --count) / 2;
        visitor.realm.state<items::server::Hooks>().wornChanged(visitor);
    }
    tellTalents(visitor, arguments);
}

}

void addTalents(Visitor& visitor, int job, items::Properties& sum) {
    int grade = 0;
    for (const TalentTree::Counts& counts : visitor.role.state<Talents>().saved) {
        // Effects count the grades from 1, while `saved` is indexed from 0.
        ++grade;
        for (const TalentTree::Line line : TalentTree::lines)
            for (int node = 0; node < counts[line]; ++node)
                items::server::add(sum, items::getItemEffect(TalentTree::getEffectId({line, node}, grade, job)));
    }
}

void installTalents(Realm& realm) {
    constexpr int magicOfAKill = 10;
    realm.listen(realm.state<combat::server::Arena>().slain,
                 [](Visitor& winner, int, MapPlace) { winner.role.state<Talents>().magic += magicOfAKill; });
    realm.answers.onRequest("heroGeniusPanel", tellTalents);
    realm.answers.onRequest("heroAllGeniusLvl", tellAllTalents);
    realm.answers.onRequest("saveGenius", saveTalents);
    realm.answers.onRequest("cancelGenius", resetTalent);
}

}
