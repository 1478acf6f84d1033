#include "server/Realm.h"

#include "shares.h"

#include <random>

void Scenario::delayBy(std::string_view range) {
    const Fields<'-'> ends{range};
    if (ends.size() > 2 || !isNumber(ends[0]) || (ends.size() == 2 && !isNumber(ends[1])))
        throw std::invalid_argument("--delay needs milliseconds, such as 500 or 60-250");
    delay = Milliseconds{ends.number(0)};
    jitter = std::max(Milliseconds{ends.number(1)} - delay, 0ms);
}

Realm::Realm() {
    markPlayed(add("云无涯", {.sex = 1, .job = 1, .weapon = 1, .dress = 1}, 50));
    add("苏映雪", {.sex = 2, .job = 2, .weapon = 1, .dress = 101}, 35);
    add("林清玄", {.sex = 1, .job = 3, .weapon = 1}, 28);
    int number = 0;
    for (SampleRole& role : roles) role.given = ++number;
    fillByChance(token.logintoken);
    token.tokencheck = wire::decode<i32>(token.logintoken);
}

void Realm::installFeatures(const std::filesystem::path& answersBelow) {
    installShares(*this);
    answers.load(answersBelow.empty() ? sampleFolder : answersBelow);
}

void Realm::tick(Milliseconds time) {
    now = time;
    world.tick(now);
    agenda.run(now);
    ticked();
}

SampleRole* Realm::find(std::string_view name) {
    const auto role = std::ranges::find_if(roles, [&](const SampleRole& each) { return each.info.szName == name; });
    return role == roles.end() ? nullptr : &*role;
}

SampleRole& Realm::add(std::string_view name, stSimpleFeature look, int level) {
    const Id64 id{100'001 + roles.size()};
    SampleRole& role = roles.emplace_back();
    role.info = {.szName = name, .nlevel = level, .countryId = 1, .Feature = look, .dwUserOnlyId = id};
    role.variables["player"] = name;
    return role;
}

std::vector<stSelectPlayerInfo> Realm::roleList() const {
    std::vector<stSelectPlayerInfo> list;
    for (const SampleRole& role : roles) list.push_back(role.info);
    return list;
}

void fillByChance(std::span<u8> bytes) {
    std::random_device chance;
    for (u8& byte : bytes) byte = u8(chance());
}
