/*
 * Turns the server's "&"-separated message into a count of open packets and the time of the newest
 * one left, and that time into the seconds until it expires. `read` walks the fields in order, so
 * in the count a taken list affects only the packets counted after it. The newest time is chosen
 * at the end, against all the lists together.
 */
#include "game/guild/redPackets.h"

#include <algorithm>
#include <set>

namespace guild {

namespace {

struct PacketEntry {
    std::string name; // "KEY=TIME"
    i64 time;
    bool isMarked;
};

// A group has one key for several times: "a=10+x|30+" gives "a=10", marked, and "a=30", unmarked.
// The names must be spelled as in the taken lists, because they are compared as text.
void readPackets(std::string_view field, std::vector<PacketEntry>& entries) {
    for (const std::string_view groupText : splitText(field, ':')) {
        const Fields<'='> group{groupText};
        if (group.size() < 2) continue;
        for (const std::string_view elementText : splitText(group[1], '|')) {
            const Fields<'+'> element{elementText};
            entries.push_back({group[0] + '=' + element[0], element.number64(0), element.size() < 2 || !element[1].empty()});
        }
    }
}

}

// The result must be the same as in the server's scripts, even where it looks wrong: a packet may be counted twice, and
// `mycangetHBtime` may stay 0.
RedPacketState RedPacketState::read(const Fields<'&'>& fields) {
    RedPacketState state;
    std::set<std::string> listed;
    std::vector<PacketEntry> entries;
    int lastListSize = 0;
    const auto isOpen = [&listed](const PacketEntry& entry) { return entry.isMarked && !listed.contains(entry.name); };
    for (std::size_t i = 1; i < fields.size(); ++i) {
        if (fields[i].empty()) continue;
        if (i % 2 == 1) {
            const Fields<'+'> list{fields[i]};
            listed.insert(list.begin(), list.end());
            lastListSize = int(list.size());
        } else {
            // `entries` keeps the packets of earlier fields, so those count again here:
            // "1&&a=10+x&&b=20+x" gives 1 + 2 = 3.
            readPackets(fields[i], entries);
            state.openCount += int(std::ranges::count_if(entries, isOpen));
        }
    }
    if (state.openCount == lastListSize) return state;
    for (const PacketEntry& entry : entries)
        if (!listed.contains(entry.name)) state.mycangetHBtime = std::max(state.mycangetHBtime, entry.time);
    return state;
}

int RedPacketState::secondsLeft(std::chrono::system_clock::time_point now) const {
    using std::chrono::seconds;
    if (openCount == 0 || mycangetHBtime <= 0) return 0;
    // The cap keeps the sum with 24h from overflowing.
    const seconds handedOut{std::min<i64>(mycangetHBtime, std::numeric_limits<u32>::max())};
    // Rounding the clock up counts a begun second as gone, so 29.5 seconds before the end give 29.
    const seconds left = handedOut + 24h - std::chrono::ceil<seconds>(now.time_since_epoch());
    return int(std::clamp<i64>(left.count(), 0, std::numeric_limits<int>::max()));
}

}
