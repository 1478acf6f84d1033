#include "game/script/Questions.h"

#include "game/login/Pulse.h"

namespace {

bool isSame(const std::weak_ptr<const void>& a, const std::weak_ptr<const void>& b) {
    return !a.owner_before(b) && !b.owner_before(a);
}

}

Questions::Questions() {
    scope.listen(TcpSock::getme().opened, [this](TcpSock::Purpose) {
        for (Open& each : open) each.isSent = false;
    });
    scope.listen(Pulse::getme().echoed, [this](Milliseconds pingTime) {
        std::erase_if(open, [&](const Open& each) { return each.isSent && each.at < pingTime; });
    });
}

void Questions::ask(Open asked) {
    constexpr Milliseconds oneMoment = 16ms; // the clock goes on while a screen asks for all its rows
    std::erase_if(open, [&](const Open& other) {
        const bool isOnSubject =
            !other.isOrder && other.id == asked.id && other.subject == asked.subject && isSame(other.asker, asked.asker);
        return isOnSubject && (asked.at - other.at >= oneMoment || other.fields == asked.fields);
    });
    TcpSock& connection = TcpSock::getme();
    asked.isSent = connection.isOpen() && connection.send(RawMessage{asked.id, asked.fields});
    keep(std::move(asked));
}

// Far above what screens ask. Only a server can have caused more, and it gets no answer to the rest.
void Questions::keep(Open added) {
    constexpr std::size_t most = 1 << 20;
    std::erase_if(open, [](const Open& each) { return each.asker.expired(); });
    std::size_t size = 0;
    for (const Open& each : open) size += sizeof(Open) + each.subject.size() + each.fields.size();
    if (size < most) open.push_back(std::move(added));
}

bool Questions::isOpen(const Scope& asker) const {
    return std::ranges::any_of(open, [&](const Open& each) { return isSame(each.asker, asker.lifeline()); });
}

void Questions::goOut() {
    for (Open& each : open) {
        if (each.isSent || each.asker.expired()) continue;
        each.isSent = TcpSock::getme().send(RawMessage{each.id, each.fields});
        each.at = Clock::getme().now();
    }
    std::erase_if(open, [](const Open& each) { return each.asker.expired() || (each.isOrder && each.isSent); });
}
