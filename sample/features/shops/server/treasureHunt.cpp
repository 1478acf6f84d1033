/*
 * Runs a treasure hunt in which tickets buy prizes and points. drawPrizes puts the prizes into a
 * warehouse in the role's Hunter state, separate from the bag, and tells all visitors of the realm
 * about the last one. Prizes leave the warehouse through clearOut, whether they are taken,
 * recycled or used as experience. Points are spent in exchangePoints on a fixed list of offers,
 * some of which also need an item from the bag.
 */
#include "features/shops/server/shares.h"

namespace shops::server {

namespace {

using Arguments = Fields<','>;
// For experienceItem the count of a prize is an amount of experience. Such a prize is used up on
// the spot instead of going into the bag.
constexpr int huntTicket = 353, experienceItem = 20001;

// The draws give these prizes in this order, so that every run is the same.
constexpr items::Reward huntPrizes[] = {
    {210, 3},   {602, 1}, {619, 5}, {experienceItem, 200}, {25, 2}, {2003, 1}, {617, 5}, {211, 1}, {501, 1}, {201, 4}, {26321, 1},
    {26105, 1}, {620, 2}, {1401, 1}};

// A material of 0 means that points are enough. Otherwise one piece of that item is given up as
// well: {1, 26201, 300, 26101} costs 300 points and one 26101.
struct PointsOffer {
    int category, reward, points;
    int material = 0;
};
// exchangePoints finds an offer by its reward alone, so a reward must not appear twice, not even
// in different categories.
constexpr PointsOffer pointsOffers[] = {
    {1, 2004, 100},         {1, 26101, 200},        {1, 26102, 200},        {1, 26103, 200},        {1, 26201, 300, 26101},
    {1, 26311, 900, 26201}, {1, 26321, 900, 26202}, {1, 26331, 900, 26203}, {1, 4131, 200},         {2, 2010, 50},
    {2, 26104, 200},        {2, 26105, 120},        {2, 26109, 120},        {2, 26204, 300, 26104}, {2, 26205, 200, 26105},
    {2, 4121, 200},         {2, 26312, 600},        {2, 26313, 600},        {2, 26322, 600},        {2, 26323, 600},
    {2, 26332, 600},        {2, 26333, 600},        {3, 210, 10},           {3, 211, 40},           {3, 212, 150},
    {3, 116, 80},           {3, 213, 25},           {3, 214, 600},          {4, 2011, 60},          {4, 26106, 150},
    {4, 26107, 120},        {4, 26108, 120},        {4, 26206, 250, 26106}, {4, 26208, 200, 26108}, {4, 26210, 250},
    {4, 26314, 600},        {4, 26315, 600},        {4, 26316, 600},        {4, 26324, 600},        {4, 26325, 600},
    {4, 26326, 600},        {4, 26334, 600},        {4, 26335, 600},        {4, 26336, 600},        {5, 25, 20},
    {5, 617, 10},           {5, 620, 30},           {5, 621, 90},           {5, 1402, 400},
};

struct Hunter {
    explicit Hunter(const SampleRole& role) {
        if (!role.given) return;
        points = 120;
        warehouse.assign(std::begin(huntPrizes), std::end(huntPrizes));
    }
    int points = 0;
    // Counts all draws of this role and picks the next prize modulo the 14 prizes. After 10 draws,
    // the next ten give prizes 11 to 14 and then 1 to 6.
    std::size_t draws = 0;
    items::Rewards warehouse;
};

struct HuntRecords { // of all players, the newest first
    std::string pieces = "+[12区]长风破浪会有时=26411+柳如烟=212+燕归来=26201+[3区]沈星河=621+叶孤舟=2016+江小鱼=1402+白露=213";
};

// "+120+210=3+619=5" means 120 points, three of the item 210, and five of the item 619.
std::string pointsAndPrizes(int points, std::span<const items::Reward> prizes) {
    std::string pieces = '+' + toText(points);
    for (const items::Reward& prize : prizes) pieces += formatText("+%d=%d", prize.id, prize.count);
    return pieces;
}

void tellWarehouse(Visitor& visitor) {
    const Hunter& hunter = visitor.role.state<Hunter>();
    visitor.script("opendialog`control`7" + pointsAndPrizes(hunter.points, hunter.warehouse));
}

// Also the number of prizes, since each ticket gives one. An unknown kind counts as a single draw.
int ticketsOfDraw(int kind) { return kind == 3 ? 50 : kind == 2 ? 10 : 1; }

// The player pays for `ticketsBought` tickets with ingots. The others are taken from his bag.
void drawPrizes(Visitor& visitor, int kind, int ticketsBought) {
    constexpr int ticketPrice = 250, pointsADraw = 10;
    constexpr std::size_t warehouseSize = 140;
    Hunter& hunter = visitor.role.state<Hunter>();
    // The clamp keeps a request from buying a negative number or more tickets than the draw needs.
    // With kind 2 and 4 bought, the player pays 1000 ingots and 6 tickets from the bag.
    const int count = ticketsOfDraw(kind), bought = std::clamp(ticketsBought, 0, count), fromBag = count - bought;
    // Room and tickets are checked before payMoney, the last step that can refuse, so a refused
    // draw costs neither ingots nor tickets.
    if (hunter.warehouse.size() + std::size_t(count) > warehouseSize) return visitor.notice("寻宝仓库已满");
    if (visitor.role.state<items::server::Belongings>().count(huntTicket) < fromBag) return visitor.notice("藏宝图不足");
    if (!items::server::payMoney(visitor, bought * ticketPrice)) return;
    if (fromBag > 0) items::server::take(visitor, huntTicket, fromBag);

    items::Rewards won;
    while (std::ssize(won) < count) won.push_back(huntPrizes[hunter.draws++ % std::size(huntPrizes)]);
    hunter.warehouse.insert(hunter.warehouse.end(), won.begin(), won.end());
    hunter.points += count * pointsADraw;
    visitor.script("opendialog`treasuredialog`4" + pointsAndPrizes(hunter.points, won));

    const std::string& name = visitor.role.info.szName;
    // A draw of many prizes adds just its last one to the records. As `count` is at least 1, `won`
    // has a last element.
    visitor.realm.state<HuntRecords>().pieces.insert(0, formatText("+%s=%d", name, won.back().id));
    for (Visitor* each : visitor.realm.visitors)
        each->script(formatText("opendialog`control`8+%s+%d+%d", name, won.back().id, won.back().count));
}

// Removes from the warehouse the prizes for which `leaves` returns true. Positions count from 1.
void clearOut(Visitor& visitor, const std::function<bool(const items::Reward&, int position)>& leaves) {
    // `leaves` is called once for each prize, in order, and may have effects of its own such as
    // giving the item.
    items::Rewards& warehouse = visitor.role.state<Hunter>().warehouse;
    std::string answer = "opendialog`treasuredialog`5";
    int position = 0;
    // The exchange empties the warehouse while the loop walks the old list, and prizes that stay
    // are put back in their old order. Positions refer to the old list, so removing the first and
    // third prizes answers "+1+3".
    for (const items::Reward& entry : std::exchange(warehouse, {})) {
        if (leaves(entry, ++position)) answer += '+' + toText(position);
        else warehouse.push_back(entry);
    }
    visitor.script(answer);
}

// Returns true when the prize was experience and has now been used, which callers pass on as leave
// to remove it.
bool usePrizeExperience(Visitor& visitor, const items::Reward& entry) {
    if (entry.id == experienceItem) visitor.realm.state<items::server::Hooks>().experienceWon(visitor, entry.count);
    return entry.id == experienceItem;
}

// Compares whole pieces as text, so 21 doesn't match a listed 210.
bool namesNumber(const Fields<'+'>& numbers, int number) { return std::ranges::count(numbers, toText(number)) > 0; }

void takePrizes(Visitor& visitor, const Arguments& arguments) {
    const Fields<'+'> positions{arguments[1]};
    bool bagIsFull = false;
    clearOut(visitor, [&](const items::Reward& entry, int position) {
        // A first argument of 0 takes everything. Otherwise the second lists positions, such as
        // "1+3".
        if (arguments.number(0) != 0 && !namesNumber(positions, position)) return false;
        // Experience is tried first, so that it isn't given as an item. When one prize doesn't
        // fit, the loop still goes on to the later ones, which may, and the notice follows once at
        // the end.
        if (usePrizeExperience(visitor, entry) || items::server::give(visitor, entry.id, entry.count)) return true;
        bagIsFull = true;
        return false;
    });
    if (bagIsFull) visitor.notice("背包空间不足");
}

void recyclePrizes(Visitor& visitor, const Arguments& arguments) {
    // Unlike takePrizes, this takes item ids rather than positions, so all warehouse entries with
    // a named id go together.
    const Fields<'+'> baseIds{arguments[0]};
    i64 gain = 0;
    clearOut(visitor, [&](const items::Reward& entry, int) {
        const bool isNamed = namesNumber(baseIds, entry.id);
        if (isNamed) gain += entry.item().row().recexp1;
        return isNamed;
    });
    items::server::rewardRecycling(visitor, gain);
}

void tellPointsOffers(Visitor& visitor, const Arguments& arguments) {
    std::string answer = "opendialog`treasure2dialog`3+" + toText(visitor.role.state<Hunter>().points);
    int number = 0;
    for (const PointsOffer& offer : pointsOffers) {
        if (offer.category != arguments.number(3)) continue;
        const std::string material = offer.material != 0 ? toText(offer.material) + "=1-" : "";
        // Numbers start again in each category: the fifth offer of category 1 becomes
        // "+105&26201=1&26101=1-jf=300", and the first of category 2 "+201&2010=1&jf=50".
        answer += formatText("+%d&%d=1&%sjf=%d", offer.category * 100 + ++number, offer.reward, material, offer.points);
    }
    visitor.script(answer);
    visitor.answer("PointsExchange_Records");
}

void exchangePoints(Visitor& visitor, const Arguments& arguments) {
    const PointsOffer* offer = std::ranges::find(pointsOffers, arguments.number(0), &PointsOffer::reward);
    int& points = visitor.role.state<Hunter>().points;
    // A reward that isn't on the list gets the same notice as too few points.
    if (offer == std::end(pointsOffers) || points < offer->points) return visitor.notice("积分不足");
    if (offer->material != 0 && visitor.role.state<items::server::Belongings>().count(offer->material) == 0)
        return visitor.notice("请先把所需的装备放入背包");
    // The reward is given before the material and the points are taken, so a failure here costs
    // the player nothing.
    if (!items::server::giveAll(visitor, {{offer->reward}})) return;
    if (offer->material != 0) items::server::take(visitor, offer->material);
    points -= offer->points;
    visitor.script("opendialog`treasure2dialog`4+" + toText(points));
}

}

void installTreasureHunt(Realm& realm) {
    realm.listen(realm.loggedIn, tellWarehouse);
    ScriptAnswers& answers = realm.answers;
    // With 0 tickets bought, the whole draw is paid from the bag.
    answers.onRequest("cbg_choujiang", [](Visitor& visitor, const Arguments& kind) { drawPrizes(visitor, kind.number(0), 0); });
    // This request names the number of tickets to buy first and the kind of draw second.
    answers.onRequest("CangbaotuBuy",
                      [](Visitor& visitor, const Arguments& asked) { drawPrizes(visitor, asked.number(1), asked.number(0)); });
    answers.onRequest("cangbaoge_getrecord", [](Visitor& visitor, const Arguments&) {
        visitor.script("opendialog`treasuredialog`7" + visitor.realm.state<HuntRecords>().pieces);
    });
    answers.onRequest("cangbaoge_lingqu", takePrizes);
    answers.onRequest("caobaogehuishousys", recyclePrizes);
    answers.onRequest("cangbaogeusejinyan", [](Visitor& visitor, const Arguments&) {
        clearOut(visitor, [&](const items::Reward& entry, int) { return usePrizeExperience(visitor, entry); });
    });
    answers.onRequest("BZ_SendPlaneMsg", tellPointsOffers);
    answers.onRequest("BZ_DuiHuanSys", exchangePoints);
}

}
