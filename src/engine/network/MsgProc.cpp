#include "engine/network/MsgProc.h"

#include "engine/runtime/log.h"

MsgProc::MsgProc() {
    scope.listen(connection.arrived, [this](const RawMessage& message) { ProcessMsg(urgent, message); });
}

void MsgProc::DoMsg() {
    const Clock& clock = Clock::getme();
    const Milliseconds start = clock.roughNow();
    hearing = true;
    while (const auto message = connection.next()) {
        if (!ProcessMsg(queued, *message)) {
            ++counted.unknown;
            noteOnce(message->id, "has no handler");
        }
        if (clock.roughNow() - start >= budget) break;
    }
    hearing = false;
}

std::unique_ptr<MsgProc::Route>& MsgProc::place(Routes& routes, MsgId id, std::type_index type) {
    std::unique_ptr<Group>& group = routes[id.cmd];
    if (!group) group = std::make_unique<Group>();
    std::unique_ptr<Route>* route = &(*group)[id.subcmd];
    while (*route && (*route)->type != type) route = &(*route)->next;
    return *route;
}

bool MsgProc::ProcessMsg(const Routes& routes, const RawMessage& message) {
    const Group* group = routes[message.id.cmd].get();
    Route* first = group ? (*group)[message.id.subcmd].get() : nullptr;
    std::size_t unread = message.fields.size(); // by the longest record
    for (Route* route = first; route; route = route->next.get()) {
        wire::Reader from{message.fields};
        route->deliver(from);
        unread = std::min(unread, from.truncated() ? 0 : from.left()); // a list that was cut leaves a part of an element
        if (!from.truncated()) continue;
        ++counted.truncated;
        noteOnce(message.id, "is shorter than its record");
    }
    if (first && unread > 0) noteOnce(message.id, "is longer than its record");
    return first != nullptr;
}

void MsgProc::noteFailure(MsgId id, std::string_view record, const std::exception& error) {
    ++counted.failed;
    filelog("error", "message " + id.text() + ' ' + std::string{record}, error.what());
}

// Logs each fault of a message id only once, so that no server can flood the log.
void MsgProc::noteOnce(MsgId id, std::string_view what) {
    constexpr std::size_t mostNoted = 64;
    std::vector<u16>& ids = noted[what];
    if (ids.size() == mostNoted || std::ranges::count(ids, id.number())) return;
    ids.push_back(id.number());
    filelog("network", "message " + id.text(), what);
}
