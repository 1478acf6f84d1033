/*
 * Hands each message to the routes for its id. `urgent` routes run as soon as the connection
 * reports an arrival, `queued` ones when `DoMsg` takes the message from the queue. In both tables
 * an id leads to a chain of routes, one for each record type, and all of the chain get the
 * message.
 */
#include "network/MsgProc.h"

#include "runtime/log.h"

MsgProc::MsgProc() {
    // `|=` keeps a `taken` that was already true.
    scope.listen(connection.arrived, [this](RawMessage message, bool& taken) { taken |= ProcessMsg(urgent, message); });
}

void MsgProc::DoMsg() {
    const Clock& clock = Clock::getme();
    const Milliseconds start = clock.now();
    while (const auto message = connection.next()) {
        if (!ProcessMsg(queued, *message)) {
            ++counted.unknown;
            noteOnce(message->id, "has no handler");
        }
        // Checked after a message, so even a tiny budget lets one through; the rest wait for the
        // next call.
        if (clock.now() - start >= budget) break;
    }
}

// Returns the route of this type, or the empty end of the chain. The caller must fill an empty
// one: the id is in the table now, and `ProcessMsg` would count it as handled.
std::unique_ptr<MsgProc::Route>& MsgProc::place(Routes& routes, MsgId id, std::type_index type) {
    std::unique_ptr<Route>* route = &routes[id.number()];
    while (*route && (*route)->type != type) route = &(*route)->next;
    return *route;
}

bool MsgProc::ProcessMsg(const Routes& routes, RawMessage message) {
    const auto first = routes.find(message.id.number());
    if (first == routes.end()) return false;
    for (Route* route = first->second.get(); route; route = route->next.get()) {
        // Each route gets its own reader, so it starts at the first field.
        wire::Reader from{message.fields};
        route->deliver(from);
        if (!from.truncated()) continue;
        ++counted.truncated;
        noteOnce(message.id, "is shorter than its record");
    }
    return true;
}

void MsgProc::noteFailure(MsgId id, std::string_view record, const std::exception& error) {
    ++counted.failed;
    filelog("error", "message " + id.text() + ' ' + std::string{record}, error.what());
}

// No server fills the log: one line for an id, and only for the first ids.
void MsgProc::noteOnce(MsgId id, std::string_view what) {
    constexpr std::size_t mostNoted = 64;
    // An id is noted once, whatever the reason; the counters still go on.
    if (noted.size() == mostNoted || std::ranges::count(noted, id.number())) return;
    noted.push_back(id.number());
    filelog("network", "message " + id.text(), what);
}
