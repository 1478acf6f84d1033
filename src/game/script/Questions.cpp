#include "game/script/Questions.h"

#include "engine/runtime/Window.h"
#include "game/login/Pulse.h"
#include "game/login/worldRecords.h"

namespace {

bool isSame(const std::weak_ptr<const void>& a, const std::weak_ptr<const void>& b) {
    return !a.owner_before(b) && !b.owner_before(a);
}

}

Questions::Questions() {
    scope.listen(TcpSock::getme().opened, [this](TcpSock::Purpose purpose) { connected(purpose); });
    scope.listen(Pulse::getme().echoed, [this](Milliseconds pingTime) { heard(pingTime); });
}

bool Questions::isRole(const Asker& asker) { return isSame(asker.life, ThisRole::getme().lifeline()); }

void Questions::ask(Open asked) {
    // `ThisRole` asks about many things, so its question replaces only an identical one.
    if (isRole(asked.asker)) asked.subject.append(asked.fields.begin(), asked.fields.end());
    std::erase_if(open, [&](const Open& other) {
        const bool isOnSubject = other.kind == Kind::question && other.id == asked.id &&
                                 isSame(other.asker.life, asked.asker.life) && other.subject == asked.subject;
        return isOnSubject && (asked.at - other.at >= oneMoment || other.fields == asked.fields);
    });
    const bool isOfOpenWindow = asked.asker.isOnScreen && asked.asker.isOnScreen();
    answers.asked(!isOfOpenWindow && Window::getme().isHearingPlayer());
    send(std::move(asked));
}

// If other requests wait, this one waits too: the server must receive them in order.
void Questions::send(Open added) {
    const bool othersWait =
        std::ranges::any_of(open, [](const Open& each) { return each.state == Open::waits && !each.asker.life.expired(); });
    TcpSock& connection = TcpSock::getme();
    if (!othersWait && connection.isOpen() && connection.send(RawMessage{added.id, added.fields})) added.state = Open::sent;
    if (added.state == Open::waits || added.kind != Kind::order) keep(std::move(added));
}

// Drops the request if more than `most` bytes wait. Only a faulty server can cause that.
void Questions::keep(Open added) {
    constexpr std::size_t most = 1 << 20;
    std::erase_if(open, [](const Open& each) { return each.asker.life.expired(); });
    std::size_t size = 0;
    for (const Open& each : open) size += sizeof(Open) + each.subject.size() + each.fields.size();
    if (size < most) open.push_back(std::move(added));
}

bool Questions::isOpen(const Scope& asker) const {
    return std::ranges::any_of(open, [&](const Open& each) {
        return (each.state == Open::waits || each.state == Open::sent) && isSame(each.asker.life, asker.lifeline());
    });
}

// A change of server loses no order, because the old server has handled them all.
void Questions::connected(TcpSock::Purpose purpose) {
    const bool isLoss = purpose != TcpSock::Purpose::serverChange, isOrderLost = isLoss && answers.isOrderOpen();
    if (!isLoss)
        std::erase_if(open, [](const Open& each) { return each.kind == Kind::lastingOrder && each.state == Open::sent; });
    for (Open& each : open) {
        if (each.state == Open::sent) each.state = Open::waits;
        if (each.state == Open::heard && isOrderLost) each.state = Open::again;
    }
    answers.lineOpened(isLoss);
}

void Questions::heard(Milliseconds until) {
    for (Open& each : open)
        if (each.state == Open::sent && each.at < until) each.state = Open::heard;
    std::erase_if(open, [](const Open& each) { return each.state == Open::heard && !mayBeAskedAgain(each); });
}

// Only screens' questions are asked again, because the answers to others could open a window.
bool Questions::mayBeAskedAgain(const Open& each) { return each.kind == Kind::question && each.asker.isOnScreen; }

// An answered question of a hidden window is not asked again: its answer could reopen the window.
void Questions::goOut() {
    const Milliseconds now = Clock::getme().now();
    std::erase_if(open, [&](const Open& each) {
        const bool isAnswered = each.state == Open::again || answers.isSeen(each.at);
        if (each.kind == Kind::lastingOrder && (isAnswered || now >= each.keptUntil)) return true;
        return each.asker.life.expired() || (isAnswered && each.asker.isHidden());
    });
    askedAgain.reset();
    answers.goOut();
    for (Open& each : open) {
        if (each.state == Open::again) askedAgain = now;
        if (each.state != Open::waits && each.state != Open::again) continue;
        if (TcpSock::getme().send(RawMessage{each.id, each.fields})) each.state = Open::sent;
        each.at = now;
    }
    std::erase_if(open, [](const Open& each) { return each.kind == Kind::order && each.state == Open::sent; });
}
