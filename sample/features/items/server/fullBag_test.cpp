/*
 * Checks how the bag behaves at its limits, with all features installed and a guest who speaks to
 * the server as a client would. The first test wants requests refused without a trace if their
 * goods don't fit. The second wants rewards that come unasked to arrive by mail instead. The third
 * checks how arranging merges stacks. The tests set up the bag directly through Belongings and
 * then compare it, or the answers, with what they expect.
 */
#include "features/items/server/Belongings.h"
#include "game/social/mailRecords.h"
#include "server/TestGuest.h"

#include <gmock/gmock.h>

namespace items {

TEST(SampleBag, TakesNothingForWhatItHasNoRoomFor) {
    constexpr int feather = 619, sweepScroll = 65, ring = 2005, mailWithThreeGoods = 4;
    // The free slots must go down from case to case, because the loop below only fills the bag and
    // doesn't empty it.
    const std::pair<int, std::vector<const char*>> cases[] = {
        // the free slots in the bag, and requests that need more
        {1, {"TeHuiBuy(3)", "LiXianGuaJiGet()", "HeQuBianQiangBuy(3)"}},
        {0,
         {"ExChangeFeather(620)", "RuneDuihuan(1)", "exchangeRune(0,29101)", "BuyWing(2)", "CTG_OneKey()",
          "CaiLiaoFuBen_OneKey(1,5)", "DVG_GouMai_SHOUWEI(20064,2,1)", "JY_lingJiang_Quest(2)", "SkillBookChange(1,1)"}}};
    Host host;
    host.realm.installFeatures();
    Guest player = Guest::ready(host, "云无涯");
    SampleRole& role = host.realm.visitors.front()->role;
    role.variables["eliteRun"] = "jieshu";
    auto& own = role.state<server::Belongings>();
    // Three of each price item are put in the bag, so that these requests don't already fail for
    // want of them.
    for (const int price : {feather, sweepScroll}) own.add({.dwBaseID = price, .dwCount = 3}, TYPE_BAG, own.freeSlot(TYPE_BAG));
    // A snapshot of the number of items in all containers, the currencies and the script
    // variables. A request that takes its price and then finds no room would change it.
    const auto held = [&] {
        int sum = 0;
        for (const stItem& item : own.all) sum += item.dwCount;
        return std::tuple{sum, own.gold, own.boundGold, own.money, own.giftCoupons, role.variables};
    };
    const auto isInBag = [](const stItem& item) { return item.location.btLocation == TYPE_BAG; };
    for (const auto& [freeSlots, requests] : cases) {
        // Fills the bag up to 119 items for one free slot and to 120 for none. Each ring takes a
        // slot of its own, as add doesn't stack.
        while (std::ranges::count_if(own.all, isInBag) + freeSlots < own.bagSlots)
            own.add({.dwBaseID = ring, .dwCount = 1}, TYPE_BAG, own.freeSlot(TYPE_BAG));
        for (const char* request : requests) {
            const auto before = held();
            EXPECT_THAT(player.ask(request), testing::Contains(testing::HasSubstr("背包空间不足"))) << request;
            EXPECT_EQ(held(), before) << request;
        }
        // For the mail only the unchanged state is checked, not the notice.
        const auto before = held();
        player.say(stMailGetItemEncoder{.dwMailID = mailWithThreeGoods});
        EXPECT_EQ(held(), before) << "mail";
    }
}

TEST(SampleBag, RewardsThatNoButtonAsksForWaitInAMailIfItIsFull) {
    const std::tuple<int, const char*, std::map<int, int>> cases[] = {
        // the map, what happens there, and the reward
        {4341, "Climb_Clears", {{200, 10}, {398, 1}, {617, 3}}},
        {4340, "Tower_Cleared", {{200, 5}, {617, 2}, {65, 1}}},
        {4120, "Training_Pays", {{200, 10}, {398, 1}}},
        {4302, "Night_Pays", {{200, 10}, {398, 1}, {617, 2}, {25, 1}}},
        {4304, "TownEvent_Ends", {{617, 2}}},
        {4005, "Slain(4005,601)", {{28, 3}}},
        {4303, "Slain(4303,613)", {{28, 3}}},
        {4330, "Slain(4330,607)", {{180101, 1}}},
        {1001, "Guild_Welcome", {{4301, 1}}},
        {1001, "MoYuMoveToMap", {{39, 2}}}};
    Host host;
    host.realm.installFeatures();
    Guest player = Guest::ready(host, "云无涯");
    Visitor& visitor = *host.realm.visitors.front();
    auto& own = visitor.role.state<server::Belongings>();
    const auto isInBag = [](const stItem& item) { return item.location.btLocation == TYPE_BAG; };
    for (const auto& [map, act, rewards] : cases) {
        // Every act runs twice: with an empty bag, where the reward must be in the bag afterwards,
        // and with a full one, where it must be in the newest mail. Both rounds have to bring
        // exactly the same goods.
        for (const bool isFull : {false, true}) {
            // Clears out the reward or the filling of the round before, so that came holds nothing
            // but the new goods.
            own.all.remove_if(isInBag);
            while (isFull && own.freeSlot(TYPE_BAG) >= 0) own.add({.dwBaseID = 2005}, TYPE_BAG, own.freeSlot(TYPE_BAG));
            visitor.role.variables.clear();
            visitor.moveTo({map, {14, 24}});
            player.say(AvaterStageReadyEncoder{});
            player.ask(act);
            std::map<int, int> came;
            if (isFull) {
                player.say(stMailQueryEncoder{});
                // The list of mails is expected to end with the newest; its goods come only with
                // the details, which take a second question.
                const u32 newest = player.heard<stMailQueryRetDecoder>().at(0).mails.back().dwMailID;
                player.say(stMailQueryDetailEncoder{newest});
                const auto mail = player.heard<stMailQueryDetailRetDecoder>().at(0);
                for (const stItemRecord& item : mail.MailDetail.items) came[item.dwBaseID] = item.dwCount;
            } else {
                for (const stItem& item : own.all)
                    if (isInBag(item)) came[item.dwBaseID] = int(item.dwCount);
            }
            EXPECT_EQ(came, rewards) << act << (isFull ? ", full" : "");
        }
    }
}

TEST(SampleBag, ArrangingFillsUpStacksOfEqualBinding) {
    constexpr int potion = 102; // 99 in a stack
    using Slots = std::vector<std::tuple<int, int, int>>;
    Host host;
    host.realm.installFeatures();
    Guest player = Guest::ready(host, "云无涯");
    auto& own = host.realm.visitors.front()->role.state<server::Belongings>();
    // The first items include potions of this very kind, which would spoil the sums.
    own.all.remove_if([](const stItem& item) { return item.location.btLocation == TYPE_BAG; });
    for (const auto& [slot, count, binding] : Slots{{3, 60, 0}, {4, 70, 1}, {7, 60, 0}, {8, 1, 1}, {9, 50, 0}})
        own.add({.dwBaseID = potion, .dwCount = count, .btBinding = binding}, TYPE_BAG, slot);
    player.say(BagItemArrangeEncoder{});
    const auto list = player.heard<BagItemListDecoder>().at(0);
    Slots told;
    for (const stItemRecord& item : list.items) told.emplace_back(item.Location.btIndex, item.dwCount, item.btBinding);
    // The unbound stacks hold 60 + 60 + 50 = 170. The first takes 39 from the second and is full
    // at 99; the 21 left over take the 50 and make 71. The bound ones make 70 + 1 = 71 and stay
    // apart, after the unbound ones because their binding is higher.
    EXPECT_THAT(told, testing::ElementsAre(std::tuple{0, 99, 0}, std::tuple{1, 71, 0}, std::tuple{2, 71, 1}));
}

}
