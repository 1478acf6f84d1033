#include "engine/network/TcpSock.h"

#include "engine/runtime/Window.h"
#include "engine/runtime/log.h"

namespace {

// The most bytes that the queue holds, so that a server that sends too fast can't fill the memory or freeze the screen.
constexpr std::size_t mostLoad = 1 << 20;
constexpr std::size_t damagedLoad = mostLoad / 8; // a damaged frame counts as this many bytes, because inflating it takes time

}

void TcpSock::ConnectServer(Purpose wanted, std::string_view host, u16 port) {
    close();
    if (!host.empty()) {
        lastHost = host;
        lastPort = port;
    }
    filelog("network", "socket connect:" + lastHost + ':' + std::to_string(lastPort));
    phase = Phase::connecting;
    purpose = wanted;
    deadline = Clock::getme().now() + connectLimit;
    socket.connect(lastHost, lastPort);
}

void TcpSock::close() {
    phase = Phase::closed;
    gateIsOpen = false;
    socket.close();
    cutter.clear();
}

void TcpSock::giveUp(std::string_view why) {
    ClearBuff();
    if (phase == Phase::open) end(lost, why);
}

void TcpSock::ClearBuff() { oldest = queue.size(); }

bool TcpSock::Send(std::span<const u8> frame, bool mayGo) {
    if (mayGo) socket.write(frame);
    else if (Window::getme().isHearingPlayer()) refused();
    return mayGo;
}

void TcpSock::poll() {
    dropTaken();
    socket.poll();
    if (phase == Phase::connecting && queue.empty()) awaitConnection();
    if (phase == Phase::open) receive();
}

void TcpSock::awaitConnection() {
    const Socket::State state = socket.state();
    if (state == Socket::State::unreachable) return end(failed, socket.fault());
    if (state != Socket::State::connecting) {
        phase = Phase::open;
        guarded("connection opened", [&] { opened(purpose); });
    } else if (Clock::getme().now() >= deadline) {
        end(failed, "no answer in time");
    }
}

void TcpSock::receive() {
    for (std::size_t load = queue.size() * wire::headSize + fields.size(); load < mostLoad && phase == Phase::open;) {
        switch (RawMessage message; cutter.next(message)) {
        case FrameCutter::Found::message:
            load += wire::headSize + message.fields.size();
            enqueue(message);
            break;
        case FrameCutter::Found::damaged:
            load += damagedLoad;
            logOnce("network", "a compressed frame", "can't be inflated to the length that it announces");
            break;
        case FrameCutter::Found::garbage: return end(lost, "a frame of impossible length");
        case FrameCutter::Found::nothing:
            if (const auto more = socket.read(); !more.empty()) {
                cutter.feed(more);
                load += more.size();
            } else if (socket.state() == Socket::State::open) return;
            else return end(lost, socket.fault());
        }
    }
}

void TcpSock::enqueue(const RawMessage& message) {
    arrived(message);
    queue.push_back({message.id, fields.size(), message.fields.size()});
    fields.insert(fields.end(), message.fields.begin(), message.fields.end());
}

std::optional<RawMessage> TcpSock::next() {
    if (oldest == queue.size()) return {};
    const Queued& message = queue[oldest++];
    return RawMessage{message.id, std::span{fields}.subspan(message.start, message.size)};
}

void TcpSock::dropTaken() {
    const std::size_t taken = oldest < queue.size() ? queue[oldest].start : fields.size();
    fields.erase(fields.begin(), fields.begin() + std::ptrdiff_t(taken));
    queue.erase(queue.begin(), queue.begin() + std::ptrdiff_t(std::exchange(oldest, 0)));
    for (Queued& message : queue) message.start -= taken;
}

void TcpSock::end(const Signal<Purpose>& how, std::string_view why) {
    if (oldest < queue.size()) return; // `poll` tries again until the queue is empty
    filelog("network", "socket onIOError:", why);
    close();
    guarded("connection ended", [&] { how(purpose); });
}
