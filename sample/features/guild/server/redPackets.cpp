/*
 * Keeps the red packets of every guild in one list per realm. A packet enters it through a paid
 * request or a word that the player says, and the giver's guild is told by a script. Members then
 * list the packets or grab one, both filtered by the same test in RedPacket. Taking a share
 * records the name and tells the guild, while the money is paid separately by the grabbing
 * request.
 */
#include "engine/config/BdfManager.h"
#include "features/guild/server/Guilds.h"
#include "features/items/server/Belongings.h"

// A red packet is a gift of premium currency to a guild. Each member gets one share at most.
namespace guild::server {

namespace {

struct RedPacket {
    u32 guildId;
    // The amount for one taker and the number of takers: 1000 in 20 shares is kept as 50 and 20.
    int share, shares;
    std::time_t handedOut = std::chrono::system_clock::to_time_t(Clock::getme().date());
    std::set<std::string> takers{};

    bool isOpenTo(Visitor& visitor) const {
        const SampleGuild* guild = guildOf(visitor);
        return guild && guild->id == guildId && std::ssize(takers) < shares && !takers.contains(nameOf(visitor));
    }
};

struct RedPackets {
    std::vector<RedPacket> all;
};

void tellGuild(Realm& realm, u32 guildId, const std::string& command) {
    for (Visitor* visitor : realm.visitors)
        if (const SampleGuild* guild = guildOf(*visitor); guild && guild->id == guildId) visitor->script(command);
}

RedPacket& handOut(Realm& realm, const SampleGuild& guild, const std::string& giver, int sum, int shares) {
    tellGuild(realm, guild.id, formatText("opendialog`control`17+0+%s+%d", giver, sum));
    // The division rounds down, so 100 in 30 shares gives 3 each. The returned reference holds
    // until the next packet is added, because the vector may then move its elements.
    return realm.state<RedPackets>().all.emplace_back(RedPacket{guild.id, sum / shares, shares});
}

void takeShare(Realm& realm, RedPacket& packet, const std::string& taker) {
    packet.takers.insert(taker);
    tellGuild(realm, packet.guildId, formatText("opendialog`control`17+1+%s+0+%d", taker, packet.share));
}

void tellOpenPackets(Visitor& visitor, const Fields<','>&) {
    std::string groups;
    // The key rises only for packets that are listed, so the keys run 1, 2, 3 without gaps even if
    // closed packets lie between them.
    for (int key = 0; const RedPacket& packet : visitor.realm.state<RedPackets>().all)
        if (packet.isOpenTo(visitor)) groups += formatText("%d=%d+1:", ++key, packet.handedOut);
    // Drops the colon after the last group. An empty string must be left out, since pop_back needs
    // a character.
    if (!groups.empty()) groups.pop_back();
    visitor.script("opendialog`guildDialog`1&&" + groups);
}

// The two arguments are positions in the two lists of the text "guildredbag", counted from 1.
void handOutChosen(Visitor& visitor, const Fields<','>& chosen) {
    const Fields<'#'> lists{text("guildredbag", 0)};
    const auto valueOf = [&](std::size_t list) { return Fields<'+'>{lists[list]}.number(std::size_t(chosen.number(list)) - 1); };
    const int sum = valueOf(0), shares = valueOf(1);
    const SampleGuild* guild = guildOf(visitor);
    // Payment is the last condition, so nobody is charged without a guild or a valid choice. Zero
    // shares must not reach the division in handOut.
    if (!guild || sum == 0 || shares == 0 || !items::server::payMoney(visitor, sum)) return;
    handOut(visitor.realm, *guild, nameOf(visitor), sum, shares);
    visitor.script("opendialog`guildDialog`3");
}

void grabPacket(Visitor& visitor, const Fields<','>&) {
    std::vector<RedPacket>& all = visitor.realm.state<RedPackets>().all;
    // New packets are appended, so this finds the oldest one still open to the visitor.
    const auto packet = std::ranges::find_if(all, [&visitor](const RedPacket& one) { return one.isOpenTo(visitor); });
    if (packet == all.end()) return visitor.notice("现在没有可抢的红包");
    takeShare(visitor.realm, *packet, nameOf(visitor));
    // A negative price credits the share to the visitor.
    items::server::payMoney(visitor, -packet->share);
    visitor.script("opendialog`guildDialog`3");
}

// Greets the player with a packet, of which other members have already taken shares.
bool greetWithPacket(Visitor& visitor, const Fields<' '>&) {
    constexpr int sum = 1000, shares = 20;
    constexpr std::size_t quickest = 12;
    const SampleGuild* guild = guildOf(visitor);
    if (!guild || guild->members.size() < 2) return true;
    RedPacket& packet = handOut(visitor.realm, *guild, guild->members.front().szName, sum, shares);
    // Skips the giver at index 0 and the last member: with 5 members, 1 to 3 take a share. At most
    // 12 of the 20 shares go, so the packet stays open.
    for (std::size_t i = 1; i <= quickest && i + 1 < guild->members.size(); ++i)
        takeShare(visitor.realm, packet, guild->members[i].szName);
    return true;
}

}

void installRedPackets(Realm& realm) {
    realm.answers.onRequest("hanghuihongbao_dakai", tellOpenPackets);
    realm.answers.onRequest("HangHuiGuanLi_QiFu", handOutChosen);
    realm.answers.onRequest("hongbao_lingqu", grabPacket);
    realm.answers.addWord("guildredpacket", 0, greetWithPacket);
}

}
