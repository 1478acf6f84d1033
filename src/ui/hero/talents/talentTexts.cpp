/*
 * Turns talent nodes and their effect rows into display texts. Fixed messages and node
 * descriptions share the table talentMsg, and property names and values come from the item code.
 * TalentSummary gathers the effects of the counted nodes over all grades first and adds them up
 * per property afterwards.
 */
#include "ui/hero/talents/talentTexts.h"

#include "engine/config/BdfManager.h"
#include "game/items/numbering.h"
#include "game/items/propertyTexts.h"

namespace hero {

namespace {

bool isReduction(int property) {
    constexpr int ofJointAttacks = 50, ofCriticalHits = 51;
    return property == ofJointAttacks || property == ofCriticalHits;
}

}

const std::string& talentText(TalentText which) { return text("talentMsg", int(which)); }

const std::string& descriptionOf(TalentTree::Node node) {
    constexpr int textsOfALine = 10;
    return text("talentMsg", textsOfALine * (node.line + 1) + node.index + 1);
}

std::array<std::string, 2> effectLines(const stItemEffect* effect) {
    std::array<std::string, 2> lines;
    std::size_t filled = 0;
    for (int property = 1; effect && property <= items::MAX_PROP_COUNT && filled < lines.size(); ++property) {
        const int value = items::getValue(*effect, property);
        if (value <= 0) continue;
        const std::string line = items::getPropName(property) + ": " + green(items::parsePropValue(property, value));
        // A reduction that comes first fills both lines with the same value and different
        // suffixes. One found after another property is an ordinary second line.
        if (filled == 0 && isReduction(property))
            return {line + talentText(TalentText::firstSuffix), line + talentText(TalentText::secondSuffix)};
        lines[filled++] = line;
    }
    return lines;
}

TalentSummary::TalentSummary(std::span<const TalentTree::Counts> byGrade, int job) {
    std::vector<const stItemEffect*> effects;
    for (int grade = 1; const TalentTree::Counts& counts : byGrade) {
        for (const TalentTree::Line line : TalentTree::lines)
            for (int index = 0; index < std::min(counts[line], TalentTree::lengthOf(line)); ++index)
                if (const auto* effect = items::getItemEffect(TalentTree::getEffectId({line, index}, grade, job)))
                    effects.push_back(effect);
        ++grade;
    }

    // The message itself lists the property ids, separated by commas, and so decides which
    // properties are summed and in what order.
    for (const std::string& listed : Fields<','>{talentText(TalentText::summed)}) {
        const int property = leadingInt(listed);
        i64 total = 0;
        for (const stItemEffect* effect : effects) total += items::getValue(*effect, property);
        if (total <= 0) continue;
        const std::string line = items::getPropName(property) + " : " + items::parsePropValue(property, total) + "<br>";
        all += line;
        if (isReduction(property)) special += line;
    }
}

}
