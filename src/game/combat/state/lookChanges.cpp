/*
 * Applies messages that carry only the changed parts of a creature's look. A handler finds the
 * creature by its id, and applyTags copies the look last told to it, lets the tagged values
 * overwrite fields of that copy and passes the result to featureChanged once. A tag's number is
 * its position in the tables, so their order is part of the message format.
 */
#include "game/combat/state/records.h"
#include "game/combat/state/stateMessages.h"
#include "game/creatures/CreatureManager.h"
#include "game/creatures/MsgProc_Cret.h"

namespace combat {

namespace {

using Tag = void (*)(wire::Reader&, CreatureFeature&);

// `Value` is the type in the message and sets how many bytes are read; the field's own type may
// differ.
template <auto field, class Value> void readInto(wire::Reader& from, CreatureFeature& look) {
    look.*field = std::remove_reference_t<decltype(look.*field)>(from.next<Value>());
}

// The tags 1 to 6. `creatureTags` and `playerTags` both begin at 7.
constexpr Tag sharedTags[] = {
    readInto<&CreatureFeature::btCretType, i8>, readInto<&CreatureFeature::Feature, stSimpleFeature>,
    readInto<&CreatureFeature::nTitleId, u16>,  readInto<&CreatureFeature::btBattleCamp, i8>,
    readInto<&CreatureFeature::dwWingId, u16>,  readInto<&CreatureFeature::n_bo_AllFeature, u32>,
};
constexpr Tag creatureTags[] = {
    readInto<&CreatureFeature::monsterAudioId, u32>,
    [](wire::Reader& from, CreatureFeature& look) { look.bossRefreshTime = u32(std::max(from.next<i32>(), 0)); },
    readInto<&CreatureFeature::masterId, CreatureId>,
    readInto<&CreatureFeature::cretTypeId, i32>,
};
// Tag 10 stores nothing, but its byte must be consumed, or it would be read as the next tag.
constexpr Tag playerTags[] = {
    readInto<&CreatureFeature::groupId, u32>, readInto<&CreatureFeature::isGroupMaster, bool>,
    readInto<&CreatureFeature::guildId, i32>, [](wire::Reader& from, CreatureFeature&) { from.take(1); },
    readInto<&CreatureFeature::vipLvl, u32>,  readInto<&CreatureFeature::pkValueColor, u8>,
    readInto<&CreatureFeature::pkValue, i32>,
};

// For creatures, 10 becomes 10 - 6 = 4, the last of their own tags; 11 gives null.
Tag findTag(std::size_t number, std::span<const Tag> own) {
    if (number == 0) return nullptr;
    if (number <= std::size(sharedTags)) return sharedTags[number - 1];
    number -= std::size(sharedTags);
    return number <= own.size() ? own[number - 1] : nullptr;
}

enum class AtUnknownTag { stop, skipIt };

void applyTags(BaseCreature& creature, const auto& m, std::span<const Tag> own, AtUnknownTag atUnknown) {
    CreatureFeature look = creature.toldFeature();
    wire::Reader from{m.tags};
    // `dwCount` may end the list before the bytes do. It is signed, so a negative count applies
    // nothing.
    while (from.left() > 0 && std::cmp_less(m.tags.size() - from.left(), m.dwCount)) {
        const Tag tag = findTag(from.next<u8>(), own);
        if (!tag && atUnknown == AtUnknownTag::stop) break;
        // Only the number is skipped, so the next byte is read as a tag.
        if (!tag) continue;
        CreatureFeature changed = look;
        tag(from, changed);
        // A value that is cut off is dropped, while the fields read before it stay.
        if (!from.truncated()) look = changed;
    }
    creature.featureChanged(look);
}

void onCreatureChanged(const AvaterIconDecoder& m) {
    if (BaseCreature* creature = CreatureManager::getme().Get(m.dwTmpId))
        applyTags(*creature, m, creatureTags, AtUnknownTag::stop);
}

void onPlayerChanged(const PlayerIconDecoder& m) {
    if (auto* player = dynamic_cast<Player*>(CreatureManager::getme().Get(m.dwTmpId)))
        applyTags(*player, m, playerTags, AtUnknownTag::skipIt);
}

}

void listenToLookChanges() {
    MsgProc_Cret::getme().onItsMap(onCreatureChanged);
    MsgProc_Cret::getme().onItsMap(onPlayerChanged);
}

}
