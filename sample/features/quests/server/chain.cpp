#include "features/quests/server/chain.h"

#include "engine/config/mydb_gamecfg.h"
#include "features/combat/server/Arena.h"
#include "features/combat/server/Fighter.h"
#include "features/items/server/Belongings.h"
#include "features/items/server/Ground.h"
#include "features/quests/server/talk.h"
#include "game/combat/state/records.h"

namespace quests::server {

namespace {

constexpr int mayor = 1, scout = 3, herald = 4, meritEnvoy = 5, eliteEnvoy = 312;
constexpr int town = 1001, field = 1002, cave = 1003;
constexpr int wolf = 1, golem = 2;
constexpr int experience = 20001, gold = 20015, boundGold = 20000, jade = 398, potion = 101, strongPotion = 102, manaPotion = 103,
              teleportStone = 617, ore = 200, bossScroll = 8101, coupons = 20003;
constexpr int ring = 2005, boots = 2013, wolfFang = 7101;

// The main quests in their order, then the loop quest and the elite quest.
// clang-format off
const SampleQuest table[]{
    {1, MAINQUEST_ID, "[主]初到青石镇", mayor, {},
     "少侠来得正好！镇长正为狼患发愁，点左边的任务就能去见他。",
     "狼群堵住了落霞原的商路。带上这些，去助那里的斥候一臂之力吧。",
     {{experience, 600}, {potion, 20}, {manaPotion, 20}}},
    {2, MAINQUEST_ID, "[主]清剿狼群", scout, {.count = 5, .monster = wolf, .place = {field, {14, 35}}},
     "狼群就在营地北边，先除掉五只再说。",
     "好身手！这些狼是从幽影洞里逃出来的，洞中必有古怪。",
     {{experience, 6000}, {boots, 1}, {gold, 2000}}},
    {3, MAINQUEST_ID, "[主]洞中狼牙", scout, {.count = 3, .monster = wolf, .drop = wolfFang, .place = {cave, {13, 13}}},
     "去幽影洞取三枚狼牙回来，我要验一验。",
     "牙上沾着石粉……是石魔醒了！这道镇魔符能制住它，除掉它，再回去禀告镇长。",
     {{experience, 30000}, {ring, 1}, {strongPotion, 30}, {ore, 20}}},
    {4, MAINQUEST_ID, "[主]石魔之患", mayor, {.count = 1, .monster = golem, .place = {cave, {30, 12}}},
     "石魔一日不除，镇上一日不宁。",
     "石魔已除，商路又通了，少侠的恩情青石镇永远记得！今后若想历练，功勋使者那里每天都有功勋任务，其余的活动都列在“日常”里。",
     {{experience, 40000}, {gold, 20000}, {teleportStone, 10}, {bossScroll, 1}, {coupons, 100}}},
    {501, RANDOMSTARQUEST_ID, "[环]功勋任务", meritEnvoy, {.count = 3, .monster = wolf, .place = {field, {46, 27}}},
     "落霞原东边又有野狼出没，去除掉三只。", "",
     {{experience, 1000}, {gold, 400}}}, // for each star
    {601, JINGYING_ID, "[精]精英任务", eliteEnvoy, {.count = 5, .monster = wolf, .place = {cave, {27, 26}}},
     "幽影洞东边又聚起了狼群，去除掉五只。", "",
     {{experience, 12000}, {boundGold, 5000}, {jade, 1}, {teleportStone, 3}, {strongPotion, 10}}},
};
// clang-format on

const SampleQuest* mainQuestAfter(const SampleQuest& quest) { return (&quest + 1)->type == MAINQUEST_ID ? &quest + 1 : nullptr; }

std::string linkTo(std::string_view command, std::string_view words) {
    return formatText("<a href='event:%s'><font color='#8ce65a'><u>%s</u></font></a>", command, words);
}

std::string goalText(const Progress& progress, int map) {
    const mydb_gamecfg& tables = mydb_gamecfg::getme();
    const SampleQuest::Goal& goal = progress.quest->goal;
    if (progress.count >= goal.count) {
        const stNpcGen& npc = *tables.npc.find(progress.quest->endNpc);
        return (goal.count == 0 ? "拜见" : "回复") + linkTo(formatText("findnpc`%d", npc.npcid), npc.npcname);
    }
    const std::string& prey = tables.monster(goal.monster).showName;
    std::string way = formatText("findpoint`%d`%d`%d", goal.place.map, goal.place.cell.x, goal.place.cell.y);
    // When a link names monsters, the client attacks them. A main quest's link names them only on their map, where `onArrival`
    // sends it again.
    if (map == goal.place.map || progress.quest->type != MAINQUEST_ID) way += '`' + prey;
    return formatText("%s (%d/%d)", goal.drop ? "收集" + linkTo(way, "狼牙") : "击杀" + linkTo(way, prey), progress.count,
                      goal.count);
}

std::string rewardXml(const SampleQuest& quest, int times = 1) {
    std::string xml;
    for (const items::Reward& each : quest.rewards) xml += formatText("<i id='%d' co='%d'/>", each.id, each.count * times);
    return "<j>" + xml + "</j>";
}

std::string handInOption(const SampleQuest& quest) { return formatText("questfinish(%d)", quest.id); }

// The client's accept button sends nothing, so the server gives the quest without a request.
void giveMainQuest(Visitor& visitor, const SampleQuest& quest) {
    Progress& main = visitor.role.state<Journal>().main;
    main = {&quest};
    visitor.send(stQuestCreate{recordOf(visitor, main)});
}

void talkAbout(Visitor& visitor, int npc, const SampleQuest& quest, std::string_view option, std::string_view words) {
    talk(visitor, npc, "",
         formatText(R"xml(<quest><q qid="%d" ty="0" f="%s" text="%s">%s</q></quest>)xml", quest.id, option, words,
                    rewardXml(quest)));
}

bool visit(Visitor& visitor, const Fields<' '>& given) {
    const int npc = given.number(0);
    Journal& journal = visitor.role.state<Journal>();
    Progress& main = journal.main;
    if (npc == herald && !std::exchange(journal.hasBegun, true)) {
        talkAbout(visitor, npc, table[0], "queststart", table[0].task);
        giveMainQuest(visitor, table[0]);
    } else if (!main.quest || main.quest->endNpc != npc) {
        talk(visitor, npc, given.from(1));
    } else if (main.count < main.quest->goal.count) {
        talkAbout(visitor, npc, *main.quest, "exit", main.quest->task);
    } else {
        if (main.status != QUESTCOMPLETED) tell(visitor, main);
        talkAbout(visitor, npc, *main.quest, handInOption(*main.quest), main.quest->thanks);
    }
    return true;
}

void handIn(Visitor& visitor, const SelectTalkOptionEncoder& option) {
    Progress& main = visitor.role.state<Journal>().main;
    if (!main.quest || main.status != QUESTCOMPLETED || option.funcname != handInOption(*main.quest)) return;
    if (!items::server::hasRoom(visitor, main.quest->rewards)) return;
    const SampleQuest& quest = *std::exchange(main.quest, nullptr);
    const SampleQuest* next = mainQuestAfter(quest);

    // This text has no link. With a link, the client would lead a low-level player back to this NPC again and again.
    if (!next) visitor.send(stQuestDoing{.id = quest.id, .queststatus = QUESTCOMPLETED, .str = "青石镇重归安宁"});
    visitor.send(stQuestFinish{quest.id, QUESTFINISH});
    if (quest.goal.drop) items::server::take(visitor, quest.goal.drop, quest.goal.count);
    giveRewards(visitor, quest);
    if (next) giveMainQuest(visitor, *next);
}

bool isUnderWay(const Progress& progress) { return progress.quest && progress.count < progress.quest->goal.count; }

bool isUnderWayAt(const Progress& progress, int map) { return isUnderWay(progress) && progress.quest->goal.place.map == map; }

// Waits before it sends a completed quest, because the client then leads the player away from the last monster's loot.
void tellCompletion(Visitor& visitor, Progress& progress) {
    constexpr Milliseconds timeToLoot = 6s;
    const auto isDue = [&progress] {
        return progress.quest && progress.quest->goal.count > 0 && !isUnderWay(progress) && progress.status != QUESTCOMPLETED;
    };
    if (isDue())
        visitor.after(timeToLoot, [&visitor, &progress, isDue] {
            if (isDue()) tell(visitor, progress);
        });
}

void countKill(Visitor& visitor, int monster, MapPlace place) {
    Journal& journal = visitor.role.state<Journal>();
    for (Progress* progress : journal.all()) {
        if (!isUnderWayAt(*progress, place.map) || progress->quest->goal.monster != monster) continue;
        if (const int drop = progress->quest->goal.drop) {
            visitor.realm.state<items::server::Ground>().drop({.dwBaseID = drop, .dwCount = 1}, place);
        } else {
            ++progress->count;
            if (isUnderWay(*progress))
                visitor.after(0ms, [&visitor, progress] {
                    if (progress->quest) tell(visitor, *progress);
                });
            else tellCompletion(visitor, *progress);
        }
    }
}

// The combat feature's server code handles this request first, so the item is already in the bag.
void countFinds(Visitor& visitor, const AvatarPickItemEndecoder&) {
    Progress& main = visitor.role.state<Journal>().main;
    if (!isUnderWayAt(main, visitor.self.place.map) || !main.quest->goal.drop) return;
    const int found = visitor.role.state<items::server::Belongings>().count(main.quest->goal.drop);
    if (std::exchange(main.count, found) != found) tell(visitor, main);
}

// The golem is too strong for a new player, so the scout's talisman stuns and weakens it.
void useTalisman(Visitor& visitor) {
    constexpr int reach = 7, lifeLeft = 500;
    const Progress& main = visitor.role.state<Journal>().main;
    if (!isUnderWayAt(main, visitor.self.place.map) || main.quest->goal.monster != golem) return;
    auto& arena = visitor.realm.state<combat::server::Arena>();
    for (const CreatureId id : arena.monstersAround(visitor.self.place, reach)) {
        Inhabitant& monster = *visitor.realm.world.find(id);
        const auto& looks = std::get<AvaterInSightCreationDecoder>(monster.looks);
        if (looks.feature.dwCretTypeId != golem || looks.nNowHp <= lifeLeft) continue;
        arena.stun(monster, 1min);
        arena.restore(monster, lifeLeft - looks.nNowHp, 0);
        visitor.notice("镇魔符定住了石魔！");
    }
}

void tellAll(Visitor& visitor) {
    stQuestLogin list;
    for (const Progress* progress : visitor.role.state<Journal>().all())
        if (progress->quest) list.infos.push_back(recordOf(visitor, *progress));
    list.infocount = u32(list.infos.size());
    visitor.send(list);
}

struct Return {
    int map = 0; // the map on which the player's connection was lost; 0: it wasn't lost
};

// Whether the player has teleported to the monsters of another quest, or to the statue that players worship.
bool hasComeForAnother(const Visitor& visitor) {
    constexpr int statue = 7002, besideIt = 2;
    const MapPlace& place = visitor.self.place;
    const Journal& journal = visitor.role.state<Journal>();
    for (const Progress* other : {&journal.loop, &journal.elite})
        if (isUnderWay(*other) && other->quest->goal.place == place) return true;
    const stNpcGen& npc = *mydb_gamecfg::getme().npc.find(statue);
    return place.map == npc.mapid && place.cell.stepsTo({npc.mapx, npc.mapy}) <= besideIt;
}

// Sends the main quest as soon as the player is near its monsters.
void tellAtThePrey(Visitor& visitor) {
    constexpr int reach = 2;
    Progress& main = visitor.role.state<Journal>().main;
    if (!isUnderWayAt(main, visitor.self.place.map)) return;
    if (visitor.self.place.cell.stepsTo(main.quest->goal.place.cell) <= reach) return tell(visitor, main);
    visitor.after(1s, [&visitor] { tellAtThePrey(visitor); });
}

// Leads a new player to his first quest again and again, because a touch on the joystick ends the walk.
void leadToFirstQuest(Visitor& visitor) {
    if (visitor.self.place.map != town || visitor.role.state<Journal>().hasBegun) return;
    visitor.script(formatText("findnpc`%d", herald));
    // Each arrival in the town begins this repetition anew, and so the earlier one ends.
    visitor.after(30s, [&visitor, now = visitor.role.state<Journal>().ledAt = visitor.realm.now] {
        if (visitor.role.state<Journal>().ledAt == now) leadToFirstQuest(visitor);
    });
}

// Called as the player closes the welcome. His client then walks to the first quest by itself, but only once.
void endWelcome(Visitor& visitor, const Fields<','>&) {
    visitor.answer("NewPlayerBubble(301)"); // this guide to the bag pauses that walk until the guide ends
    visitor.after(30s, [&visitor] { leadToFirstQuest(visitor); });
}

// When the client receives the main quest, it follows the quest's link. So the quest is sent again when the player arrives on its
// map or in the town.
void onArrival(Visitor& visitor) {
    constexpr Milliseconds timeToShop = 10s;
    Journal& journal = visitor.role.state<Journal>();
    journal.hasVisited = false;
    for (Progress* progress : journal.all()) tellCompletion(visitor, *progress); // again, as a lost connection ends the timer
    // After a lost connection the client goes on by itself if it is on the same map.
    if (std::exchange(visitor.role.state<Return>().map, 0) == visitor.self.place.map && journal.hasBegun) return;
    const auto leadOn = [&visitor, &journal] {
        // After a visit to an NPC, the client goes on by itself.
        if (isUnderWay(journal.main) && !journal.hasVisited) tell(visitor, journal.main);
        else leadToFirstQuest(visitor);
    };
    if (isUnderWayAt(journal.main, visitor.self.place.map)) return hasComeForAnother(visitor) ? tellAtThePrey(visitor) : leadOn();
    if (visitor.role.given || visitor.self.place.map != town) return;
    if (!std::exchange(journal.isWelcomed, true)) return visitor.script("opendialog`welcomedialog`1");
    visitor.after(timeToShop, [&visitor, leadOn] {
        if (visitor.self.place.map == town) leadOn();
    });
}

}

const SampleQuest& questOf(Type type) { return *std::ranges::find(table, type, &SampleQuest::type); }

stQuestInfo recordOf(const Visitor& visitor, const Progress& progress) {
    const SampleQuest& quest = *progress.quest;
    return {.id = quest.id,
            .questtype = quest.type,
            .endnpcid = quest.endNpc,
            .questname = formatText("<font color='#ffd75e'>%s</font>", quest.name),
            .dis = quest.task,
            .targetdis = goalText(progress, visitor.self.place.map),
            .jiangli = rewardXml(quest, std::max(progress.stars, 1)),
            .star = i8(progress.stars),
            .queststatus = i8(progress.status)};
}

void tell(Visitor& visitor, Progress& progress) {
    progress.status = progress.count >= progress.quest->goal.count ? QUESTCOMPLETED : QUESTDOING;
    visitor.send(stQuestDoing{
        .id = progress.quest->id, .queststatus = i8(progress.status), .str = goalText(progress, visitor.self.place.map)});
    if (progress.quest->type == JINGYING_ID)
        visitor.role.variables["eliteRun"] = progress.status == QUESTCOMPLETED ? "jieshu" : "questUnFinish";
}

bool accept(Visitor& visitor, Progress& slot, Progress quest) {
    if (slot.quest) return false;
    slot = quest;
    visitor.send(stQuestCreate{recordOf(visitor, slot)});
    tell(visitor, slot);
    return true;
}

int end(Visitor& visitor, Progress& slot) {
    const Progress ended = std::exchange(slot, {});
    if (ended.quest) visitor.send(stQuestFinish{ended.quest->id, QUESTFINISH});
    return std::max(ended.stars, 1);
}

void giveRewards(Visitor& visitor, const SampleQuest& quest, int times) {
    for (const items::Reward& each : quest.rewards) {
        if (each.id == experience) combat::server::winExperience(visitor, each.count * times);
        else items::server::give(visitor, each.id, each.count * times);
    }
}

void installChain(Realm& realm) {
    realm.answers.addWord("visit", 2, visit);
    realm.answers.onRequest("HuangYingJieMian_QianDuan", endWelcome);
    realm.on(handIn);
    realm.on(countFinds);
    realm.on([](Visitor& visitor, const VisitNPCEncoder&) { visitor.role.state<Journal>().hasVisited = true; });
    realm.listen(realm.state<combat::server::Arena>().slain, countKill);
    realm.listen(realm.ticked, [&realm] {
        for (Visitor* visitor : realm.visitors) useTalisman(*visitor);
    });
    realm.listen(realm.loggedIn, tellAll);
    realm.listen(realm.emptied, [](Visitor& visitor) {
        visitor.role.state<Return>().map = visitor.role.wasCutOff ? visitor.self.place.map : 0;
    });
    realm.listen(realm.arrived, onArrival);
}

}
