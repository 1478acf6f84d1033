#include "features/events/server/claims.h"

#include "features/items/server/Belongings.h"

namespace events::server {

namespace {

constexpr std::string_view claimedValue = "2";

// A hint is shown until the player has claimed all rewards that `keys` names.
struct StandingHint {
    int style = 0;
    std::set<std::string> keys;
};
struct StandingHints {
    std::map<std::string, std::map<std::string, StandingHint>> byCategory; // by category, then by code
};

bool isClaimed(const Visitor& visitor, const std::string& key) { return visitor.variable(key) == claimedValue; }

void tellHints(Visitor& visitor, const std::string& category) {
    std::string content;
    int number = 0;
    for (const auto& [code, hint] : visitor.role.state<StandingHints>().byCategory[category]) {
        const auto waiting = std::ranges::count_if(hint.keys, [&](const std::string& key) { return !isClaimed(visitor, key); });
        if (waiting == 0) continue;
        if (!content.empty()) content += ", ";
        content += formatText(R"("%d": {"t2": "%s", "st": %d, "co": %d})", ++number, code, hint.style, waiting);
    }
    visitor.script(formatText(R"(opendialog`IconTip`1`{"%s": {"%s": {"content": {%s}}}})", category, category, content));
    // The reward hall's icon also glows while something waits there.
    if (category == "fuli") visitor.script(content.empty() ? "opendialog`control`21+1=0" : "opendialog`control`21+1=1");
}

void tellAllHints(Visitor& visitor) {
    for (const auto& [category, _] : visitor.role.state<StandingHints>().byCategory) tellHints(visitor, category);
}

// In answer files, `hint CATEGORY CODE STYLE KEY…` shows a hint until the rewards with these keys are claimed.
bool raiseHint(Visitor& visitor, const Fields<' '>& words) {
    constexpr int firstKey = 3;
    StandingHint& hint = visitor.role.state<StandingHints>().byCategory[words[0]][words[1]];
    hint.style = words.number(2);
    hint.keys.insert(words.begin() + firstKey, words.end());
    tellHints(visitor, words[0]);
    return true;
}

// In answer files, `claim KEY [ITEM COUNT]…` gives the items, and marks the reward KEY as claimed. It works once for each key.
bool claimKey(Visitor& visitor, const Fields<' '>& words) {
    const std::string& key = words[0];
    if (isClaimed(visitor, key) || !items::server::giveAll(visitor, items::server::rewardsIn(words, 1))) return false;
    visitor.role.variables[key] = claimedValue;

    for (const auto& [category, hints] : visitor.role.state<StandingHints>().byCategory) {
        const auto waitsForKey = [&key](const auto& hint) { return hint.second.keys.contains(key); };
        if (std::ranges::any_of(hints, waitsForKey)) tellHints(visitor, category);
    }
    return true;
}

// The ingots in the last message to the client. If there are fewer now, the player has spent some.
struct LastIngots {
    u32 told = 0;
};
void countSpending(Visitor& visitor, AvatarBaseAbilityDecoder& values) {
    const u32 before = std::exchange(visitor.role.state<LastIngots>().told, values.dwZhuGold);
    if (values.dwZhuGold < before) visitor.answer("Ingots_Spent(" + toText(before - values.dwZhuGold) + ')');
}

}

void installClaims(Realm& realm) {
    realm.listen(realm.state<items::server::Hooks>().baseValuesDue, countSpending);
    realm.listen(realm.emptied, tellAllHints);
    realm.answers.addWord("claim", 1, claimKey);
    realm.answers.addWord("hint", 4, raiseHint);
    realm.answers.addWord("ingots", 1, [](Visitor& visitor, const Fields<' '>& words) {
        return items::server::payMoney(visitor, words.number64(0));
    });
    realm.answers.addWord("experience", 1, [](Visitor& visitor, const Fields<' '>& words) {
        visitor.realm.state<items::server::Hooks>().experienceWon(visitor, words.number64(0));
        return true;
    });
}

}
