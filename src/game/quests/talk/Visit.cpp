/*
 * Decides what a visit to an NPC leads to: a dialog, a request, a function, a notice or the talk
 * itself. whereVisitLeads tries the table of special NPCs first and falls back to usualVisit,
 * which weighs the talk, the player's limits and the NPC's function row. The result is only a
 * description; nothing is opened or sent here.
 */
#include "game/quests/talk/Visit.h"

#include "engine/config/creatureRows.h"
#include "game/quests/kinds.h"

namespace quests {

namespace {

using TalkDialog = Visit::TalkDialog;
using NpcFunction = Visit::Function;

bool hasCompleted(const Caller& caller, int quest) { return caller.mainQuest == quest && caller.mainStatus == QUESTCOMPLETED; }

// NPCs that do something instead of talking.
struct SpecialNpc {
    int id;
    Visit visit;
    bool (*applies)(const Caller&) = [](const Caller&) { return true; };
};
// An entry counts only while its condition holds; otherwise the NPC is treated like any other. For
// example, 313 opens the warehouse page until main quest 735 stands at completed, and then its
// talk is handled as usual.
const SpecialNpc specialNpcs[] = {
    {165, {.talk = TalkDialog::hidden}, [](const Caller& c) { return c.level >= 75; }},
    {166, {.dialog = "EquipDialog"}, [](const Caller& c) { return c.mainQuest != 787 && c.mainStatus == QUESTCOMPLETED; }},
    {300, {.dialog = "CLFB"}, [](const Caller& c) { return c.mainQuest != 719; }},
    {302, {.function = NpcFunction::demonSlaying, .request = "chuMoVisitNpc"}},
    {305, {}, [](const Caller& c) { return c.mainQuest == 813; }},
    {309, {.request = "DVG_clientopen"}, [](const Caller& c) { return !hasCompleted(c, 736); }},
    {312, {.request = "Openplane_jy"}},
    {313, {.dialog = "bag", .page = "warehouse"}, [](const Caller& c) { return !hasCompleted(c, 735); }},
    {314, {.dialog = "bag", .page = "shop"}},
    {316,
     {.dialog = "ShenWeiMoYu"},
     [](const Caller& c) {
         return !isOneOf(c.mainQuest, {721, 725});
     }},
    {318,
     {.dialog = "JiQingBiguan"},
     [](const Caller& c) {
         return !isOneOf(c.mainQuest, {720, 721});
     }},
    {319, {.request = "JLSD_OpenNpc"}},
    {320, {.dialog = "JinZhuFuben"}},
    {321, {.request = "Pd_baifangNpc"}},
};
constexpr int prestigeNpc = 164, rebirthsForPrestige = 4;
constexpr int worshipNpc = 322; // a visit opens its dialog and also shows its talk

bool meetsLimits(const Caller& caller, const stTaskNpcTalk& row) {
    return caller.level >= row.limitelvl && caller.rebirths >= row.limiteZSlvl &&
           (caller.mainQuest == 0 || caller.mainQuest >= row.limitetaskid);
}

NpcFunction functionNamed(std::string_view Uiname) {
    // Only the part before the first "_" counts, so "bag_1" and "bag" both give the warehouse.
    // Without a "_" the whole name is compared.
    const std::string_view word = Uiname.substr(0, Uiname.find('_'));
    if (word == "transform") return NpcFunction::teleporter;
    if (word == "random") return NpcFunction::loopQuest;
    return word == "bag" ? NpcFunction::warehouse : NpcFunction::unknown;
}

Visit usualVisit(const Talk& talk, const Caller& caller, const stTaskNpcTalk* function) {
    // Must come first, or an NPC with a function could never start or finish a quest through its
    // talk.
    if (talk.startsOrFinishesQuest) return {.talk = TalkDialog::shown};

    Visit visit{.talk = TalkDialog::refilled};
    // The first matching branch wins. A function row whose limits aren't met falls through to the
    // later cases, and a script talk that matches none stays refilled.
    if (function && meetsLimits(caller, *function)) visit.function = functionNamed(function->Uiname);
    else if (talk.npcId == prestigeNpc && caller.rebirths >= rebirthsForPrestige) visit.request = "prestigeQuestPanel";
    else if (talk.npcId == prestigeNpc) visit.notice = "等级不足4转，请提升等级";
    else if (!talk.isScriptTalk) visit.talk = TalkDialog::shown;
    return visit;
}

}

Visit whereVisitLeads(const Talk& talk, const Caller& caller, const stTaskNpcTalk* function) {
    // A match returns at once, so the talk is ignored even if it would start or finish a quest.
    for (const SpecialNpc& npc : specialNpcs)
        if (npc.id == talk.npcId && npc.applies(caller)) return npc.visit;

    Visit visit = usualVisit(talk, caller, function);
    if (talk.npcId == worshipNpc) visit.dialog = "MoBaiChengZhu";
    return visit;
}

}
