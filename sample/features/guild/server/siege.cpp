/*
 * Keeps one list of guild ids per realm and answers two words, one that shows the list and one
 * that adds the visitor's guild. New guilds go to the end, so they appear after the preset ones.
 */
#include "features/guild/server/Guilds.h"

// The guilds that have signed up for the siege. The rest of the siege is in answers/siege.txt.
namespace guild::server {

namespace {

struct Besiegers {
    std::vector<u32> guildIds{2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 13, 14, 15, 16, 17, 18, 19, 20, 21, 22, 23, 24};
};

bool listBesiegers(Visitor& visitor, const Fields<' '>&) {
    std::string entries;
    for (int place = 1; const u32 id : visitor.realm.state<Besiegers>().guildIds) {
        if (!entries.empty()) entries += ',';
        // Builds the members of a JSON object whose keys are the places from 1.
        entries += formatText(R"("%d": "%s")", place++, visitor.realm.state<Guilds>().withId(id)->name);
    }
    visitor.script(R"(opendialog`Lcbattledialog`2,{"GuildList": {)" + entries + "}}");
    return true;
}

bool signUpForSiege(Visitor& visitor, const Fields<' '>&) {
    const SampleGuild* guild = guildOf(visitor);
    visitor.notice(guild ? "报名成功，攻城即将开始" : "加入帮会后才能报名");
    if (!guild) return false;
    std::vector<u32>& ids = visitor.realm.state<Besiegers>().guildIds;
    // A second sign-up leaves the list as it is but still counts as a success.
    if (std::ranges::find(ids, guild->id) == ids.end()) ids.push_back(guild->id);
    return true;
}

}

void installSiege(Realm& realm) {
    realm.answers.addWord("listbesiegers", 0, listBesiegers);
    realm.answers.addWord("signupforsiege", 0, signUpForSiege);
}

}
