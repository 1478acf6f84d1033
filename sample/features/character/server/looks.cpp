/*
 * Answers requests to inspect a player's equipment and lets a player choose looks that differ from
 * what he wears. An inspection finds the player among the world's inhabitants, then lists his real
 * items if he has a role here and was asked about himself, or invented ones that fit his looks.
 * The wardrobe keeps the chosen dress and weapon in the role's Fashion state, while title and wing
 * go straight into the looks. Changes of equipment come back through the wornChanged hook, so that
 * a chosen look stays on top.
 */
#include "features/character/server/looks.h"

#include "features/guild/server/Guilds.h"
#include "features/items/server/Belongings.h"
#include "game/items/inspection/records.h"

namespace character::server {

namespace {

using items::server::Belongings;

// Invents equipment for a simulated player, or for a hero if `heroJob` isn't 0.
std::vector<stItemRecord> madeUpEquipment(const PlayerIntoViewDecoder& looks, int heroJob) {
    using namespace items;
    // The choice of pieces follows what others can already see: weapon and wing appear only if the
    // looks show them, and most other pieces need level 30. A hero gets no clothes here.
    const stCretFeature& feature = looks.feature.common;
    const bool isVeteran = looks.lvl >= 30;
    const struct {
        int position, baseId;
        bool isWorn;
    } pieces[] = {{EQUIP_WEAPONS, 2004, feature.Feature.weapon > 0},
                  {EQUIP_CLOTHES, feature.Feature.sex == enumCreature::SEX_FEMALE ? 2003 : 2002, isVeteran && heroJob == 0},
                  {EQUIP_NECKLACE, 2011, true},
                  {EQUIP_SHOES, 2013, true},
                  {EQUIP_RING_LEFT, 2006, true},
                  {EQUIP_BRACELET_LEFT, 2012, isVeteran},
                  {EQUIP_BRACELET_RIGHT, 2012, isVeteran},
                  {EQUIP_SHIELD, 2041, isVeteran},
                  {EQUIP_PENDANT, 2042, isVeteran},
                  {EQUIP_GOD_WEAPON, 2015, isVeteran},
                  {EQUIP_RUNE_UP, 2020, isVeteran},
                  {EQUIP_RUNE_RIGHT, 29103, isVeteran},
                  {EQUIP_RUNE_DOWNRIGHT, 29104, isVeteran},
                  {EQUIP_RUNE_DOWNLEFT, 29206, isVeteran},
                  {EQUIP_RUNE_UPLEFT, 29308, isVeteran},
                  {heroJob > 0 ? EQUIP_HERO_WING : EQUIP_WING, 2030, feature.dwWingId > 0}};

    std::vector<stItemRecord> worn;
    for (const auto& piece : pieces) {
        if (!piece.isWorn) continue;
        const bool isHeros = heroJob > 0 && isBasePosition(piece.position);
        // A hero's base positions lie in a block of their own for each job. Job 1 starts at
        // EQUIP_HERO_START, job 2 one MAX_BASE_EQUIP_COUNT later. Positions outside the base
        // range, such as the hero's wing, stay as they are in the table.
        const int position = piece.position + (isHeros ? EQUIP_HERO_START + (heroJob - 1) * MAX_BASE_EQUIP_COUNT : 0);
        // The ids count from 1 in the order of the list, so they differ within one reply but name
        // no stored item.
        stItem item{.i64ItemID = {worn.size() + 1},
                    .dwBaseID = piece.baseId,
                    .location = {TYPE_EQUIP, 0, u8(position)},
                    .dwLevel = isWing(position) ? 1 : 0,
                    .dwCount = 1};
        // Must come before record(), because the list keeps the record and not the item.
        items::server::fillRune(item);
        worn.push_back(item.record());
    }
    return worn;
}

// Returns null if nobody has this name. Otherwise the result points into the inhabitant's own
// looks and is no copy, so it should be used at once and not stored.
const PlayerIntoViewDecoder* playerNamed(Realm& realm, const std::string& name) {
    for (const Inhabitant& each : realm.world.inhabitants()) {
        const auto* looks = std::get_if<PlayerIntoViewDecoder>(&each.looks);
        if (looks && looks->szShowName == name) return looks;
    }
    return nullptr;
}

void tellEquipment(Visitor& visitor, const GetOtherPlayerInfoEncoder& asked) {
    const PlayerIntoViewDecoder* looks = playerNamed(visitor.realm, asked.szName);
    // The client's flag goes back in the failure too, just as in a full reply.
    if (!looks) return visitor.send(GetOtherPlayerInfoDecoder{.btErrorCode = 1, .clientFlag = asked.clientFlag});

    const stCretFeature& feature = looks->feature.common;
    GetOtherPlayerInfoDecoder reply{.btType = asked.btType,
                                    .dwLevel = looks->lvl,
                                    .btSex = feature.Feature.sex,
                                    .btJob = feature.Feature.job,
                                    .szName = asked.szName,
                                    .szTitle = toText(feature.nTitleId),
                                    .clientFlag = asked.clientFlag};
    if (const auto* guild = visitor.realm.state<guild::server::Guilds>().ofMember(asked.szName)) reply.szClanName = guild->name;
    // Null for a simulated player, who has looks in the world but no role.
    SampleRole* role = visitor.realm.find(asked.szName);
    // Both conditions matter: a request about a hero gets invented equipment even if the player
    // himself has a role, with the requested type serving as the hero's job.
    if (role && asked.btType == GetOtherPlayerInfoEncoder::REQUEST_TYPE_ROLE) {
        for (const items::stItem& item : role->state<Belongings>().all)
            if (item.location.btLocation == items::TYPE_EQUIP) reply.items.push_back(item.record());
    } else {
        reply.items = madeUpEquipment(*looks, asked.btType);
    }
    visitor.send(reply);
}

// The looks that the player chose in the wardrobe, in place of his equipment's; 0: none.
struct Fashion {
    // The dress starts with the one in the role's given info, if there is any; the weapon starts
    // with none.
    explicit Fashion(const SampleRole& role) : dress(role.given ? int(role.info.Feature.dress) : 0) {}

