#include "game/items/Wearer.h"

#include "engine/config/BdfManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/items/ItemStore.h"

namespace items {

using namespace enumCreature;

Wearer Wearer::player() {
    const MainPlayer* player = MainPlayer::live();
    if (!player) return {};
    return {.job = player->nJob(), .sex = player->sex(), .level = player->level(), .rebirths = player->m_nRLevel};
}

Wearer Wearer::hero(int job) {
    const MainPlayer* player = MainPlayer::live();
    return {.job = job,
            .sex = job == JOB_TAOIST ? SEX_MALE : SEX_FEMALE,
            .level = player ? player->currentHeroLvl.get() : 0,
            .rebirths = player ? player->currentHeroRLvl.get() : 0,
            .firstPosition = EQUIP_HERO_START + (job - 1) * MAX_BASE_EQUIP_COUNT};
}

bool Wearer::suits(const stItemBase& row) const { return (row.sex == 0 || row.sex == sex) && (row.job == 0 || row.job == job); }

bool Wearer::reaches(const stItemBase& row) const { return row.rebirthlvl <= rebirths && row.wearlvl <= level; }

Wearer::Slot Wearer::slot(int subtype) const {
    const int position = firstPosition + subtype;
    const stItem* worn = ItemStore::getme().wornSoon(position);
    return {position, worn, worn ? worn->getEquipScore(job) : 0};
}

Wearer::Slot Wearer::weakerSlot(int subtype, OnTie tie) const {
    const Slot left = slot(subtype);
    if (!isLeftOfPair(subtype) || !left.worn) return left;
    const Slot right = slot(subtype + 1);
    if (right.worn && right.score == left.score) return tie == OnTie::left ? left : right;
    return right.isBeatenBy(left.score) ? right : left;
}

bool Wearer::wouldGain(const stItem& item) const { return weakerSlot(item.row().subtype).isBeatenBy(item.getEquipScore(job)); }

void Wearers::setOpenHero(int job, bool open) {
    if (job < 1 || job > std::ssize(openHeroes)) return;
    if (std::exchange(openHeroes[std::size_t(job - 1)], open) != open) heroesChanged();
}

std::vector<Wearer> Wearers::heroes() const {
    std::vector<Wearer> open;
    for (const int job : {JOB_WARRIOR, JOB_WIZZARD, JOB_TAOIST})
        if (hasOpenHero(job)) open.push_back(Wearer::hero(job));
    return open;
}

Gainers whoWouldGain(const stItem& item) {
    const stItemBase& row = item.row();
    if (!isEquip(row)) return {};
    const Wearer player = Wearer::player();
    if (isRune(row)) return {.player = player.wouldGain(item)};
    if (!isBaseEquip(row) && !isChens(row)) return {};

    const auto gains = [&](const Wearer& wearer) { return wearer.suits(row) && wearer.wouldGain(item); };
    const bool isForHeroes = isBaseEquip(row, true) && currentHeroJob() > 0 && (row.rebirthlvl > 0 || isOpenHeroEquip());
    return {.player = gains(player), .hero = isForHeroes && std::ranges::any_of(Wearers::getme().heroes(), gains)};
}

int currentHeroJob() {
    const MainPlayer* player = MainPlayer::live();
    return player ? player->currentHeroJob.get() : 0;
}

bool isOpenHeroEquip() {
    const int rebirthsNeeded = textNumber("heroMsg", 9);
    return Wearer::hero(JOB_WARRIOR).rebirths >= rebirthsNeeded;
}

}
