#include "engine/network/MsgProc.h"

#include "engine/runtime/log.h"

namespace {

void noteOnce(MsgId id, std::string_view mistake) { logOnce("network", "message " + id.text(), mistake); }

}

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
    if (first && unread > 0) noteOnce(message.id, "doesn't end where its record ends");
    return first != nullptr;
}

void MsgProc::noteFailure(MsgId id, std::string_view record, const std::exception& error) {
    ++counted.failed;
    filelog("error", "message " + id.text() + ' ' + std::string{record}, error.what());
}
