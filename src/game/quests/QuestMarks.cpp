#include "game/quests/QuestMarks.h"

#include "engine/config/mydb_gamecfg.h"
#include "engine/runtime/text.h"
#include "game/map/MapLoader.h"
#include "game/map/gamemap.h"
#include "game/quests/Quests.h"

namespace quests {

namespace {

constexpr Milliseconds markInterval = 400ms;

struct MarkStarter : Scope, One<MarkStarter, Lifetime::run> {};

QuestMarks::Kind markDueOver(const BaseCreature& npc) {
    using enum QuestMarks::Kind;
    constexpr int lastBranchQuest = 1004;
    const Quests& quests = Quests::getme();
    if (npc.cretTypeId() == branchQuestNpc) {
        const bool allAreDone = quests.BranchquestID() == lastBranchQuest && quests.BranchquestStatus() == QUESTFINISH;
        return quests.BranchquestID() > 0 && !allAreDone ? complete : none;
    }
    const stNpcGen* end = mydb_gamecfg::getme().npc.find(quests.m_nMainEndNpcID());
    if (!end || end->mapid != gamemap::getme().m_nMapID || npc.cell() != MapCell{end->mapx, end->mapy}) return none;
    if (quests.MainquestStatus() == QUESTCOMPLETED) return complete;
    return isOneOf(quests.MainquestStatus(), {QUESTNEW, QUESTDOING}) ? start : none;
}

std::vector<TextureRef> picturesOfMark(QuestMarks::Kind kind) {
    constexpr int count = 8;
    std::vector<TextureRef> pictures;
    for (int n = 1; n <= count; ++n)
        pictures.push_back(headPicture(formatText("npc_%s_%d_1", kind == QuestMarks::Kind::start ? "start" : "complete", n)));
    return pictures;
}

}

void QuestMarks::install() {
    MarkStarter::getme().listen(MapLoader::getme().drawn, [] { getme(); });
}

QuestMarks::QuestMarks() {
    scope.every(markInterval, [this] { follow(); });
}

// The two heights are those of the picture's upper edge, but `setPosition` places its middle.
QuestMarks::Mark::Mark(Kind kind, const BaseCreature& npc) : kind(kind), pictures(picturesOfMark(kind), markInterval) {
    constexpr float overHeadIcon = 210, overName = 175;
    const bool hasHeadIcon = bool(headPicture("npc" + toText(npc.cretTypeId()) + "_1"));
    const float halfHeight = pictures.shown() ? pictures.shown()->height() / 2 : 0;
    pictures.setPosition(0, halfHeight - (hasHeadIcon ? overHeadIcon : overName));
}

QuestMarks::Kind QuestMarks::shownOver(CreatureId npc) const {
    const auto found = marks.find(npc);
    return found != marks.end() && found->second.pictures.parent() ? found->second.kind : Kind::none;
}

void QuestMarks::follow() {
    WorldScene* scene = WorldScene::live();
    if (!scene) return;
    const CreatureManager& creatures = CreatureManager::getme();
    std::erase_if(marks, [&](const auto& entry) {
        const BaseCreature* npc = creatures.find(entry.first);
        return !npc || markDueOver(*npc) != entry.second.kind;
    });
    for (const BaseCreature* creature : creatures.NowProcessCreature()) {
        const Kind due = creature->isNPC() ? markDueOver(*creature) : Kind::none;
        if (due == Kind::none) continue;
        Mark& mark = marks.try_emplace(creature->id(), due, *creature).first->second;
        if (!mark.pictures.parent()) scene->attachTo(creature->id(), mark.pictures);
    }
}

}
