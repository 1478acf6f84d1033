#include "server/population.h"

#include "engine/config/mydb_gamecfg.h"
#include "game/creatures/stMotionInfo.h"
#include "server/Realm.h"

using namespace enumCreature;

namespace {

constexpr int town = 1001, field = 1002, cave = 1003;

constexpr Haunt square{town, {25, 27}, {38, 38}}, southRoad{town, {26, 46}, {34, 53}}, camp{field, {10, 50}, {15, 54}};
constexpr Haunt townLife[]{square, square, southRoad, camp};
constexpr Haunt journey[]{square, {cave, {12, 24}, {20, 28}}};
constexpr Haunt firstScreen[]{{town, {21, 24}, {39, 37}}}; // the area that a new character sees first
constexpr Haunt battle[]{{field, {37, 20}, {55, 35}}};

constexpr struct Pack {
    int monid, heads;
    Haunt ground;
} packs[]{
    {1, 6, {field, {42, 22}, {52, 32}}},   {1, 3, {field, {9, 21}, {17, 28}}}, {1, 3, {field, {10, 33}, {19, 38}}},
    {1, 3, {cave, {7, 11}, {18, 15}}},     {1, 3, {cave, {22, 24}, {33, 29}}}, {2, 1, {cave, {27, 10}, {33, 14}}},
    {602, 1, {field, {34, 11}, {38, 14}}},
};

constexpr int travellers = 12, wingsFromLevel = 40;

// 19 and 16 have no common divisor, so the first 304 people have different names.
constexpr std::array<std::string_view, 19> surnames{"沈", "叶", "顾", "柳", "萧",   "白", "陆", "楚", "江",  "秦",
                                                    "温", "洛", "谢", "唐", "慕容", "宁", "燕", "花", "上官"};
constexpr std::array<std::string_view, 16> givenNames{"长风", "听雨", "星河", "如烟", "子墨", "若兰", "千山", "晚晴",
                                                      "青云", "知秋", "逸尘", "初雪", "远舟", "灵犀", "惊鸿", "采薇"};

Inhabitant passerBy(int number) {
    const bool woman = number % 2 == 1;
    const int level = 8 + number * 17 % 45;
    const stSimpleFeature look{.sex = i8(woman ? SEX_FEMALE : SEX_MALE),
                               .job = i8(JOB_WARRIOR + number % 3),
                               .weapon = level >= 15,
                               .dress = (woman ? 100u : 0u) + (level >= 30)};
    const auto pick = [&](const auto& names) { return std::string{names[std::size_t(number) % names.size()]}; };
    return playerInhabitant(pick(surnames) + pick(givenNames), look, level);
}

AvaterInSightCreationDecoder nonPlayer(Type type, int row, std::string_view name, int dress, int level) {
    return {.szShowName = name,
            .lvl = u16(level),
            .nNowHp = healthAt(level),
            .nMaxHp = healthAt(level),
            .feature = {.common = {.btCretType = i8(type), .Feature = {.dress = u32(dress)}}, .dwCretTypeId = row}};
}

Inhabitant monster(const Pack& pack) {
    Inhabitant one = monsterInhabitant(pack.monid);
    one.haunts = {&pack.ground, 1};
    return one;
}

Inhabitant npc(const stNpcGen& row) {
    return {.looks = nonPlayer(TYPE_NPC, row.npcid, row.npcname, row.npcfaceid, 1), .place = {row.mapid, {row.mapx, row.mapy}}};
}

}

int healthAt(int level) { return 100 + 20 * level; }

Inhabitant playerInhabitant(std::string_view name, stSimpleFeature look, int level) {
    const int health = healthAt(level), mana = health / 2;
    const stCretFeature feature{.btCretType = TYPE_PLAYER, .Feature = look, .dwWingId = level >= wingsFromLevel};
    return {.looks = PlayerIntoViewDecoder{.szShowName = name,
                                           .lvl = u16(level),
                                           .nNowHp = health,
                                           .nMaxHp = health,
                                           .nNowMp = mana,
                                           .nMaxMp = mana,
                                           .feature = {.common = feature}},
            .stepTime = Milliseconds{stMotionInfo::getMotion(stMotionInfo::HUMAN_IDX).run.step()}};
}

Inhabitant monsterInhabitant(int monid) {
    const stMonsterInfo& row = mydb_gamecfg::getme().monster(monid);
    AvaterInSightCreationDecoder looks = nonPlayer(TYPE_MONSTER, row.monid, row.showName, row.dressId, row.level);
    looks.feature.dwMonsterAudioId = soundSetOf(row.dressId);
    if (row.isboss) looks.nNowHp = looks.nMaxHp = 4 * row.level * row.level; // so that the fight against a boss lasts longer
    return {.looks = looks,
            .stepTime = Milliseconds{stMotionInfo::getMotion(stMotionInfo::MONSTER_IDX + row.dressId).walk.step()},
            .longestRest = 8s};
}

std::vector<Inhabitant> population(std::optional<int> crowd, bool onBattlefield) {
    std::vector<Inhabitant> all;
    for (const stNpcGen& row : mydb_gamecfg::getme().npc) all.push_back(npc(row));
    for (const Pack& pack : packs) all.insert(all.end(), std::size_t(pack.heads), monster(pack));
    for (int number = 0; number < crowd.value_or(travellers); ++number) {
        Inhabitant& person = all.emplace_back(passerBy(number));
        if (crowd) person.haunts = onBattlefield ? battle : firstScreen;
        else if (number % 3 == 2) person.haunts = journey;
        else person.haunts = townLife;
        person.longestRest = !crowd ? 9s : onBattlefield ? 30s : 0s; // people fight only while they stand still
    }
    return all;
}

void stageBattle(Realm& realm, int crowd) {
    realm.world.crowd = crowd;
    realm.world.crowdFights = true;
    for (SampleRole& role : realm.roles) role.place = {field, {46, 27}};
}
