/*
 * Turns the server's spell records into effects on the map and keeps them until they finish. A
 * launched spell passes through `expand`, which may start further spells around a cell, while a
 * link or a ground effect is created directly. They meet in `start`, which puts the picture on a
 * layer and the effect into `all`. From then on `UpdateMagic` advances the effects whenever
 * `effectsDue` is emitted, and erases those that have reached `TYPE_FINISH`.
 */
#include "game/combat/spells/MagicManager.h"

#include "engine/runtime/Random.h"
#include "engine/runtime/log.h"
#include "game/combat/spells/EarthQuake.h"
#include "game/combat/spells/records.h"
#include "game/creatures/CreatureManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/creatures/MsgProc_Cret.h"
#include "game/map/MapView.h"
#include "game/settings/UserSettings.h"

namespace combat {

namespace {

constexpr int linkMagic = 9999;
constexpr int startedByBurst = -1; // the `groundId` of ground effects that a burst has started
constexpr float launchAbove = 60, groundAlpha = 0.8f;
constexpr Milliseconds repeatWindow = 200ms, longestLoop = 50s;

// Keeps cells from the server or the tables small enough to calculate with: the sum of two bounded
// coordinates is at most 131070.
MapCell boundedCell(int x, int y) { return {std::clamp(x, -0xFFFF, 0xFFFF), std::clamp(y, -0xFFFF, 0xFFFF)}; }
// A single zero is enough to make a cell count as missing, so (0, 5) names none.
bool namesACell(MapCell cell) { return cell.x != 0 && cell.y != 0; }

void logIfUnknownSpell(int magic) {
    if (magic != 0 && !MagicInfo::getme().lists(magic))
        logOnce("combat", "spell " + toText(magic), "has no row in magicinfo.xml");
}

void onSpellLaunched(const AvatorSpellDecoder& m) {
    logIfUnknownSpell(m.nMagicId);
    const BaseCreature* origin = CreatureManager::getme().Get(m.origin());
    // A caster that can't be found, or an invalid direction, drops the spell. `btDir` is only
    // checked: the launch takes the direction of the creature itself.
    if (!origin || (!isDirection(m.btDir) && m.btDir != AvatorSpellDecoder::keepsDirection)) return;
    if (origin->isMainPlayer() && skillIds::isCoAttackSkill(m.nMagicId) && !settinginfo().blockEarthQuake)
        EarthQuake::getme().start();

    // A time of 50 s or more is replaced by 0, so 49 s is kept and 50 s isn't.
    const Milliseconds loopsFor{m.dwActionTick};
    const Launch launch{.magic = m.nMagicId,
                        .source = origin->id(),
                        .target = m.dwTargetId,
                        .targetCell = boundedCell(m.nX, m.nY),
                        .start = origin->drawPoint(),
                        .direction = origin->dir(),
                        .loopsFor = loopsFor < longestLoop ? loopsFor : 0ms};
    // The link skips `expand`, and with it the check for repeats and the burst.
    if (m.nMagicId == linkMagic) MagicManager::getme().CreateLockMagic(launch);
    else MagicManager::getme().CreateMagic(launch);
}

void onGroundMagic(const MapMagicEventAdd& m) {
    constexpr int lastsByCell = 1, alias = 304, aliased = 303;
    // Magic 304 is shown with the row and pictures of 303.
    const int magic = m.dwId == alias ? aliased : m.dwId;
    logIfUnknownSpell(magic);
    const MapCell cell{m.wX, m.wY};
    // This magic is identified by its cell, not by the server's id: cell (12, 34) gives 12034.
    // Another one on the same cell thus replaces the first, and each lasts 10 s whatever `dwTime`
    // says.
    if (magic == lastsByCell) MagicManager::getme().CreateGroundMagic(magic, cell, 10s, cell.x * 1000 + cell.y);
    else MagicManager::getme().CreateGroundMagic(magic, cell, std::chrono::seconds{m.dwTime}, m.dwTmpId);
}

void onGroundMagicEnd(const MapMagicEventDel& m) { MagicManager::getme().endGroundMagic(m.dwTmpId); }

}

void MagicManager::listenToServer() {
    MsgProc_Cret& messages = MsgProc_Cret::getme();
    messages.onItsMap(onSpellLaunched);
    messages.onItsMap(onGroundMagic);
    messages.onItsMap(onGroundMagicEnd);
}

MagicManager::MagicManager() {
    scope.listen(CreatureManager::getme().effectsDue, [this](Milliseconds now) { UpdateMagic(now); });
    scope.listen(MapLoader::getme().sameMapAgain, [this](const auto&) { all.clear(); }); // the server sends them again
}

// Other players' and common monsters' magic of the same kind shows only once within `repeatWindow`.
bool MagicManager::isRepeat(const Launch& launch) {
    const Milliseconds now = Clock::getme().now();
    // The first launch of a magic stores its time here and can't be a repeat.
    const auto [last, isFirst] = lastStarted.try_emplace(launch.magic, now);
    const BaseCreature* caster = CreatureManager::getme().Get(launch.source);
    // A dropped launch doesn't move `lastStarted`, so a steady stream isn't silenced for good: of
    // launches at 0, 150 and 300 ms the second is dropped and the third is shown. The player's own
    // spells and those of bosses always pass, but they do restart the window.
    if (!isFirst && now - last->second <= repeatWindow && caster && !caster->isMainPlayer() && !caster->isBoss()) return true;
    last->second = now;
    return false;
}

// `expanding` lists the magics that have led to this one, and prevents an endless recursion.
void MagicManager::expand(Launch launch, std::vector<int> expanding) {
    // `isRepeat` also records the time, so it must be called just once for a launch.
    if (launch.magic == 0 || isRepeat(launch)) return;
    CreatureManager& creatures = CreatureManager::getme();
    const BaseCreature* target = launch.target == 0 ? nullptr : creatures.Get(launch.target);
    const BaseCreature* caster = creatures.Get(launch.source);
    // The server's cell may be out of date, so a target that is found replaces it with its own.
    if (target && namesACell(target->newCell())) launch.targetCell = target->newCell();

    const stMagicBombInfo& burst = MagicInfo::getme().bomb(launch.magic);
    // `expanding` is passed by value, so each branch knows only its own ancestors. If A bursts
    // into B and B into A, the inner A doesn't burst again, though its own flight may still start.
    if (burst.isClonepcells && std::ranges::count(expanding, launch.magic) == 0) {
        expanding.push_back(launch.magic);
        const MapCell middle = burst.islocalstart && caster ? caster->cell() : launch.targetCell;
        // `#` separates the offsets and `*` their x and y. Without a target creature, `1*0#-1*0`
        // around cell (10, 10) gives launches at (11, 10) and (9, 10).
        for (const std::string_view offset : splitText(burst.locals, '#')) {
            const Fields<'*'> way{offset};
            Launch further = launch;
            further.magic = burst.cellsid;
            further.targetCell = middle + boundedCell(way.number(0), way.number(1));
            further.delay = Milliseconds{int(Random::getme().share() * float(burst.randomDelay))};
            further.loopsFor = 0ms;
            expand(further, expanding);
        }
    }

    // If the caster has gone, the start point that came with the launch remains.
    if (caster) launch.start = caster->drawPoint() - Point{0, launchAbove};
    const Point targetPoint = namesACell(launch.targetCell) ? centreOfCell(launch.targetCell) : Point{};
    start(std::make_unique<stMagicInfo>(launch, targetPoint, pictures), stMagicInfo::TYPE_FLY, MapView::getme().spellsAbove);
}

void MagicManager::CreateLockMagic(const Launch& launch) {
    CreatureManager::getme().Get(launch.target); // creates the target if it has just come into sight
    start(std::make_unique<stMagicInfo>(launch, centreOfCell(launch.targetCell), pictures), stMagicInfo::TYPE_LOCK,
          MapView::getme().spellsAbove);
}

void MagicManager::CreateGroundMagic(int magic, MapCell cell, Milliseconds lifetime, int groundId) {
    // Searches from the newest effect back. The old one is only set to finish, not erased, because
    // `UpdateMagic` may be walking through `all`. With lifetime 0 nothing is replaced, since the
    // effects started by bursts share one id and must not end each other.
    const auto twin = std::ranges::find(all.rbegin(), all.rend(), groundId, [](const auto& effect) { return effect->groundId; });
    if (lifetime > 0ms && twin != all.rend()) (*twin)->enter(stMagicInfo::TYPE_FINISH);

    const stMagicGroundInfo& row = MagicInfo::getme().ground(magic);
    auto effect = std::make_unique<stMagicInfo>(Launch{.magic = magic, .targetCell = cell}, centreOfCell(cell), pictures);
    effect->groundId = groundId;
    // Without a lifetime the pictures run once: 8 frames with an interval of 100 last 800 ms. The
    // product is taken in 64 bits so that large table values don't overflow.
    effect->lifetime = lifetime > 0ms ? lifetime : Milliseconds{i64{row.frame} * row.interval};
    effect->image.setAlpha(groundAlpha);
    start(std::move(effect), stMagicInfo::TYPE_GROUND_START, MapView::getme().g_GroundMagicSprite);
}

void MagicManager::endGroundMagic(int groundId) {
    // An id that no effect has is ignored.
    const auto effect = std::ranges::find(all, groundId, [](const auto& each) { return each->groundId; });
    if (effect != all.end()) (*effect)->enter(stMagicInfo::TYPE_GROUND_OUT);
}

void MagicManager::start(std::unique_ptr<stMagicInfo> effect, stMagicInfo::Stage first, Container& layer) {
    effect->enter(first);
    // The first update comes before the picture is added, so an effect that finishes at once never
    // reaches the layer or `all`.
    effect->Update(Clock::getme().now());
    if (effect->stage() == stMagicInfo::TYPE_FINISH) return;
    // Must come before the move, which leaves `effect` null.
    layer.addChild(effect->image);
    all.push_back(std::move(effect));
}

void MagicManager::UpdateMagic(Milliseconds now) {
    for (std::size_t i = 0; i < all.size(); ++i) { // by index, since a burst may add a ground effect
        // The reference survives growth of `all`, because the vector holds pointers and the
        // effects themselves don't move.
        stMagicInfo& effect = *all[i];
        effect.Update(now);
        if (effect.takeGroundWish()) CreateGroundMagic(effect.launch.magic, effect.launch.targetCell, 0ms, startedByBurst);
    }
    // Erasing has to wait until the loop is over, or the indexes would shift.
    std::erase_if(all, [](const auto& effect) { return effect->stage() == stMagicInfo::TYPE_FINISH; });

    // The fire rain moves to the layer below the creatures when no other effect is on that layer.
    Container& ground = MapView::getme().g_GroundMagicSprite;
    // Tested once before the loop, so several fire rains move together. Afterwards their own
    // pictures keep the layer filled, and this returns early.
    if (!ground.children().empty()) return;
    for (const auto& effect : all)
        if (effect->launch.magic == skillIds::SKILL_FIRERAIN) ground.addChild(effect->image);
}

}
