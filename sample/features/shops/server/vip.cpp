/*
 * Gives one gift for each VIP level reached and manages a privilege card that can be bought or
 * tried. VipStanding derives the level from the amount topped up and remembers the claimed gifts,
 * while NobleCard holds the card's days and the state of its own gift. Both belong to the role.
 * The two meet in the gift of level 1, which contains the trial card, and in claimVipGift, which
 * may open a dialog about the card.
 */
#include "features/combat/server/Fighter.h"
#include "features/shops/server/shares.h"

namespace shops::server {

namespace {

constexpr int topVipLevel = 12, trialCard = 659, cardPrice = 680;
// Entry n is the least amount for level n. The list must ascend for the search in level() and
// needs topVipLevel + 1 entries.
constexpr int topUpOfLevel[] = {0, 100, 500, 1000, 3000, 5000, 10000, 20000, 50000, 100000, 200000, 500000, 1000000};

// The sample server counts no payments, so the VIP level never changes.
struct VipStanding {
    explicit VipStanding(const SampleRole& role) : toppedUp(role.given ? 1800 : 0) {}
    // Finds the first amount above toppedUp and steps back one. For 1800 that is 3000 at index 4,
    // so the level is 3. The leading 0 keeps the result from falling below 0.
    int level() const { return int(std::ranges::upper_bound(topUpOfLevel, toppedUp) - topUpOfLevel) - 1; }
    bool canClaim(int page) const { return page >= 1 && page <= level() && !claimed.contains(page); }

