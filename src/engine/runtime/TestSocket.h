/*
 * Stands in for a network connection: the test moves it from state to state and supplies the bytes
 * that `read` returns, while `written` collects what the client sends.
 */
#pragma once

#include "engine/runtime/Socket.h"

// A socket for which the test plays the server.
class TestSocket final : public Socket {
public:
    std::string host; // of the latest `connect`
    u16 port = 0;
    int attempts = 0;
    // Kept across `close` and `connect`, so it holds the bytes of all connections.
    Bytes written;
    Signal<std::span<const u8>> writing;

    // The server's actions. Each does nothing if the state doesn't fit.
    void accept() { change(State::connecting, State::open); }
    void refuse() { change(State::connecting, State::unreachable); }
    void hangUp() { change(State::open, State::ended); }
    void arrive(std::span<const u8> bytes) {
        if (state() == State::open) coming.insert(coming.end(), bytes.begin(), bytes.end());
    }

    void connect(const std::string& toHost, u16 toPort) override {
        host = toHost, port = toPort, ++attempts;
        become(State::connecting);
    }
    void close() override {
        // Bytes not yet read are lost, but the span from the latest `read` stays valid.
        coming.clear();
        become(State::closed);
    }
    void poll() override {}
    void write(std::span<const u8> bytes) override {
        written.insert(written.end(), bytes.begin(), bytes.end());
        // Comes after the bytes are in `written`, so a listener finds them there and can reply
        // with `arrive`.
        writing(bytes);
    }
    std::span<const u8> read() override {
        // Each byte is handed out once. The span is valid until the next `read`, even if more
        // bytes arrive meanwhile, because those go to the other buffer.
        handedOut.swap(coming);
        coming.clear();
        return handedOut;
    }

private:
    void change(State from, State to) {
        if (state() == from) become(to, "as the test wants it");
    }
    Bytes coming, handedOut;
};
