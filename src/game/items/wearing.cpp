/*
 * Chooses the position for a piece of equipment, or the reason for a refusal, and sends nothing
 * itself. Pieces for the player, and hero pieces bound to a job, go to the slot that weakerSlot
 * names. A piece for any job is first tried on the current hero and then on the other heroes.
 */
#include "game/items/wearing.h"

#include "game/items/Wearer.h"
#include "game/items/numbering.h"

#include <algorithm>
#include <optional>
#include <vector>

namespace items {

namespace {

std::vector<Wearer::Slot> slotsForSubtype(const Wearer& wearer, int subtype) {
    std::vector<Wearer::Slot> slots{wearer.slot(subtype)};
    if (isLeftOfPair(subtype)) slots.push_back(wearer.slot(subtype + 1));
    return slots;
}

std::optional<int> positionOnCurrentHero(const Wearer& hero, const stItem& item) {
    const auto slots = slotsForSubtype(hero, item.row().subtype);
    const Wearer::Slot& left = slots.front();
    // For a subtype without a pair, both names refer to the same single slot.
    const Wearer::Slot& right = slots.back();
    const int score = item.getEquipScore(hero.job);
    if (!left.worn) return left.position;
    if (!right.worn) return right.position;
    // Takes the first slot that is beaten, not the weakest: with 6 on the left and 5 on the right,
    // a 9 replaces the 6.
    for (const Wearer::Slot& slot : slots)
        if (slot.isBeatenBy(score)) return slot.position;
    return std::nullopt;
}

// The first empty slot, else that of the weakest piece.
std::optional<int> positionOnOtherHeroes(int currentJob, int subtype) {
    std::optional<Wearer::Slot> weakest;
    for (const Wearer& hero : Wearers::getme().heroes()) {
        if (hero.job == currentJob) continue;
        for (const Wearer::Slot& slot : slotsForSubtype(hero, subtype)) {
            if (!slot.worn) return slot.position;
            // Scores depend on the job, so the weakest piece so far is rated anew for this hero.
            // On a tie, the earlier slot stays.
            if (!weakest || slot.score < weakest->worn->getEquipScore(hero.job)) weakest = slot;
        }
    }
    return weakest ? std::optional(weakest->position) : std::nullopt;
}

}

WearChoice wearOnPlayer(const stItem& item) {
    using enum WearChoice::Refusal;
    const stItemBase& row = item.row();
    const Wearer player = Wearer::player();
    if (row.job != 0 && row.job != player.job) return {.refusal = job};
    if (row.sex != 0 && row.sex != player.sex) return {.refusal = sex};
    if (row.wearlvl > player.level) return {.refusal = level};
    return {.position = player.weakerSlot(row.subtype).position};
}

WearChoice wearOnHero(const stItem& item) {
    using enum WearChoice::Refusal;
    const stItemBase& row = item.row();
    const int currentJob = currentHeroJob();
    const bool isForOneJob = row.job != 0;
    if (currentJob <= 0) return {.refusal = noHero};
    if (isForOneJob && !Wearers::getme().hasOpenHero(row.job)) return {.refusal = heroNotOpen};

    const Wearer hero = Wearer::hero(isForOneJob ? row.job : currentJob);
    if (row.rebirthlvl > hero.rebirths) return {.refusal = rebirths};
    if (row.wearlvl > hero.level) return {.refusal = level};
    if (isForOneJob) return {.position = hero.weakerSlot(row.subtype, Wearer::OnTie::right).position};

    auto found = positionOnCurrentHero(hero, item);
    if (!found) found = positionOnOtherHeroes(currentJob, row.subtype);
    // If no slot was found, the piece still goes to the first slot of its subtype on the current
    // hero, and this time with the sound.
    return {.position = found.value_or(hero.slot(row.subtype).position), .isSilent = found.has_value()};
}

}
