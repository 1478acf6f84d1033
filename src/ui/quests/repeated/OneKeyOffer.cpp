#include "ui/quests/repeated/OneKeyOffer.h"

#include "game/creatures/MainPlayer.h"
#include "game/items/purse.h"

namespace quests {

namespace {

bool holdsOneKeyPrivilege() {
    constexpr int buffBeforeTheJobs = 806;
    const MainPlayer& player = MainPlayer::getme();
    return player.m_BuffMap.contains(buffBeforeTheJobs + player.nJob());
}

}

std::optional<Price> Price::namedIn(const Json& data) {
    if (data.has("needgold")) return Price{inGold, data.number64("needgold")};
    if (data.has("needrmb")) return Price{inIngots, data.number64("needrmb")};
    return std::nullopt;
}

std::optional<Price> Price::firstOf(i64 gold, i64 ingots) {
    if (gold > 0) return Price{inGold, gold};
    if (ingots > 0) return Price{inIngots, ingots};
    return std::nullopt;
}

std::string Price::text() const {
    constexpr i64 tenThousand = 10'000;
    if (currency == inIngots) return std::to_string(amount) + "元宝";
    if (amount == 0 || amount % tenThousand != 0) return std::to_string(amount) + "金币";
    return std::to_string(amount / tenThousand) + "万金币";
}

Ink Price::ink() const {
    const bool affordable = currency == inGold ? items::isGoldSatisfy(amount) : items::isMoneySatisfy(amount);
    return affordable ? green : red;
}

OneKeyOffer::OneKeyOffer(Q8Button& button, Q8Label& price, Look look) : button(button), price(price), look(look) {
    MainPlayer& player = MainPlayer::getme();
    for (Watched<u32>* balance : {&player.m_dwMoney, &player.m_dwGold, &player.m_dwBindGold})
        price.listen(balance->changed, [this](u32) { showPrice(); });
}

void OneKeyOffer::refresh(Q8Button& main, bool possible, std::optional<Price> told) {
    const bool offered = possible && holdsOneKeyPrivilege();
    main.setPosition(offered ? look.mainAside : look.mainAlone, main.y());
    button.setPosition(look.button, button.y());
    button.setVisible(offered);
    price.setPosition(look.price, price.y());
    price.setShrink(true);
    price.setVisible(offered);
    if (told) asked = told;
    showPrice();
}

void OneKeyOffer::showPrice() {
    if (asked) price.setText(asked->text() + std::string{look.suffix}, asked->ink());
}

}
