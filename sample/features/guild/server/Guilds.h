#pragma once

#include "game/guild/positions.h"
#include "game/guild/records.h"
#include "server/Visitor.h"

#include <deque>

namespace guild::server {

struct SampleGuild {
    enum Log { ofMembers, ofDonations }; // the two categories of events

    u32 id = 0;
    std::string name;
    u32 level = 1, funds = 0, memberLimit = 30;
    std::string notice;
    std::vector<stSingleGuildMemberInfo> members;
    std::vector<szAskJoinUserInfo> applicants;
    std::set<u32> wars;
    std::array<std::vector<stGuildEvent>, 2> events;

    u32 upgradePrice() const { return level * 50'000; }
    stSingleGuildMemberInfo* member(std::string_view name);
    void log(Log, std::string text, std::chrono::seconds ago = {});
};

// All guilds of the world: `realm.state<Guilds>()`. Never erase one: a guild's id is its place in `all`, counted from 1.
struct Guilds {
    Guilds();

    SampleGuild& add(std::string name);
    SampleGuild* withId(u32 id);
    SampleGuild* named(std::string_view name);
    SampleGuild* ofMember(std::string_view name);
    SampleGuild& ofTravellers() { return all.front(); }

    std::deque<SampleGuild> all;
};

std::vector<szAskJoinUserInfo> firstApplicants();

// Functions for all source files of this feature. A function that changes something also sends it to the clients.
const std::string& nameOf(const Visitor&);
SampleGuild* guildOf(Visitor&); // null: the player has none
int positionOf(Visitor&);
int extraExperience(Visitor&); // from each kill, in percent, as the guild's buff says
stSingleGuildinfo describe(const SampleGuild&, const SampleGuild* seenBy = nullptr);
void tellSummary(Visitor&);
void tellDetails(Visitor&);
void tellWars(Visitor&);
void tellWhetherApplicantsWait(Visitor&);

Inhabitant* playerNamed(Realm&, std::string_view name); // null: offline
szAskJoinUserInfo asApplicant(const Inhabitant& player);
void admit(Realm&, SampleGuild&, szAskJoinUserInfo, Position = ordinary);
void showStanding(Realm&, Inhabitant& player); // shows his guild and position to other players

// Long lists are sent in pages. The first page has the number 1.
inline constexpr std::size_t entriesOfPage = 20;
template <class T> std::vector<T> pageOf(const std::vector<T>& all, std::size_t page) {
    const std::size_t first = std::min((page - 1) * entriesOfPage, all.size());
    const std::span<const T> rest = std::span{all}.subspan(first);
    return {rest.begin(), rest.begin() + std::ptrdiff_t(std::min(rest.size(), entriesOfPage))};
}
inline u32 pagesFor(std::size_t entries) { return u32((entries + entriesOfPage - 1) / entriesOfPage); }

// The handler is called only if the record's sender has a guild.
template <class Record> void fromMember(Realm& realm, void (*handler)(Visitor&, SampleGuild&, const Record&)) {
    realm.on([handler](Visitor& visitor, const Record& record) {
        if (SampleGuild* guild = guildOf(visitor)) handler(visitor, *guild, record);
    });
}

void installJoining(Realm&);
void installGuildLife(Realm&);
void installStorehouse(Realm&);
void installRedPackets(Realm&);
void installSiege(Realm&);

}