    int toppedUp;
    std::set<int> claimed;
};

// `flag` tells whether the card's gift can be claimed, `state` which sort of card it is. Both go
// to the client as numbers.
struct NobleCard {
    enum Flag { inactive, claimable, renewable };
    enum State { trial = -1, none, active };
    int flag = inactive, state = none;
    int days = 0;
};

items::Rewards vipGift(int level) {
    items::Rewards gift{{353, level}, {501, level}, {25, 2 * level}, {210, 3 * level}, {619, 5 * level}};
    // Level 1 gives one trial card here, and higher levels give item 617 instead. The gift of
    // level 3, for instance, ends with three of it.
    gift.push_back({level == 1 ? trialCard : 617, level});
    return gift;
}

const items::Rewards cardGift{{353, 2}, {502, 1}, {617, 10}, {25, 3}, {211, 2}, {620, 5}};

// Clients read the VIP level from their player's looks, and answer files read it from a variable.
void tellVipLevel(Visitor& visitor) {
    constexpr int bitOfLevel0 = 6;
    const int level = visitor.role.state<VipStanding>().level();
    visitor.role.variables["vipLevel"] = toText(level);
    // One bit stands for each level: level 3 sets bit 9, and level 0 sets none.
    visitor.changeLook(
        [level](PlayerIntoViewDecoder& looks) { looks.feature.dwVip = level > 0 ? 1u << (bitOfLevel0 + level) : 0; });
}

std::string giftJson(const items::Rewards& gift) {
    std::string members;
    for (std::size_t i = 0; i < gift.size(); ++i)
        members += formatText(R"(%s"%d": {"index": %d, "num": %d})", i > 0 ? ", " : "", i + 1, gift[i].id, gift[i].count);
    return '{' + members + '}';
}

void tellVipPage(Visitor& visitor, int page) {
    const VipStanding& vip = visitor.role.state<VipStanding>();
    // Clients may ask for any page, and vipGift below needs a real level.
    page = std::clamp(page, 1, topVipLevel);
    // 1 means that the gift can be claimed, 2 that it has been, and 0 that the level isn't reached
    // yet.
    const int status = vip.canClaim(page) ? 1 : vip.claimed.contains(page) ? 2 : 0;
    visitor.script(formatText(
        R"(opendialog`vipDialog`1`{"page": %d, "viplv": %d, "curcash": %d, "nextcash": %d, "status": %d, "subtab": %s})", page,
        vip.level(), vip.toppedUp, topUpOfLevel[std::min(vip.level() + 1, topVipLevel)], status, giftJson(vipGift(page))));
}

// Shows the first gift that can be claimed, or else the next level's gift.
void openVip(Visitor& visitor, const Fields<','>&) {
    const VipStanding& vip = visitor.role.state<VipStanding>();
    int page = 1;
    while (page <= vip.level() && !vip.canClaim(page)) ++page;
    // At level 12 with all gifts claimed, the loop ends at 13 and tellVipPage brings it back to
    // 12.
    tellVipPage(visitor, page);
}

void claimVipGift(Visitor& visitor, const Fields<','>& arguments) {
    VipStanding& vip = visitor.role.state<VipStanding>();
    const int page = arguments.number(0);
    // canClaim refuses pages out of range before vipGift sees them. The gift is marked as claimed
    // after giveAll has succeeded, so the player can try again after a failure.
    if (!vip.canClaim(page) || !items::server::giveAll(visitor, vipGift(page))) return;
    vip.claimed.insert(page);
    visitor.script("opendialog`vipDialog`2");
    // Opened with the gift of the highest level reached, and just for players without any card
    // days.
    if (page == vip.level() && visitor.role.state<NobleCard>().days == 0) visitor.script("opendialog`PrivilegeExpDialog`1");
}

void tellCard(Visitor& visitor) {
    constexpr int secondsADay = 86400;
    const NobleCard& card = visitor.role.state<NobleCard>();
    visitor.script(formatText(R"(opendialog`ZunGuiTeQuan`1`{"flag": %d, "state": %d, "sec": %d, "itemtab": %s})", card.flag,
                              card.state, card.days * secondsADay, giftJson(cardGift)));
}

void allowQuestsAtOneTap(Visitor& visitor) {
    constexpr int buffBeforeFirstJob = 806;
    // Each job has its own buff, numbered in sequence: job 2 gets 808.
    combat::server::setBuff(visitor, buffBeforeFirstJob + visitor.role.info.Feature.job, true);
}

void buyCard(Visitor& visitor, const Fields<','>&) {
    constexpr int daysBought = 30;
    if (!items::server::payMoney(visitor, cardPrice)) return;
    allowQuestsAtOneTap(visitor);
    NobleCard& card = visitor.role.state<NobleCard>();
    // Buying adds to the days left, so 5 trial days become 35, and it makes the card's gift
    // claimable again.
    card = {NobleCard::claimable, NobleCard::active, card.days + daysBought};
    tellCard(visitor);
}

void claimCardGift(Visitor& visitor, const Fields<','>&) {
    NobleCard& card = visitor.role.state<NobleCard>();
    if (card.flag != NobleCard::claimable || !items::server::giveAll(visitor, cardGift)) return;
    card.flag = NobleCard::renewable;
    tellCard(visitor);
    // The gift is the same for a trial, but its holder is then offered the full card.
    if (card.state == NobleCard::trial)
        visitor.script(formatText(R"(opendialog`TeQuanBuyTip`1`{"price": %d, "name": "尊贵特权"})", cardPrice));
}

void useTrial(Visitor& visitor, const Fields<','>&) {
    NobleCard& card = visitor.role.state<NobleCard>();
    if (!items::server::take(visitor, trialCard)) return;
    allowQuestsAtOneTap(visitor);
    // Starts a trial only when no days are left, so using one during a bought card adds a day
    // without turning it into a trial. The new value has 0 days, which the next line makes 1.
    if (card.days == 0) card = {NobleCard::claimable, NobleCard::trial};
    ++card.days;
}

}

void installVip(Realm& realm) {
    realm.listen(realm.loggedIn, tellVipLevel);
    ScriptAnswers& answers = realm.answers;
    answers.onRequest("VIP_OpenPlane", openVip);
    answers.onRequest("VIP_ChangePlane", [](Visitor& visitor, const Fields<','>& page) { tellVipPage(visitor, page.number(0)); });
    answers.onRequest("VIP_LingQu", claimVipGift);
    answers.onRequest("ZGTQ_Open", [](Visitor& visitor, const Fields<','>&) { tellCard(visitor); });
    answers.onRequest("ZGTQ_Buy", buyCard);
    answers.onRequest("ZGTQ_BuyAll", buyCard);
    answers.onRequest("ZGTQ_LingQu", claimCardGift);
    answers.onRequest("ZGTQ_ActivityTempUse", useTrial);
}

}
