#pragma once

#include "engine/runtime/types.h"

#include <array>
#include <string>

namespace hero {

// One grade of a hero's talents: a trunk that forks into three branches. The player may try nodes beyond the saved ones while his
// talent magic suffices. The server gets them only when he saves.
class TalentTree {
public:
    enum Line { trunk, upper, middle, lower }; // numbered as in requests
    static constexpr std::array lines{trunk, upper, middle, lower};
    static constexpr int trunkLength = 4, branchLength = 6, mostLit = 10;
    static constexpr int lengthOf(Line line) { return line == trunk ? trunkLength : branchLength; }

    struct Node {
        Line line = trunk;
        int index = 0;
    };
    using Counts = std::array<int, lines.size()>;
    using Costs = std::array<std::array<i64, branchLength>, lines.size()>;

    TalentTree() = default;
    TalentTree(int grade, Counts saved, const Costs&, i64 magic); // grades count from 1

    const Counts& lit() const { return shown; } // how many nodes of each line are saved or tried
    bool isLit(Node node) const { return node.index < shown[node.line]; }
    i64 costOf(Node node) const { return costs[node.line][std::size_t(node.index)]; }
    int effectOf(Node node, int job) const { return getEffectId(node, grade, job); }
    static int getEffectId(Node, int grade, int job);

    void tryUpTo(Node);
    bool isTried() const;
    void cancelTries();
    bool canReset(Node) const;

    std::string saveArguments() const;
    std::string resetArguments(Node) const;

private:
    void showSaved(Line);
    i64 light(Line, int most, i64 spent); // returns `spent` plus the cost of the newly lit nodes
    i64 costOfTries(Line) const;

    int grade = 1;
    Counts saved{}, shown{};
    Costs costs{};
    i64 magic = 0;
};

}
