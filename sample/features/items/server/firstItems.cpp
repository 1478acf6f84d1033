/*
 * Fills the belongings of a character when they are constructed. Every character gets the
 * supplies; one that a player has created adds a little for the road and wears nothing. One that
 * exists from the start also gets more money, equipment for his job and sex, and a stocked bag and
 * warehouse. No client is told of this, as items are added directly.
 */
#include "engine/config/mydb_gamecfg.h"
#include "features/items/server/Belongings.h"

namespace items::server {

namespace {

struct FirstItem {
    int baseId;
    int count = 1;
    int binding = 0;
};

constexpr FirstItem supplies[] = {{102, 60}, {104, 60}, {413, 5, 1}};
constexpr FirstItem forTheRoad[] = {{617, 10}}; // only for characters that a player has created
// For characters that exist from the start. Nothing here may be better than what they wear: the HUD would offer it at each login.
constexpr FirstItem inTheBag[] = {{2001}, {101, 20}, {103, 12}, {415, 8},    {329, 2},  {501, 3, 1},  {502},  {2005},   {2005},
                                  {2005}, {2007},    {2008},    {2009},      {2010},    {2011, 1, 1}, {2012}, {2013},   {2002},
                                  {2015}, {2020},    {301},     {200, 1280}, {617, 25}, {630, 2},     {398},  {600, 5}, {601, 5}};
constexpr FirstItem inTheWarehouse[] = {{101, 99}, {417, 10}, {2005, 1, 1}};

// Each entry takes the lowest free slot and isn't merged, so three entries of 2005 fill three
// slots. The lists must fit, because add doesn't check the slot; at most 3 + 27 of the bag's 120
// are used.
void stock(Belongings& own, ContainerType container, std::span<const FirstItem> items) {
    for (const auto& [baseId, count, binding] : items)
        own.add({.dwBaseID = baseId, .dwCount = count, .btBinding = binding}, container, own.freeSlot(container));
}

void dress(Belongings& own, std::initializer_list<int> baseIds) {
    int last = -1;
    for (const int baseId : baseIds) {
        const int position = mydb_gamecfg::getme().item(baseId).subtype;
        // The two pieces of a pair must stand side by side in the list, as 2012 does: with subtype
        // 7 the first goes to position 7, the second to 8.
        last = position == last ? position + 1 : position; // the second of a pair
        own.add({.dwBaseID = baseId, .dwCount = 1}, TYPE_EQUIP, last);
    }
}

}

void giveFirstItems(Belongings& own, const SampleRole& role) {
    own.gold = role.given ? 286'400 : 2'000;
    own.money = role.given ? 5'000 : 0;
    own.giftCoupons = role.given ? 800 : 0;
    stock(own, TYPE_BAG, supplies);
    if (!role.given) return stock(own, TYPE_BAG, forTheRoad);
    // Jobs count from 1, so job 1 picks index 0. Any job outside 1 to 3 makes at throw.
    const int weapon = std::array{2004, 2008, 2009}.at(std::size_t(role.info.Feature.job - 1));
    dress(own,
          {weapon, role.info.Feature.sex == enumCreature::SEX_FEMALE ? 2003 : 2002, 2006, 2005, 2011, 2012, 2012, 2013, 2020});
    if (role.info.Feature.job == enumCreature::JOB_WARRIOR) dress(own, {2010});
    dress(own, {2041, 2042, 2043});
    stock(own, TYPE_BAG, inTheBag);
    stock(own, TYPE_STORE, inTheWarehouse);
}

}