    int dress, weapon = 0;
};

void showFashion(Visitor& visitor) {
    const Fashion& fashion = visitor.role.state<Fashion>();
    const auto lookAt = [&](int position, int chosen) {
        const items::stItem* worn = visitor.role.state<Belongings>().at(items::TYPE_EQUIP, position);
        // A chosen look wins over the item. With nothing chosen, the worn item's looks count, and
        // with an empty position the result is 0.
        return u32(chosen != 0 || !worn ? chosen : worn->row().looks);
    };
    visitor.changeLook([&](PlayerIntoViewDecoder& looks) {
        looks.feature.common.Feature.dress = lookAt(items::EQUIP_CLOTHES, fashion.dress);
        looks.feature.common.Feature.weapon = lookAt(items::EQUIP_WEAPONS, fashion.weapon);
    });
}

// The arguments are the kind, the look's number and whether to take it off. With "1,500,1" the
// dress becomes 0 if it is still 500; if it is 501 by now, it stays.
void wearOrTakeOff(Visitor& visitor, const Fields<','>& arguments) {
    // The numbers are those that the request sends, so the order of the names must not change.
    enum Kind { dress = 1, weapon, title, wing };
    const int named = arguments.number(1);
    const bool takesOff = arguments.number(2) != 0;
    // A request to take off a look may arrive late. It must not remove a newer look.
    const auto change = [&](auto& look) {
        if (!takesOff) look = named;
        else if (int(look) == named) look = 0;
    };
    Fashion& fashion = visitor.role.state<Fashion>();
    switch (arguments.number(0)) {
    case dress: change(fashion.dress); return showFashion(visitor);
    case weapon: change(fashion.weapon); return showFashion(visitor);
    case title: return visitor.changeLook([&](PlayerIntoViewDecoder& looks) { change(looks.feature.common.nTitleId); });
    case wing: return visitor.changeLook([&](PlayerIntoViewDecoder& looks) { change(looks.feature.common.dwWingId); });
    default: break;
    }
}

}

void installInspection(Realm& realm) {
    realm.on(tellEquipment);
    // The word takes a name and a type and uses the same path as the client's request.
    realm.answers.addWord("showEquipment", 2, [](Visitor& visitor, const Fields<' '>& arguments) {
        tellEquipment(visitor, {.btType = i8(arguments.number(1)), .szName = std::string{arguments[0]}});
        return true;
    });
}

void installWardrobe(Realm& realm) {
    realm.answers.onRequest("dressWearAndTakeoff", wearOrTakeOff);
    // Without a chosen dress or weapon there is nothing to put on top of the equipment, so the
    // looks are left alone.
    realm.listen(realm.state<items::server::Hooks>().wornChanged, [](Visitor& visitor) {
        const Fashion& fashion = visitor.role.state<Fashion>();
        if (fashion.dress != 0 || fashion.weapon != 0) showFashion(visitor);
    });
}

}
