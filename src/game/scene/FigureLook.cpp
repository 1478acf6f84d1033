/*
 * Gives out the pictures of a figure clip by clip and shares one FigureLook among those who ask
 * for the same kind and id. `clip` is meant to be polled: the first call for a slot requests the
 * atlas, and once that has arrived the pictures are sorted by number and kept. The registry holds
 * weak references, so a look ends with its last user and the next `of` makes a new one.
 */
#include "game/scene/FigureLook.h"

#include "engine/display/AssetManager.h"
#include "engine/runtime/SystemUtil.h"
#include "engine/runtime/text.h"

#include <map>

namespace {

// Indexed by `Action`, so both must keep the same order.
constexpr std::string_view imagedefine[FigureLook::actions] = {"stand_",         "walk_",          "run_",    "attack_", "skill_",
                                                               "fight_qingkan_", "magic_shangju_", "beaten_", "die_",    "hold_"};
struct PackName {
    std::string_view folder, prefix;
};
// Indexed by `Kind`. A weapon with id 3 is looked up as "weapon/man_weapon_3.vmpk".
constexpr PackName packNames[] = {
    {"human/", "hum_"}, {"weapon/", "man_weapon_"}, {"wing/", "man_wing_"}, {"monster/", "mon_"}, {"npc/", "npc_"}};

struct LooksInUse : One<LooksInUse, Lifetime::map> {
    std::map<std::pair<FigureLook::Kind, int>, std::weak_ptr<FigureLook>> looks;
};

}

std::shared_ptr<FigureLook> FigureLook::of(Kind kind, int id) {
    std::weak_ptr<FigureLook>& known = LooksInUse::getme().looks[{kind, id}];
    auto look = known.lock();
    if (!look) known = look = std::make_shared<FigureLook>(kind, id);
    return look;
}

const FigureLook::Clip* FigureLook::clip(Action action, int drawnDirection) {
    Slot& slot = slots[action][std::size_t(drawnDirection)];
    if (slot.pictures) return &*slot.pictures;
    if (slot.atlas && !slot.atlas.arrived()) return nullptr;

    const std::string motion = std::string{imagedefine[action]} + toText(drawnDirection);
    if (!slot.atlas) {
        const std::string pack = std::string{packNames[kind].prefix} + toText(id);
        const std::string path = SystemUtil::platformAsset(std::string{packNames[kind].folder} + pack + ".vmpk");
        // An NPC's atlas is named by its id alone, the others' by pack and motion. Dress 100
        // standing in direction 4 asks for "hum_100_stand_4".
        slot.atlas = AssetManager::getme().loadTextureFromVmpk(path, kind == npc ? toText(id) : pack + '_' + motion);
    }
    // Checked again because the atlas may be there at once. An empty list is stored too, so the
    // names are searched once per slot.
    return slot.atlas.arrived() ? &slot.pictures.emplace(numberedPictures(slot.atlas, motion)) : nullptr;
}

std::vector<TextureRef> numberedPictures(const AtlasHandle& atlas, std::string_view prefix) {
    constexpr int most = 999;
    std::vector<TextureRef> pictures;
    if (!atlas.loaded()) return pictures;
    for (const auto& [name, unused] : atlas.pictures()->all()) {
        // What follows the prefix may have leading zeros: "stand_40001" with the prefix "stand_4"
        // leaves "0001", which is picture 1.
        const int number = name.starts_with(prefix) ? leadingInt(std::string_view{name}.substr(prefix.size())) : 0;
        if (number < 1 || number > most) continue;
        // The names need not come in order. If 3 comes before 1, the list has three places from
        // then on and 1 doesn't shorten it.
        pictures.resize(std::max(pictures.size(), std::size_t(number)));
        pictures[std::size_t(number - 1)] = atlas.texture(name);
    }
    return pictures;
}
