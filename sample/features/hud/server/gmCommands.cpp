/*
 * Lets a game master change his own level, goods, purses and map with chat lines, and gives the
 * realm's answers two words for level and money. Both ways meet in `changeLevel` and
 * `addCurrency`, which check the range themselves and return whether they accepted the value;
 * `obey` ignores that result.
 */
#include "features/combat/server/Arena.h"
#include "features/combat/server/Fighter.h"
#include "features/hud/server/shares.h"
#include "features/items/server/Belongings.h"
#include "game/hud/chatRecords.h"

namespace hud::server {

namespace {

// The numbers are the `type` of "@gold"; `addCurrency` refuses others.
enum Currency { plainGold = 0, premium = 2, boundGold = 3, boundPremium = 4 };

bool changeLevel(Visitor& visitor, int level) {
    constexpr int highest = 200;
    // Refuses rather than clamps: 0 and 201 leave the level as it is, and a dead visitor keeps his
    // too.
    if (level < 1 || level > highest || !combat::server::isAlive(visitor.self)) return false;
    combat::server::setLevel(visitor, level);
    return true;
}

// Returns false and changes nothing if the sum would be below 0 or too large to send.
bool addCurrency(Visitor& visitor, int currency, int amount) {
    const auto add = [&](auto& purse) {
        // 64 bits keep the sum from wrapping: a purse of 100 and an amount of -150 give -50, which
        // is refused.
        const i64 sum = i64{purse} + amount;
        if (sum < 0 || sum > std::numeric_limits<i32>::max()) return false;
        purse = u32(sum);
        items::server::tellBaseValues(visitor);
        return true;
    };
    switch (currency) {
    case plainGold: return add(visitor.role.state<items::server::Belongings>().gold);
    case premium: return add(visitor.role.state<items::server::Belongings>().money);
    case boundGold: return add(visitor.role.state<items::server::Belongings>().boundGold);
    case boundPremium: return add(visitor.role.state<items::server::Belongings>().giftCoupons);
    default: return false;
    }
}

// Carries out a game master's chat message, such as "@verb name=value name=value".
void obey(Visitor& visitor, const ChatMessageEnDecoder& line) {
    if (!visitor.role.isGameMaster()) return;
    const Fields<' '> words{line.szChatMsg};
    const auto value = [&](std::string_view name) {
        const auto word = std::ranges::find(words, name, [](const std::string& pair) { return Fields<'='>{pair}[0]; });
        // A missing name counts as 0, so "@level" without lvl asks for level 0, which
        // `changeLevel` refuses.
        return word == words.end() ? 0 : Fields<'='>{*word}.number(1);
    };
    if (words[0] == "@level") changeLevel(visitor, value("lvl"));
    else if (words[0] == "@makeitem") items::server::give(visitor, value("baseid"), value("count"));
    else if (words[0] == "@gold") addCurrency(visitor, value("type"), value("gold"));
    else if (words[0] == "@move") visitor.moveTo({value("mapid"), visitor.self.place.cell});
}

}

void installGmCommands(Realm& realm) {
    realm.on(obey);
    realm.answers.addWord("level", 1,
                          [](Visitor& visitor, const Fields<' '>& words) { return changeLevel(visitor, words.number(0)); });
    realm.answers.addWord(
        "money", 1, [](Visitor& visitor, const Fields<' '>& words) { return addCurrency(visitor, premium, words.number(0)); });
}

}
